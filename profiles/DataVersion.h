#pragma once

#include <pugixml.hpp>

/// What each version of the game has changed in the children's profiles and set back among the device's
/// preferences. Data of any older version is brought up to date in one go.
namespace DataVersion {

/// Adds whatever a new child has and this one lacks: a key that isn't there can't be written. What is there
/// stays.
void complete(pugi::xml_node profile, pugi::xml_node newProfile);
void updateProfile(pugi::xml_node profile, int version);
void updatePreferences(int version);

/// What the device had counted for all children goes to the one who plays first after the update. False when
/// there is nothing of the kind.
bool takeFromDevice(pugi::xml_node profile);
/// Once that child's profile is saved.
void forgetOnDevice();

}  // namespace DataVersion
