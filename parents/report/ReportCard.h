#pragma once

#include <pugixml.hpp>

#include "core/screens/Popup.h"
#include "engine/ui/Text.h"

/// What the child who plays now has solved, the newest first.
class ReportCard : public Popup {
 public:
  // Of the template
  Ref<Object> ReportcardContent, DataRow;
  /// Shown while there are lines, and while there are none.
  Ref<Object> List, Bar, DeleteButton, Titlebar, NoReportCard;
  /// The child's; the first one has none until it is given one.
  Ref<engine::Text> UserName;

  void OnDeleteButtonPress(Ref<Object> button);
  void OnCloseButtonPressed(Ref<Object> button);
  // Called by name
  void askToDelete();
  void onClose() { close(true); }

 protected:
  void onActive() override;
  void onInactive() override;
  void onFirstFrame() override { showChild(); }

 private:
  void showChild();
  void onRemoveCurrentChildData(std::string section);
  /// A few lines in each frame, so that nothing stops for them.
  Sequence showLines();
  void write(Object& row, int number, const pugi::xml_node& record) const;
};
