/*
 * Looks a text up by id and puts it on the label, as it is or with a word filled in.
 */
#include "localisation/texts/LocalizationExtention.h"

#include "localisation/LocaleManager.h"
#include "localisation/texts/LocaleText_uGUI.h"

namespace {
/// From now on the text follows the language.
std::string lookUp(engine::Text& text, std::string_view id) {
  const std::string found = LocaleManager::textIn(LocaleManager::Instance()->xDocLocale, id);
  // Only an id that was found is handed to the follower; otherwise it keeps the one it had.
  if (const Ref<LocaleText_uGUI> follower = text.object().get<LocaleText_uGUI>(); follower && !found.empty())
    follower->txtID = id;
  return found;
}
}  // namespace

void LocalizationExtention::setTextWithID(engine::Text& text, std::string_view id) {
  const std::string found = lookUp(text, id);
  if (!found.empty()) text.setString(found == "@" ? "" : found);
}

void LocalizationExtention::setFormattedTextWithID(engine::Text& text, std::string_view id,
                                                   const TextFormation& formation) {
  std::string found = lookUp(text, id);
  if (found.empty()) return;
  // Goes on behind the inserted value, so a name that contains the key itself isn't filled in
  // again.
  for (std::size_t at = 0; (at = found.find(formation.Key, at)) != std::string::npos;
       at += formation.Value.size())
    found.replace(at, formation.Key.size(), formation.Value);
  text.setString(found);
}
