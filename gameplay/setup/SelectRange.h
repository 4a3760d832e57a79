#pragma once

#include "engine/ui/Button.h"
#include "gameplay/setup/ModeSetUp.h"

/// Base of the screens on which a child chooses a level and its tables before a mode starts. The level is
/// kept in the child's file. Level buttons end in "_" and their level, those of the numbers in "_" and their
/// table.
class SelectRange : public ModeSetUp {
 public:
  // Of the template
  Ref<Object> Difficulties_Panel, Number_Panel;
  Ref<engine::Button> btnPlay;

  /// What Play starts.
  std::string modeName;
  /// So many tables are offered, from 2 on.
  int activeNumbersObjects = 19;

  void OnDifficultiesButtonClick(Ref<Object> button);
  void onNumberButtonClick(Ref<Object> button);
  void onPlaybuttonPressed(Ref<Object> button);

 protected:
  void onFirstFrame() override;

  /// The first part of the modes' names, and where the child's level is kept.
  virtual std::string modePrefix() const = 0;
  virtual std::string levelKey() const = 0;
  virtual bool isChosen(int table) const = 0;
  virtual void toggle(int table) = 0;
  /// Play was pressed.
  virtual void takeOver() {}

 private:
  void markLevel();
  void markNumbers();
};
