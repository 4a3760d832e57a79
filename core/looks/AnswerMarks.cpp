/*
 * Marks answers in two independent ways: with a picture, a rim and a centre line, or by the colour
 * of their words. The first way remembers the latest answer in spriteObj, and defaultSpriteSet
 * takes that mark off, at once or after a delay. The delayed call is made by name on the
 * GameUIController, which therefore needs a method of that name. The second way remembers nothing,
 * so its caller passes each answer to SetDefaultColorOnTxt to undo it.
 */
#include "core/looks/AnswerMarks.h"

#include "core/GameUIController.h"
#include "engine/time/DelayedCalls.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Text.h"

using namespace engine;

namespace {

enum class Verdict { None, Right, Wrong };

/// Of the two ways of writing the one that is shown, or both.
std::vector<Ref<Object>> wordsOf(const Object& answer, Inactive inactive) {
  // With LeaveOut, a visible "Txt" stands alone, and otherwise the two parts are taken. With
  // Include all three come back, so that a reset also reaches the form that is hidden now.
  const Ref<Object> whole = answer.child("Txt");
  const bool both = inactive == Inactive::Include;
  if (whole && whole->activeSelf() && !both) return {whole};
  std::vector<Ref<Object>> words{answer.child("Txt_1"), answer.child("Txt_2")};
  if (both) words.push_back(whole);
  // An answer may lack some of these children; without this the callers would dereference null.
  std::erase(words, nullptr);
  return words;
}

void colour(const Object& words, Colour tone) {
  if (const Ref<Text> text = words.get<Text>()) text->setColour(tone);
}

void colourWords(const Object& answer, Colour tone, Inactive inactive = Inactive::LeaveOut) {
  for (const Ref<Object>& words : wordsOf(answer, inactive)) colour(*words, tone);
  // Such an answer carries a text on its own object, besides those in its children.
  if (answer.name().find("UnderLine") != std::string::npos) colour(answer, tone);
}

void colourLine(const Object& answer, Colour tone) {
  if (const Ref<Object> line = answer.child("CenterLine")) line->get<Image>()->setColour(tone);
}

/// A green or a red line takes the place of the plain one.
void judgeLine(const Object& answer, Verdict verdict) {
  const Ref<Object> line = answer.child("CenterLine"), green = answer.child("CenterLine/GreenLine");
  if (!green) return;
  // Switches off the image and not its object, because the green and red lines are children of
  // that object and would vanish with it.
  line->get<Image>()->setEnabled(verdict == Verdict::None);
  green->setActive(verdict == Verdict::Right);
  line->child("RedLine")->setActive(verdict == Verdict::Wrong);
}

void judge(const Object& answer, Verdict verdict, const Asset<Picture>& box, Colour rim) {
  answer.get<Image>()->setPicture(box);
  const bool isReset = verdict == Verdict::None;
  for (const Ref<Object>& words : wordsOf(answer, isReset ? Inactive::Include : Inactive::LeaveOut))
    if (const Ref<Outline> outline = words->get<Outline>()) outline->setColour(rim);
  judgeLine(answer, verdict);
}

}  // namespace

void AnswerMarks::SetWrongSprite(Object& obj, bool isResetAfterDelay, float delay) {
  // Must come before the new mark: it cancels a pending reset that would wipe the new mark too
  // early, and it clears spriteObj before the new answer goes in.
  defaultSpriteSet();
  judge(obj, Verdict::Wrong, WrongSprite, colorWrong);
  spriteObj = obj;
  if (isResetAfterDelay) once(*GameUIController::Instance(), "defaultSpriteSet", delay);
}

void AnswerMarks::SetCorrectAnsSprite(Object& obj, bool isResetAfterDelay, float delay) {
  // An earlier mark stays, so that a wrong and a right answer can be seen together. From here on
  // spriteObj knows just the right one; resetSprite, given the other, clears both.
  judge(obj, Verdict::Right, correctSprite, colorCorrect);
  spriteObj = obj;
  if (isResetAfterDelay) once(*GameUIController::Instance(), "defaultSpriteSet", delay);
}

void AnswerMarks::defaultSpriteSet() {
  // Also matters when this is called by hand: a reset still on its way would otherwise hit the
  // next mark.
  cancel(*GameUIController::Instance(), "defaultSpriteSet");
  if (spriteObj) resetSprite(spriteObj);
}

void AnswerMarks::resetSprite(const Ref<Object>& obj) {
  // The list holds copies of both references. defaultSpriteSet passes spriteObj itself, which is
  // then judged twice to the same effect, and `obj` is null after the last line.
  for (const Ref<Object>& answer : {obj, spriteObj})
    if (answer) judge(*answer, Verdict::None, DefaultSprite, colorDefault);
  spriteObj = nullptr;
}

void AnswerMarks::SetCorrectColorOnTxt(Object& obj) {
  colourWords(obj, colorCorrectTxt);
  for (const Ref<Object>& part : obj.children())
    if (part->name().starts_with("UnderLine_")) colour(*part, colorCorrectTxt);
  judgeLine(obj, Verdict::Right);
}

void AnswerMarks::SetWrongColorOnTxt(Object& obj) {
  colourWords(obj, colorWrongTxt);
  colourLine(obj, colorWrongTxt);
  judgeLine(obj, Verdict::Wrong);
}

void AnswerMarks::SetDefaultColorOnTxt(Object& obj) {
  // Includes hidden words, so that an answer that changes its form later doesn't show an old
  // colour.
  colourWords(obj, colorDefaultTxt, Inactive::Include);
  colourLine(obj, colorDefaultTxt);
  judgeLine(obj, Verdict::None);
}

void AnswerMarks::setBottomAnsPosition(Object& ContainerObj) {
  ContainerObj.get<GridLayout>()->setEnabled(true);
}
