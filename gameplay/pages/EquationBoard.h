#pragma once

#include "core/Engine.h"
#include "engine/audio/AudioClip.h"

class Round;

/// Equations on the board of a Round, one a row, in two columns. An eraser wipes them away when others are to
/// come.
///
/// The rows are "Questions/Question-1" and so on; their texts are named "First_Number", "Multiple_Sign",
/// "Second_Number", "Equal_Sign" and "Result_Number". Where one of them is switched off, "Result" stands in
/// its place.
class EquationBoard : public Component {
 public:
  // Of the template
  Ref<Object> EraserBoard;
  Asset<engine::AudioClip> EraserBoardClip;

  std::vector<Ref<Object>> rows() const { return object().child("Questions")->children(); }
  /// What is seen of a row, as it is read.
  static std::vector<Ref<Object>> partsOf(const Object& row);
  /// Its texts stay as visible as they are.
  void writeRow(Object& row, int first, int second, int answer) const;
  void showRow(Object& row) const;
  /// So many seconds for each row.
  Sequence wipe(double stroke);

 protected:
  Round& round() const;
  /// The parts stand side by side, in the middle of their row.
  void closeUp(Object& row, double seconds) const;
};
