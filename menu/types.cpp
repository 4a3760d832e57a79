#include "engine/object/Types.h"

#include "menu/Book_Animation.h"
#include "menu/KeyboardNavigationController.h"
#include "menu/Landscape.h"
#include "menu/LionSpineMainScreenController.h"
#include "menu/LogoAnimationCompleted.h"
#include "menu/MainScreen.h"

void registerMenuTypes(engine::Types& types) {
  types.add<MainScreen>("MainScreen")
      .field("WhyItsFreeBtn", &MainScreen::WhyItsFreeBtn)
      .field("MoreAppButton", &MainScreen::MoreAppButton)
      .field("buttonSettings", &MainScreen::buttonSettings)
      .field("btn_showCase", &MainScreen::btn_showCase)
      .field("btnLanguage", &MainScreen::btnLanguage)
      .field("UserNameLogo", &MainScreen::UserNameLogo)
      .field("userNameBlackBg", &MainScreen::userNameBlackBg)
      .field("userChangePopup", &MainScreen::userChangePopup)
      .field("LogoAnimationSound", &MainScreen::LogoAnimationSound);
  types.add<Book_Animation>("Book_Animation")
      .field("BookAnimatorLeft", &Book_Animation::BookAnimatorLeft)
      .field("BookAnimatorRight", &Book_Animation::BookAnimatorRight)
      .field("clip_close", &Book_Animation::clip_close)
      .field("clip_Open", &Book_Animation::clip_Open);
  types.add<Landscape>("Landscape").field("land", &Landscape::land);
  types.add<LionSpineMainScreenController>("LionSpineMainScreenController");
  types.add<LogoAnimationCompleted>("LogoAnimationCompleted")
      .operation("LogoAnimationOver", &LogoAnimationCompleted::LogoAnimationOver);
  types.add<KeyboardNavigationController>("KeyboardNavigationController");
}
