#pragma once

#include "core/Engine.h"
#include "engine/render/Picture.h"

/// How right and wrong answers look, and the marks that they get. An answer has its words in "Txt", or in
/// "Txt_1" and "Txt_2" above and below a line.
class AnswerMarks {
 public:
  static constexpr Colour colorCorrect = Colour::hex(0x2D6000), colorDefault = Colour::hex(0x914AA1),
                          colorWrong = Colour::hex(0xBD3333);
  static constexpr Colour colorCorrectTxt = Colour::hex(0x01A92D), colorWrongTxt = Colour::hex(0xFF3131),
                          colorDefaultTxt = Colour::hex(0x003756);
  /// Set in the scene.
  Asset<engine::Picture> correctSprite, WrongSprite, DefaultSprite;
  /// The answer that was marked last.
  Ref<Object> spriteObj;
  int currentTapButtonIndex = 0;

  /// Takes the mark off the answer that was marked last.
  void SetWrongSprite(Object& obj, bool isResetAfterDelay, float delay);
  void SetCorrectAnsSprite(Object& obj, bool isResetAfterDelay, float delay);
  void defaultSpriteSet();
  void resetSprite(const Ref<Object>& obj);
  void SetCorrectColorOnTxt(Object& obj);
  void SetWrongColorOnTxt(Object& obj);
  void SetDefaultColorOnTxt(Object& obj);
  void setBottomAnsPosition(Object& ContainerObj);

  /// A number is asked for now, or a sign.
  static inline Event<bool> onCurrentAnsTypeChange;
  void sendEventForSign(bool isHighlightedNumber) { onCurrentAnsTypeChange.raise(isHighlightedNumber); }
};
