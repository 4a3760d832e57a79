#pragma once

#include <string>

// What the game asks about the device it runs on: the system's own answers, or what the settings file says
// instead.
namespace engine::device {

enum class Network { None, Mobile, Wifi };
/// Answered at once, without traffic.
Network network();
inline bool isOnline() { return network() != Network::None; }

/// Without a keyboard the game is played by touch.
bool hasKeyboard();
/// Two small letters, as "de".
std::string language();
/// As a tablet's system names it in English, as "German"; "Unknown" for one that it has no name for.
std::string languageName();
/// Two capital letters, as "DE"; may be empty.
std::string country();
/// On the volume of the data folder; plenty when it can't be told.
long freeMegabytes();
/// The generation of the system; old ones lack some services.
int systemLevel();
std::string system();
std::string model();
std::string product();
std::string version();
/// What a screen's cut-out takes away, in pixels, and the side it is on.
int cutOut();
inline bool landscapeLeft() { return true; }
/// A build for those who work on the game: some screens show them more.
bool isDevelopmentBuild();
// A desktop window is none of these.
inline bool isMultiWindow() { return false; }
inline bool isPictureInPicture() { return false; }
inline bool isCarDisplay() { return false; }
inline void vibrate(int /*milliseconds*/) {}

}  // namespace engine::device
