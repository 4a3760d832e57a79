#pragma once

#include <any>
#include <map>
#include <typeindex>

#include "core/CurrentMode.h"
#include "core/Singleton.h"
#include "core/language/LanguageFeatures.h"
#include "core/looks/AnswerMarks.h"
#include "core/screens/ParentsRoute.h"
#include "core/storage/ChildLists.h"
#include "core/storage/FreeSpace.h"

namespace engine {
class Canvas;
}

/// Of the play areas.
enum class Themes { Regular, Easter, Environment, Chocolate, ChocolateDay, HalloweenTheme, ChristmasTheme };

/// What every screen and mode shares, in the main scene: the canvases, and under the same name the parts
/// below. Each of these has a header of its own; who needs only one of them includes that.
class GameUIController : public Singleton<GameUIController>,
                         public CurrentMode,
                         public AnswerMarks,
                         public ParentsRoute,
                         public LanguageFeatures,
                         public ChildLists,
                         public FreeSpace {
 public:
  using Singleton<GameUIController>::Instance;

  // Of the scene
  Ref<engine::Canvas> UICanvas, NormalCanvas, ToastMessage;
  Ref<Object> LoadingBookAnimation;

  void ShowBookAnimation(bool isStartGamePlay);
  void ShowReportTranslationToast(bool isNetworkError);
  void DisableReportTranslationToast();
  /// Sends a grown-up's comment.
  void postuserfeedback(const std::string& feedback, const std::string& language);

  /// A rounder squash than that of the CommonAnimationController.
  void Object_Scale_Animation(const Ref<Object>& thisTransform, float SetDelay);
  /// From now on the object's tweens end when it is hidden; those that run go on.
  void KillTweenObj(Object& obj);
  static inline Event<> onParticleDespawner;
  void ParticleDespawnerCalled() { onParticleDespawner.raise(); }

  /// Something has changed of which the menu's badges tell.
  static inline Event<> onBadgesChange;

  // Of the play areas
  static inline Themes ActiveTheme = Themes::ChristmasTheme;
  static inline bool isZorbiRoomSwitchanimation = false, _SwitchPositionZorbiRoom = false;

 protected:
  void onFirstFrame() override;

 private:
  friend std::any& memoryOfThisRun(std::type_index kind);
  std::map<std::type_index, std::any> memories_;
};
