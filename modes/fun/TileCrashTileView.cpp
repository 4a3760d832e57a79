/*
 * Draws one cell from its token and passes touches on to the handlers it was given. Initialize
 * decides whether the cell is a number or a sign, and the default look depends on that.
 */
#include "modes/fun/TileCrashTileView.h"

#include "core/language/LanguageFeatures.h"
#include "gameplay/Round.h"

void TileCrashTileView::Initialize(TileCell cell, const TileCrashBoard::Token& token) {
  cell_ = cell;
  tileBackground->object().setActive(token.has_value());
  tileLabel->object().setActive(token.has_value());
  // An empty cell keeps the text and kind of its last token, hidden, until it gets another.
  if (!token) return;
  isOperator_ = token->IsOperator;
  tileLabel->setColour(token->IsOperator ? operatorColour : numberColour);
  if (token->IsOperator)
    tileLabel->setString(LanguageFeatures::MultiplicationSign);
  else
    Round::showNumber(tileLabel->object(), token->Number);
}

void TileCrashTileView::SetDefaultColor(Colour colour) {
  tileBackground->setPicture(isOperator_ ? operatorSprite : numberSprite);
  tileBackground->setColour(colour);
}

void TileCrashTileView::SetHighlight(Colour colour) {
  // The plain picture stays until SetDefaultColor brings back that of the number or sign.
  tileBackground->setPicture(plainSprite);
  tileBackground->setColour(colour);
}

void TileCrashTileView::showBorder(const Asset<engine::Picture>& picture) {
  Border->setPicture(picture);
  Border->object().setActive(true);
}

void TileCrashTileView::SetHandlers(Handler down, Handler drag, Handler up) {
  down_ = std::move(down);
  drag_ = std::move(drag);
  up_ = std::move(up);
}
