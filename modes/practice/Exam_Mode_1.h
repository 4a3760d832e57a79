#pragma once

#include "gameplay/DragAnswerRound.h"
#include "gameplay/choosing/TableRound.h"

/// The quiz with tiles: one equation from the tables that the child has chosen. The easy one asks for the
/// product, the riddles for one of the factors.
class Exam_Mode_1 : public DragAnswerRound, public TableRound {
 public:
  enum class TableModeType { Beginner, Intermediate, Advanced };
  TableModeType TableType = TableModeType::Beginner;  // of the template

  Exam_Mode_1() {
    spacing = 30;
    equalsSign = "is";
  }
  void AgainResetDataForNextDisplay() override { start(dealAnew()); }

 protected:
  void onActive() override;
  void OnGameStart() override;
  int missingNumber() const override;
  Ref<Object> missingPart() const override { return TopPanel->child(missing_); }
  void chooseNumbers() override;
  void showNumbers() override;
  Sequence introduce() override;
  void onBegin() override;
  void onSolved() override;

 private:
  bool isAdvanced() const { return TableType == TableModeType::Advanced; }
  int& solvedInThisRun() const;

  const char* missing_ = "Result_Number";
};
