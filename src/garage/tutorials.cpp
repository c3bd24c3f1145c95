/*
 * Runs lessons as coroutines that wait for one another. TutorialsList::ShowAll starts a lesson
 * whose conditions hold and waits until it is finished. Inside it, TutorialViewer::Teach starts
 * one part after another, moves the highlight to the part's target and waits for the part to
 * finish. Parts end through Complete, which a button, a timer, a turn of the bike or Refuse can
 * call. Init must come before the list shows anything.
 */
#include "garage/tutorials.h"

#include <algorithm>

#include "garage/club_service.h"
#include "garage/garage_moto_viewer.h"
#include "garage/moto_clubs_viewer.h"
#include "garage/upgrade_service.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/spotlight.h"

namespace game {

using engine::Box;
using engine::Lerp;
using engine::NextFrame;
using engine::Routine;
using engine::Time;

// --- the steps of a lesson

void ClickButtonTutorial::StartTutorialPart() {
  TutorialPart::StartTutorialPart();
  button->Clicked.Add(this, &ClickButtonTutorial::Complete);
  button->invites = true;  // the selection of keyboard and gamepad starts at this button
}
// Refuse calls this for parts that have not started too, so it must not rely on StartTutorialPart
// having run.
void ClickButtonTutorial::Complete() {
  TutorialPart::Complete();
  button->Clicked.RemoveAll(this);
  button->invites = false;
}

void BuyMotoTutorial::StartTutorialPart() {
  ClickButtonTutorial::StartTutorialPart();
  clubs->EnableOnlyOneMotoToChoose(moto);
}
void BuyMotoTutorial::Complete() {
  ClickButtonTutorial::Complete();
  clubs->DisableOnlyOneMotoToChoose();
}

void WaitTimeTutorialPart::StartTutorialPart() {
  TutorialPart::StartTutorialPart();
  Wait();
}
Routine WaitTimeTutorialPart::Wait() {
  const auto& interface = world.System<engine::Interface>();
  // Begin lies in the future during the pause, so passed is negative at first. With a pause of 0.5
  // s and the default times, a tap counts from 1.5 s after the start, and the part ends by itself
  // at 3.5 s.
  const double begin = Time::RealNow() + preStartWaitTime;  // nothing can be read before
  co_await engine::Until([&, begin] {
    const double passed = Time::RealNow() - begin;
    return passed >= waitTime || (passed >= takesTapAfter && interface.HoldsFinger());
  });
  Complete();
}

void ShowClubTutorial::StartTutorialPart() {
  clubs->ShowClub(club);
  WaitTimeTutorialPart::StartTutorialPart();
}

void TurnMotoTutorial::StartTutorialPart() {
  TutorialPart::StartTutorialPart();
  // The listener only sets the flag. Wait checks it each frame, so a turn and the time limit end
  // in the same Complete call.
  rotator->Turned.Add(this, [this](float) { _isTurned = true; });
  Wait();
}
Routine TurnMotoTutorial::Wait() {
  const double end = Time::RealNow() + longest;
  co_await engine::Until([this, end] { return _isTurned || Time::RealNow() >= end; });
  Complete();
}

// --- conditions

void TutorialViewer::Constructor(PersistenceProgressService& progress, ISaveLoadService& saving,
                                 ClubService& clubs, UpgradeService& upgrades) {
  _progress = &progress;
  _saveLoad = &saving;
  _clubs = &clubs;
  _upgrades = &upgrades;
}

bool TutorialViewer::IsMet(ShowConditionType condition) const {
  const auto& player = _progress->Player();
  // The first bike to buy is the second in the Rookie club's list. If the club has fewer than two
  // bikes, at throws, whatever the condition.
  const MotoTypeId first = _clubs->GetClub(ClubTypeId::Rookie).Motos.at(1);
  const auto canBuy = [&] { return player.Progress.Money >= _clubs->GetPriceFor(first).Amount; };
  switch (condition) {
    case ShowConditionType::ThisTutorialNotShowedBefore:
      return std::ranges::count(player.TutorialsProgress.ShowedTutorials, tutorialTypeId) == 0;
    case ShowConditionType::NeedShowGarage:
      return player.TutorialsProgress.GarageButtonIndicatorEnabled();
    case ShowConditionType::CanBuyFirstMoto:
      return canBuy();
    case ShowConditionType::FirstMotoNotBought:
      // Counts bikes instead of looking for the first one, so any second bike makes this false.
      return player.Moto.Bought.size() < 2;
    case ShowConditionType::CantBuyFirstMoto:
      return !canBuy();
    case ShowConditionType::IsGarageActive:
      return _clubs->IsClubUnlocked(ClubTypeId::Rookie);
    case ShowConditionType::NeedShowFirstCollectionMoto:
      return !player.TutorialsProgress.NotShowedMotoInGarage.empty();
    case ShowConditionType::KnowsGarage:
      return std::ranges::count(player.OnceShowedWindowsData,
                                OnceShowedWindowTypeId::GarageTutorial) > 0;
    case ShowConditionType::FirstMotoIsNoWorse:
      return !_upgrades->IsWorse(first);
  }
  throw std::out_of_range("there is no such condition for a lesson");
}

bool TutorialViewer::CanShow() const {
  // A lesson without conditions can always be shown. It is kept from repeating only if its list
  // has ThisTutorialNotShowedBefore.
  return std::ranges::all_of(showConditions, [this](auto condition) { return IsMet(condition); });
}

// --- the lesson

void TutorialViewer::StartTutorial() {
  object.SetActive(true);
  navigator->alpha = 0.01f;  // cannot be seen yet, but already stops taps
  if (wayOut) wayOut->Clicked.Add(this, &TutorialViewer::Refuse);
  _teaching = Teach();
}

void TutorialViewer::Refuse() {
  // The flag stops Teach before it starts another part, which would clear the finished state set
  // below.
  _isRefused = true;
  for (const auto& part : tutorialParts) part->Complete();
}

Routine TutorialViewer::Fade(float target) {
  // The speed grows by 8 per second, so a full fade takes about 0.4 s. The loop ends only when
  // alpha equals the target exactly, so the last step must land on it.
  for (float speed = 1; navigator->alpha != target; speed += 8 * Time::RealDelta()) {
    navigator->alpha = engine::MoveTowards(navigator->alpha, target, speed * Time::RealDelta());
    co_await NextFrame();
  }
}

Routine TutorialViewer::Teach() {
  navigator->SetLocked(true);
  co_await engine::RealSeconds(preStartWaitTime);
  for (const auto& part : tutorialParts) {
    if (_isRefused) break;
    // The part starts before the highlight moves, so what it changes, such as the club on show,
    // can settle before the target is measured.
    part->StartTutorialPart();
    co_await NextFrame();
    co_await engine::RealSeconds(part->preStartWaitTime);
    // Needed from the second part on, because the part before it left the spotlight unlocked.
    navigator->SetLocked(true);
    // Only the first part fades in. Later parts move the highlight on from the previous target.
    if (part == tutorialParts.front() && part->target) AppearAround(*part->target);
    co_await NavigateToTarget(part);
    navigator->SetLocked(false);
    // Keeps the highlight on the element, which may move.
    while (!part->IsFinished()) {
      // IsFinished is also true when the target is gone, so the loop ends before a missing target
      // is used.
      navigator->SetHole(BoxOf(*part->target));
      co_await NextFrame();
    }
  }
  // If the player skips early, the fade-in may still be running and would pull alpha up while
  // Fade(0) pulls it down.
  _fading.Stop();
  co_await Fade(0);
  FinishTutorial();
}

/// Fades the highlight in. At first it is larger than the element, and then closes in on it.
void TutorialViewer::AppearAround(const engine::Rectangle& target) {
  constexpr float Margin = 120;  // units
  // NavigateToTarget starts from this hole, so its normal movement does the closing in.
  navigator->SetHole(BoxOf(target).Inside(-Margin));
  _fading = Fade(1);
}

Routine TutorialViewer::NavigateToTarget(engine::Ref<TutorialPart> part) {
  constexpr float MoveTime = 0.45f;  // time in which the highlight moves to the next element, s
  const Box from = navigator->Hole();
  for (float way = 0; way < 1 && part->target && !_isRefused;) {
    // With a moveSpeed of 2 the move takes 0.225 s. The cap at 1 makes the last step end exactly
    // on the target.
    way = std::min(way + part->moveSpeed * Time::RealDelta() / MoveTime, 1.f);
    const float t = engine::SmoothStep(0, 1, way);
    // Measured again in each frame, because the target may move meanwhile.
    const Box to = BoxOf(*part->target);
    navigator->SetHole({Lerp(from.x, to.x, t), Lerp(from.y, to.y, t), Lerp(from.width, to.width, t),
                        Lerp(from.height, to.height, t)});
    co_await NextFrame();
  }
}

void TutorialViewer::FinishTutorial() {
  auto& showed = _progress->Player().TutorialsProgress.ShowedTutorials;
  // Keeps a lesson from being listed twice, and saves only when the list has changed.
  if (std::ranges::count(showed, tutorialTypeId) == 0) {
    showed.push_back(tutorialTypeId);
    _saveLoad->SaveProgress();
  }
  _isFinished = true;
  object.SetActive(false);
}

// --- the list of lessons

void TutorialsList::Init() {
  _isInitialized = true;
  if (!_showing.IsRunning()) _showing = ShowAll();
}

bool TutorialsList::IsWaiting(TutorialTypeId lesson) const {
  return std::ranges::any_of(tutorials, [lesson](const auto& tutorial) {
    return tutorial->tutorialTypeId == lesson && !tutorial->IsActive() && tutorial->CanShow();
  });
}

void TutorialsList::OnEnabled() {
  // Before Init this does nothing, so the template can fill the list first.
  if (_isInitialized && !_showing.IsRunning()) _showing = ShowAll();
}

void TutorialsList::OnDisabled() {
  // Stopped first, or finishing the open lesson below could let ShowAll start the next one.
  _showing.Stop();
  for (const auto& tutorial : tutorials)
    if (tutorial && tutorial->IsActive()) tutorial->FinishTutorial();
}

void TutorialsList::OnAppQuit() {
  _showing.Stop();
  tutorials.clear();  // prevents OnDisabled from counting the open lesson as done
}

Routine TutorialsList::ShowAll() {
  for (const auto& tutorial : tutorials) {
    // The count is not reset when the list is disabled and enabled again, so the limit holds for
    // the whole life of the list.
    if (_lessonsGiven >= mostAtOnce) co_return;
    // Checked only when a lesson's turn comes, so the conditions see what the player did in the
    // lesson before.
    if (tutorial->IsFinished() || !tutorial->CanShow()) continue;
    ++_lessonsGiven;
    tutorial->StartTutorial();
    co_await engine::Until([tutorial] { return tutorial->IsFinished(); });
  }
}

}  // namespace game
