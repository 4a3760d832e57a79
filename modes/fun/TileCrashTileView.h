#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Text.h"
#include "modes/fun/TileCrashBoard.h"

/// A cell of the tile crash: shows what lies there, and tells the mode when a finger takes hold of it.
class TileCrashTileView : public Component,
                          public engine::PointerDownHandler,
                          public engine::PointerUpHandler,
                          public engine::DragHandler {
 public:
  using Handler = Action<engine::PointerEvent&>;

  // Of the template
  Ref<engine::Image> tileBackground, Border;
  Ref<engine::Text> tileLabel;
  Asset<engine::Picture> numberSprite, operatorSprite, plainSprite, borderSelected, borderWrong;
  Colour numberColour, operatorColour;

  /// A cell without a token is empty.
  void Initialize(TileCell cell, const TileCrashBoard::Token& token);
  TileCell cell() const { return cell_; }
  void SetDefaultColor(Colour colour);
  /// Loud, and alike on all tiles.
  void SetHighlight(Colour colour);
  void SetBorderSelected() { showBorder(borderSelected); }
  void SetBorderWrong() { showBorder(borderWrong); }
  void SetBorderDeselected() { Border->object().setActive(false); }

  /// A press, each step of the finger wherever it is by then, and its end.
  void SetHandlers(Handler down, Handler drag, Handler up);
  void onPointerDown(engine::PointerEvent& event) override { down_(event); }
  void onDrag(engine::PointerEvent& event) override { drag_(event); }
  void onPointerUp(engine::PointerEvent& event) override { up_(event); }

 protected:
  void onActive() override { SetBorderDeselected(); }

 private:
  void showBorder(const Asset<engine::Picture>& picture);

  TileCell cell_;
  bool isOperator_ = false;
  Handler down_, drag_, up_;
};
