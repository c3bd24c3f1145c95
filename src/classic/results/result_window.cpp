/*
 * Fills the rows of the window from a report and decides when its buttons appear.
 * `Initialize(report)` must run before the other `Initialize`, which reads `_isFinish` and after a
 * defeat starts the delay for the buttons. `ShowShareButton` depends on the same flag.
 */
#include "classic/results/result_window.h"

#include <fmt/format.h>

#include "classic/rescue/patients.h"
#include "classic/results/share_button.h"

namespace classic {

std::string ResultWindow::GetFormatedTime(int seconds) {
  // 125 gives 2:05. There are no hours, so 3725 gives 62:05.
  return fmt::format("{}:{:02}", seconds / 60, seconds % 60);
}

std::string ResultWindow::ColorText(std::string_view text, bool isGood) {
  return fmt::format("<color=#{}>{}</color>", isGood ? "AAFA14" : "E64040", text);
}

void ResultWindow::Initialize() {
  // Hides the buttons, so it has to come before `LeadOnSoon`, which shows them again.
  FinalWindow::Initialize();
  if (!_isFinish) LeadOnSoon();
}

/// Shows the buttons early after a defeat, before all rows have appeared. A short delay avoids taps
/// that were meant for the race.
engine::Routine ResultWindow::LeadOnSoon() {
  co_await engine::RealSeconds(patience);
  ShowNextButton();
}

void ResultWindow::ShowShareButton() {
  shareButton->object.SetActive(_isFinish);
}

void ResultWindow::Initialize(const RunReport& report) {
  _isFinish = report.isFinish;
  status->Say(report.status, report.number);
  const bool isFinish = report.isFinish;
  // An endless ride always counts as a success, because it has no finish.
  const bool isGood = isFinish || report.allMetres == 0;
  // 95 s with a limit of 90 shows as 1:30. A limit of 0 means that there is none.
  const int seconds =
      report.allSeconds > 0 ? std::min(report.seconds, report.allSeconds) : report.seconds;
  time->text = ColorText(isGood ? GetFormatedTime(seconds) : "-:--", isGood);
  if (report.allSeconds > 0) time->text += " / " + GetFormatedTime(report.allSeconds);
  // After a finish the row shows the full length, even if `metres` is a little lower.
  const int metres = isFinish ? report.allMetres : report.metres;
  if (report.allMetres > 0)
    distance->text = ColorText(std::to_string(std::min(metres, report.allMetres)), isFinish) +
                     fmt::format(" / {}", report.allMetres);
  else
    distance->text = ColorText(std::to_string(report.metres), isGood);
  earnedRow->object.SetActive(!isFinish);
  earned->text = std::to_string(report.earned.Gems());
  additionalRow->object.SetActive(report.damage > 0);
  const int cars = report.wreckedCars;
  // 3 cars and a damage of 450 give "3 CARS, $450". The text for one car leaves argument 0 unused.
  // Without cars, the damage itself is argument 0.
  if (cars > 0)
    additionalInfo->Say(cars == 1 ? "1 CAR, ${1}" : "{0} CARS, ${1}", cars, report.damage);
  else
    additionalInfo->Say("${0}", report.damage);
  patientsRow->object.SetActive(!report.patients.empty());
  patients->patients = report.patients;
  patients->WinMode = isFinish;
  // Plays the sound once for each patient as the list reveals them.
  patients->PatientShowed.Add(this, &ResultWindow::Whoosh);
  whenFinished->SetActive(isFinish);
  whenNot->object.SetActive(!isFinish);
  whenNot->sprite = report.sign;
  // Stays hidden until `ShowShareButton` runs, which reveals it only after a finish.
  shareButton->object.SetActive(false);
  hint->Say(report.hint);
}

}  // namespace classic
