#pragma once

#include <pugixml.hpp>

/// What each version of the game has added to the children's profiles and set back among the device's
/// preferences. Data of any older version is brought up to date in one go.
namespace DataVersion {

/// Adds the keys that a profile of that version can't have yet, as a new child has them. What is there stays.
void updateProfile(pugi::xml_node profile, pugi::xml_node newProfile, int version);
void updatePreferences(int version);

}  // namespace DataVersion
