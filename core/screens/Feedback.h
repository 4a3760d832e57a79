#pragma once

#include <string>

#include "engine/object/Action.h"

/// What grown-ups write to the makers of the game. It is sent in the background, also when the window has
/// gone in which it was written. Who wants to know is told whether it has arrived.
namespace Feedback {

/// Is there an address for it? What nobody reads isn't asked for.
bool isRead();

/// About a text of the game, or the game itself. The language is named in English ("German").
void sendAboutTranslation(const std::string& feedback, const std::string& language,
                          engine::Action<bool> then = nullptr);
void sendComment(const std::string& comment, const std::string& language);

}  // namespace Feedback
