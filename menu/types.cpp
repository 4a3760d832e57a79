#include "engine/object/Types.h"

#include "menu/Book_Animation.h"
#include "menu/KeyboardNavigationController.h"
#include "menu/MainScreen.h"

void registerMenuTypes(engine::Types& types) {
  types.add<MainScreen>("MainScreen")
      .field("WhyItsFreeBtn", &MainScreen::WhyItsFreeBtn)
      .field("MoreAppButton", &MainScreen::MoreAppButton)
      .field("buttonSettings", &MainScreen::buttonSettings)
      .field("btn_showCase", &MainScreen::btn_showCase)
      .field("btnLanguage", &MainScreen::btnLanguage)
      .field("UserNameLogo", &MainScreen::UserNameLogo);
  types.add<Book_Animation>("Book_Animation");
  types.add<KeyboardNavigationController>("KeyboardNavigationController");
}
