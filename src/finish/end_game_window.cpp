/*
 * Runs the result window as one coroutine that goes from the money through the club progress, the
 * decision about the video, the payout and the prizes to the next bike. The continue button and
 * the multiplier report to it through flags that it polls. The skip button stops it instead.
 * Display has to run before CheckReward starts the coroutine, because it stores which reports
 * exist. Both ways end in Exit, which leaves for the garage or for a level.
 */
#include "finish/end_game_window.h"

#include "ads_analytics/ads_service.h"
#include "ads_analytics/send_analytic_service.h"
#include "core/game_state_machine.h"
#include "core/i_load_conductor_service.h"
#include "core/states.h"
#include "data/level_description_service.h"
#include "data/static_data_service.h"
#include "engine/log.h"
#include "engine/sdk/publisher_sdk.h"
#include "finish/end_game_reward_viewer.h"
#include "finish/first_prizes.h"
#include "finish/reward_multiplier_viewer.h"
#include "garage/garage_service.h"
#include "money/race_reward_service.h"
#include "race/race.h"
#include "save/analytics_data.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "sound/feedback_service.h"
#include "ui/confity_generator.h"
#include "ui/kit/kit.h"

namespace game {

using engine::RealSeconds;
using engine::Until;

void EndGameWindow::Constructor(Race& race, IRaceRewardService& reward,
                                PersistenceProgressService& progress, GarageService& garage,
                                IAdsService& ads, GameStateMachine& machine,
                                ILoadConductorService& conductor, SendAnalyticService& analytics,
                                FeedbackService& feedback, engine::PublisherSdk& sdk,
                                StaticDataService& staticData) {
  _race = &race;
  _rewardService = &reward;
  _progressService = &progress;
  _garage = &garage;
  _adsService = &ads;
  _stateMachine = &machine;
  _loadConductorService = &conductor;
  _send = &analytics;
  _feedback = &feedback;
  _sdk = &sdk;
  _staticData = &staticData;
}

void EndGameWindow::Display(int playerPlace, const std::optional<ClubProgressViewer::Report>& club,
                            const std::optional<MotoProgressionViewer::Report>& moto) {
  const bool isFirst = playerPlace <= 1;
  // The winner keeps the sprite that the template has set.
  if (!isFirst) cup->sprite = Icon::Cup;
  place->figure->text = std::to_string(playerPlace);
  place->object.SetActive(!isFirst);
  confityGenerator->object.SetActive(isFirst);
  _hasClubReport = club.has_value();
  _hasMotoReport = moto.has_value();
  clubProgressViewer->object.SetActive(_hasClubReport);
  if (club) clubProgressViewer->Init(*club);
  // With 40 points before the race and 55 after it, this is 15. Without a report it stays 0.
  if (club) _clubPoints = club->PointsAfterAdd - club->PointsBeforeAdd;
  if (moto) motoProgressionViewer->Init(*moto);
  _send->FirstFinalWindow();
}

void EndGameWindow::Initialize() {
  continueButton->Clicked.Add(this, &EndGameWindow::ClickNoThanksButton);
  rewardMultiplier->MultiplierRewardCollected.Add(this, [this] { _rewardMultiplierGetted = true; });
  rewardMultiplier->Init(_rewardService->Money());
  const auto& gameplay = _staticData->Balance().Gameplay;
  skipButton->object.SetActive(_garage->IsGarageKnown() &&
                               _progressService->Player().Progress.Level >=
                                   gameplay.SkipEndWindowPossibilityFromLevel);
  skipButton->Clicked.Add(this, &EndGameWindow::AutoSkip);
}

void EndGameWindow::AutoSkip() {
  // Ignores the skip button while a video plays, because the video changes the money.
  if (rewardMultiplier->IsAwaitingVideo()) return;
  // Once the video is ruled out, the order matters: the handler goes first, so that a second tap
  // cannot leave twice, and the coroutine stops before Exit, or it would later call Exit itself.
  rewardMultiplier->Hide();
  skipButton->Clicked.RemoveAll(this);
  _process.Stop();
  Exit();
}

void EndGameWindow::ClickNoThanksButton() {
  _feedback->Click();
  // The flag stays set. A tap during the opening steps therefore lets WaitForDecision pass without
  // a pause, unless a video is awaited.
  _isDeclined = true;
  continueButton->interactable = false;
}

// --- steps of the window

engine::Routine EndGameWindow::EndGameProcess() {
  rewardMultiplier->StartMultiplier();
  co_await RealSeconds(0.5);
  rewardViewer->ShowMoney();
  co_await RealSeconds(0.75);
  if (_hasClubReport) co_await ShowClubProgress();

  co_await WaitForDecision();
  // The multiplied money may still be counting up. CleanReward starts the countdown, so it has to
  // wait for the end of that.
  co_await Until([this] { return !rewardViewer->IsActive(); });
  // Gives the player time to see the multiplied money.
  if (_rewardMultiplierGetted) co_await RealSeconds(0.7);

  // From here on, no tap can cut the payout short.
  for (const auto& way : {continueButton, skipButton}) way->object.SetActive(false);
  rewardViewer->CleanReward();
  co_await Until([this] { return !rewardViewer->IsActive(); });
  co_await RealSeconds(0.3);
  if (firstPrizes->HasNews(_clubPoints)) co_await firstPrizes->Show();

  steps.SetInt("StepID", 2);
  confityGenerator->StopEmmit();
  co_await RealSeconds(0.3);
  if (_hasMotoReport) co_await motoProgressionViewer->StartShow();
  if (_asksForRating) {
    engine::log::Info("The player is asked for a rating");
    _sdk->AskForRating();
    co_await Until([this] { return !IsCovered(); });
  }
  Exit();
}

engine::Routine EndGameWindow::ShowClubProgress() {
  // The flight of the cup is not awaited. The bar starts after one second, even if the cup is
  // still in the air.
  clubProgressViewer->ShowCupAnimation();
  co_await RealSeconds(1);
  co_await clubProgressViewer->StartProgressAnimation();
  co_await RealSeconds(0.25);
}

/// Waits until the player has watched the video or declined it. While a video loads or runs, the
/// player cannot decline. After a cancelled video, the player can choose again.
engine::Routine EndGameWindow::WaitForDecision() {
  // A collected reward ends the loop at once. A decline ends it only when no video is awaited.
  while (!_rewardMultiplierGetted && (!_isDeclined || rewardMultiplier->IsAwaitingVideo())) {
    // Set anew in each frame, so the button works again after a cancelled video.
    continueButton->interactable = !rewardMultiplier->IsAwaitingVideo();
    co_await engine::NextFrame();
  }
  rewardMultiplier->Hide();
  continueButton->interactable = false;
}

void EndGameWindow::Exit() {
  _adsService->ShowInterstitial(placements::LevelComplete);
  const int reached = _progressService->Player().Progress.Level;
  // Without the garage, level 3 leads to level 4, but the guest level leads to the level that the
  // player has reached.
  if (!_garage->IsGarageKnown())
    return _loadConductorService->Load(_race->level == GuestLevel ? reached : _race->level + 1);
  _progressService->Analytics().GarageOpenedPlace = GarageOpenPlaceId::WinWindow;
  _stateMachine->Enter<GameStates::LoadGarage>(reached);
}

}  // namespace game
