#pragma once

#include <string>

/// What grown-ups write to the makers of the game. It is sent in the background; nobody is told how that
/// ends.
namespace Feedback {

/// About a text of the game. The language is named in English ("German").
void sendAboutTranslation(const std::string& feedback, const std::string& language);
void sendComment(const std::string& comment, const std::string& language);

}  // namespace Feedback
