#include "gameplay/AdditionStrip.h"

#include "core/language/CurrentLanguage.h"
#include "core/screens/InputController.h"
#include "engine/time/Tween.h"
#include "gameplay/Round.h"

using namespace engine;

Round& AdditionStrip::round() const { return *object().getAbove<Round>(); }

// The row

Ref<Object> AdditionStrip::add(const Object& pattern) {
  const Ref<Object> made = copy(pattern, &object());
  made->setName("number_" + std::to_string(object().childCount()));
  made->setActive(true);
  made->placement().setScale(0);
  return made;
}

/// A language's own digits may be wider.
void AdditionStrip::makeRoom(Object& part) {
  constexpr float beside = 6;
  const Text& text = *part.child("Text")->get<Text>();
  const Vec2 size = part.placement().size();
  if (!text.bestFit()) part.placement().setSize({std::max(size.x, text.preferredSize().x + beside), size.y});
}

float AdditionStrip::width() const {
  float width = 0;
  for (const Ref<Object>& part : object().children()) width += part->placement().size().x;
  return width;
}

void AdditionStrip::write(int number, int times) {
  for (const Ref<Object>& part : object().children()) destroyNow(*part);
  for (int i = 1; i <= times; ++i) {
    const Ref<Object> part = add(*tras_Number);
    Round::showNumber(*part->child("Text"), number);
    makeRoom(*part);
    // As many as the number says, on boards with room for them.
    if (const Ref<Object> dots = part->child("Dots"))
      for (int dot = 1; dot < number; ++dot) copy(*dots->child(0), &*dots);
    if (i < times) add(*tras_Plus);
  }
}

Sequence AdditionStrip::show() {
  round().play(GamePlaySounds::Instance()->ObjShowSound);
  for (const Ref<Object>& part : object().children()) {
    tweenScale(part, 1, 0.3).ease(Ease::OutBack);
    co_await seconds(0.05);
  }
}

void AdditionStrip::hide() {
  for (const Ref<Object>& part : object().children()) tweenScale(part, 0, 0.3);
}

// Listening

std::vector<Ref<Object>> AdditionStrip::texts() const {
  std::vector<Ref<Object>> texts;
  for (const Ref<Object>& part : object().children()) texts.push_back(part->child("Text"));
  return texts;
}

void AdditionStrip::onBottomPanelObjectClick(Ref<Object> element) {
  if (InputController::canInput()) round().restartHelp();
  round().onTopPanelObjectClick(element);
}

void AdditionStrip::onBottomPanelAllObjectClick() {
  if (!InputController::canInput() || round().isSolved() || round().isReadingOut()) return;
  round().restartHelp();
  round().readOut(texts());
}

Sequence AdditionStrip::explain(Ref<Object> equation) {
  for (const char* part : {"First_Number", "Multiple_Sign", "Second_Number"})
    co_await round().sayLabel(equation->child(part)->child(0));
  // The other languages have no clip for it.
  co_await round().say(CurrentLanguage::code() == "EN" ? "is just like" : "equals");
  for (const Ref<Object>& text : texts()) co_await round().sayLabel(text);
  for (const char* part : {"Equal_Sign", "Result_Number"})
    co_await round().sayLabel(equation->child(part)->child(0));
}
