#pragma once

#include "core/Engine.h"
#include "engine/ui/Alignment.h"

/// On a background picture: it covers the canvas without distortion, and reaches beyond it on one axis.
class FillImageCover : public Component {
 public:
  /// A lower centre one stands on the canvas's lower edge; all others are centred.
  engine::Alignment imgAlignment = engine::Alignment::MiddleCentre;

  void Refresh() { FitImageCover(); }
  static void RefreshAllFillImageCovers();

 protected:
  void onCreate() override;
  void onFirstFrame() override { FitImageCover(); }
  void onSizeChange() override { FitImageCover(); }

 private:
  void FitImageCover();
};
