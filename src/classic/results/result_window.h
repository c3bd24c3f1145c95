// How a run went: what has become of it, its time, its way, and who suffered.
//
//   window.Initialize({.status = "WRECKED", .isFinish = true, .seconds = 65, …});
#pragma once
#include "classic/rescue/patient.h"
#include "classic/results/final_window.h"
#include "engine/async/routine.h"
#include "ui/kit/icons.h"

namespace classic {

class ConditionListRenderer;
class ConsistentPatientListRenderer;
class WinShareButton;

/// What there is to tell of a run, once it is over.
struct RunReport {
  std::string status;  // words: "LEVEL {0} PASSED"
  int number = 0;      // that stands in them
  bool isFinish = false;
  engine::Sprite sign = game::Icon::Flag;  // what stands for an end without the cup
  int seconds = 0, allSeconds = 0;         // all: what the clock gave; 0 without one
  int metres = 0, allMetres = 0;           // all: to the gate; 0 without one
  int wreckedCars = 0, damage = 0;         // $, to all that he has smashed
  int gems = 0;                            // that it has brought
  std::vector<Patient> patients;           // who rode along
};

class ResultWindow final : public FinalWindow {
 public:
  // --- set by the template
  engine::Ref<engine::Text> status, time, distance, earned, additionalInfo;
  engine::Ref<engine::Rectangle> earnedRow;  // only after a defeat; else there is a window for it
  engine::Ref<engine::Rectangle> additionalRow;  // only if there is something to add
  engine::Ref<engine::SceneObject> whenFinished;
  engine::Ref<engine::Image> whenNot;
  engine::Ref<engine::Rectangle> patientsRow;  // only if somebody rode along
  engine::Ref<ConsistentPatientListRenderer> patients;
  engine::Ref<ConditionListRenderer> conditions;
  engine::Ref<WinShareButton> shareButton;
  engine::Ref<engine::Text> hint;  // after a defeat; see loose_window_hints.h
  float patience = 0.5f;           // s until somebody who has lost can ride again

  void Initialize(const RunReport& report);

  /// 65 s are 1:05.
  static std::string GetFormatedTime(int seconds);
  static std::string ColorText(std::string_view text, bool isGood);

 protected:
  void Initialize() override;

 private:
  engine::Routine LeadOnSoon();

  bool _isFinish = false;
};

}  // namespace classic
