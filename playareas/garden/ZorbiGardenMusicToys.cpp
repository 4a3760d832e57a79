/*
 * Lets a tapped flower sing its song once: its face is shown and its stalk moves for as long as
 * the clip lasts.
 */
#include "playareas/garden/ZorbiGardenMusicToys.h"

#include "engine/animation/Animator.h"
#include "playareas/garden/AudioControlNewCC.h"

using namespace engine;

void ZorbiGardenMusicToys::OnMusicToyButtonClick(Ref<Object> Thistransfrom) {
  const std::string& name = Thistransfrom->name();  // "Music_Toy1"
  // "Music_Toy3" leads to the face "singer-3-singing" and to song number 2, so the name must end
  // in its digit.
  const std::string song = "singer-" + name.substr(name.size() - 1) + "-singing";
  const Ref<Object> face = Thistransfrom->descendant(song);
  // The visible face marks a song in progress; another tap is ignored until sing() hides it.
  if (!face->activeSelf()) start(sing(face, name.back() - '1'));
}

Sequence ZorbiGardenMusicToys::sing(Ref<Object> face, int number) {
  const Ref<Animator> stalk = face->parent()->get<Animator>();
  const double length = AudioControlNewCC::Instance()->OnMusicToyButtonClick(number);
  stalk->play("Sing");
  face->setActive(true);
  co_await seconds(length);
  face->setActive(false);
  stalk->play("Rest");
}
