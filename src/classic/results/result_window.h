// The window with the result of a run: how it ended, its time and distance, the damage and the
// patients.
//
//   window.Initialize({.status = "WRECKED", .seconds = 65, …});
#pragma once
#include "classic/results/final_window.h"
#include "classic/results/run_report.h"
#include "engine/async/routine.h"

namespace classic {

class ConditionListRenderer;
class ConsistentPatientListRenderer;
class WinShareButton;

class ResultWindow final : public FinalWindow {
 public:
  // --- set by the template
  engine::Ref<engine::Text> status, time, distance, earned, additionalInfo;
  engine::Ref<engine::Rectangle> earnedRow;      // only shown after a defeat
  engine::Ref<engine::Rectangle> additionalRow;  // only shown if there was damage
  engine::Ref<engine::SceneObject> whenFinished;
  engine::Ref<engine::Image> whenNot;
  engine::Ref<engine::Rectangle> patientsRow;  // only shown with patients on board
  engine::Ref<ConsistentPatientListRenderer> patients;
  engine::Ref<ConditionListRenderer> conditions;
  engine::Ref<WinShareButton> shareButton;
  engine::Ref<engine::Text> hint;  // hint for the next try, only shown after a defeat
  float patience = 0.5f;           // time until the player can restart after a defeat, s

  void Initialize(const RunReport& report);

  /// Shows the button to share a won run. The opening animation calls this together with
  /// ShowNextButton, so that no key press meant for NEXT can share by mistake.
  void ShowShareButton();

  /// Formats seconds: 65 becomes "1:05".
  static std::string GetFormatedTime(int seconds);
  static std::string ColorText(std::string_view text, bool isGood);

 protected:
  void Initialize() override;

 private:
  engine::Routine LeadOnSoon();

  bool _isFinish = false;
};

}  // namespace classic
