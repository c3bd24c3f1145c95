// The window after a race that the player has won or narrowly lost. It counts the money, which a
// video can multiply, and shows the progress toward the next club. Then coins fly to the player's
// total. At the end it shows the next bike and leads to the next race. It only shows the rewards:
// race_results.h has already saved them.
//
//   auto window = co_await _windows.OpenWindow(game::WindowTypeId::EndGame);
//   window->Get<EndGameWindow>()->Display(place, clubReport, motoReport);
#pragma once
#include <optional>

#include "finish/club_progress_viewer.h"
#include "finish/moto_progression_viewer.h"
#include "ui/window_base.h"

namespace engine {
class PublisherSdk;
}

namespace game {

class EndGameRewardViewer;
class FeedbackService;
class FirstPrizes;
class GameStateMachine;
class GarageService;
class IAdsService;
class ILoadConductorService;
class IRaceRewardService;
class PersistenceProgressService;
class Plate;
class Race;
class RewardMultiplierViewer;
class SendAnalyticService;
class StaticDataService;

class EndGameWindow : public WindowBase {
 public:
  // --- set by the template
  engine::Ref<engine::Image> cup;  // large cup in front of the sun
  engine::Ref<Plate> place;        // the player's place, beside the cup; hidden for the winner
  engine::Ref<ConfityGenerator> confityGenerator;
  engine::Ref<engine::Button> continueButton;  // declines the video that would multiply the money
  engine::Ref<engine::Button> skipButton;      // closes the window and skips its other pages
  engine::Ref<EndGameRewardViewer> rewardViewer;
  engine::Ref<FirstPrizes> firstPrizes;
  engine::Ref<RewardMultiplierViewer> rewardMultiplier;
  engine::Ref<ClubProgressViewer> clubProgressViewer;
  engine::Ref<MotoProgressionViewer> motoProgressionViewer;
  engine::Animation<"StepID"> steps;  // setting "StepID" to 2 hides the page with the money

  void Constructor(Race& race, IRaceRewardService& reward, PersistenceProgressService& progress,
                   GarageService& garage, IAdsService& ads, GameStateMachine& machine,
                   ILoadConductorService& conductor, SendAnalyticService& analytics,
                   FeedbackService& feedback, engine::PublisherSdk& sdk,
                   StaticDataService& staticData);

  // --- call these right after the window has opened
  void Display(int playerPlace, const std::optional<ClubProgressViewer::Report>& club = {},
               const std::optional<MotoProgressionViewer::Report>& moto = {});
  /// Asks the player to rate the app, after all rewards have been shown.
  void AskForRating() { _asksForRating = true; }

  /// Starts to count the money. The opening animation calls it when players can see the money.
  void CheckReward() { _process = EndGameProcess(); }
  /// Leaves the window at once. The player loses nothing, because everything has already been paid.
  void AutoSkip();

 protected:
  void Initialize() override;

 private:
  engine::Routine EndGameProcess();
  engine::Routine ShowClubProgress();
  engine::Routine WaitForDecision();
  void ClickNoThanksButton();
  /// Opens the garage. Starts the next race if the player does not know the garage yet.
  void Exit();

  Race* _race = nullptr;
  IRaceRewardService* _rewardService = nullptr;
  PersistenceProgressService* _progressService = nullptr;
  GarageService* _garage = nullptr;
  IAdsService* _adsService = nullptr;
  GameStateMachine* _stateMachine = nullptr;
  ILoadConductorService* _loadConductorService = nullptr;
  SendAnalyticService* _send = nullptr;
  FeedbackService* _feedback = nullptr;
  engine::PublisherSdk* _sdk = nullptr;
  StaticDataService* _staticData = nullptr;
  engine::Routine _process;

  bool _hasClubReport = false, _hasMotoReport = false;
  int _clubPoints = 0;  // club points that the player has won in this race
  bool _asksForRating = false;
  bool _isDeclined = false;  // true if the player does not want to watch the video
  bool _rewardMultiplierGetted = false;
};

}  // namespace game
