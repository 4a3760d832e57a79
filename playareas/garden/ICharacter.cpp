/*
 * Keeps the two friends findable by name and answers what one of them needs to know about the
 * other. Each enters a shared table through arrive(); other() looks up the opposite one there, and
 * the questions about speech, room and overlap build on it, with an answer for when nobody is
 * found. Clip and line names are written for Zorbi and converted for Pemmi.
 */
#include "playareas/garden/ICharacter.h"

#include <array>

#include "playareas/garden/Lawns.h"

namespace {

Ref<ICharacter>& place(CharacterName name) {
  static std::array<Ref<ICharacter>, 2> friends;
  // None would be index 2, past the end, where at() throws; find() sorts it out beforehand.
  return friends.at(static_cast<std::size_t>(name));
}

Vec2 feetOf(const ICharacter& one) {
  return Lawns::Instance()->fromScreen(one.CharacterTransform().placement().toScreen().apply({}));
}

}  // namespace

Ref<ICharacter> ICharacter::find(CharacterName name) {
  return name == CharacterName::None ? nullptr : place(name);
}

void ICharacter::arrive() { place(characterName()) = Ref<ICharacter>(CharacterTransform(), this); }

Ref<ICharacter> ICharacter::other() const {
  return find(characterName() == CharacterName::Zorbi ? CharacterName::Pemmi : CharacterName::Zorbi);
}

bool ICharacter::isOnlooker() const {
  const Ref<ICharacter> speaker = other();
  return speaker && speaker->isInScreen() && speaker->hasTheWord();
}

bool ICharacter::isInTheWay() const {
  constexpr float tall = 150;
  const Ref<ICharacter> player = other();
  // Relies on the order of Status: values up to TummyDragActivity don't count as playing, so a new
  // one must go on the right side of it.
  if (!player || player->CurrentStatus() <= Status::TummyDragActivity || !player->isInScreen()) return false;
  // Feet 80 apart sideways and 90 in height are in the way, since 80 is not above 95 and 90 is
  // below 150.
  return !hasRoomAt(feetOf(*this).x) && std::abs(feetOf(*player).y - feetOf(*this).y) < tall;
}

bool ICharacter::hasRoomAt(float x) const {
  constexpr float apart = 95;
  const Ref<ICharacter> neighbour = other();
  return !neighbour || std::abs(feetOf(*neighbour).x - x) > apart;
}

double ICharacter::play(const std::string& clip, bool loop) const {
  engine::Skeleton& skeleton = CharcterSkeleton();
  const std::string own = GetActivityWithPrefix(clip);
  skeleton.clear();
  skeleton.set(0, own, loop);
  return skeleton.length(own);
}

std::string ICharacter::GetActivityWithPrefix(std::string clip) const {
  constexpr std::string_view zorbis = "Zo_", pemmis = "PM_";
  if (characterName() == CharacterName::Pemmi)
    for (std::size_t at = 0; (at = clip.find(zorbis, at)) != clip.npos;)
      clip.replace(at, zorbis.size(), pemmis);
  return clip;
}

std::string ICharacter::GetActivitySongWithPrefix(const std::string& line) const {
  if (characterName() != CharacterName::Pemmi) return line;
  for (const std::string_view zorbis : {"Zorbi_", "Zo_"})
    if (line.starts_with(zorbis)) return "PM_" + line.substr(zorbis.size());
  return "PM_" + line;
}
