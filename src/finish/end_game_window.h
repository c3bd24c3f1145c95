// A race is won, or lost by a nose: the money counts up, a video may multiply it, the club comes
// nearer, and coins fly into the purse. Last comes the next bike, and the way on. All that it shows
// is the player's already (race_results.h).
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
  engine::Ref<engine::Image> cup;  // of the sun
  engine::Ref<Plate> place;        // beside it, for all but the first
  engine::Ref<ConfityGenerator> confityGenerator;
  engine::Ref<engine::Button> continueButton;  // without the video
  engine::Ref<engine::Button> skipButton;      // past all of it, for who has often seen it
  engine::Ref<EndGameRewardViewer> rewardViewer;
  engine::Ref<FirstPrizes> firstPrizes;
  engine::Ref<RewardMultiplierViewer> rewardMultiplier;
  engine::Ref<ClubProgressViewer> clubProgressViewer;
  engine::Ref<MotoProgressionViewer> motoProgressionViewer;
  engine::Animation<"StepID"> steps;  // 2: the money's page leaves

  void Constructor(Race& race, IRaceRewardService& reward, PersistenceProgressService& progress,
                   GarageService& garage, IAdsService& ads, GameStateMachine& machine,
                   ILoadConductorService& conductor, SendAnalyticService& analytics,
                   FeedbackService& feedback, engine::PublisherSdk& sdk,
                   StaticDataService& staticData);

  // --- told right after it opened
  void Display(int playerPlace, const std::optional<ClubProgressViewer::Report>& club = {},
               const std::optional<MotoProgressionViewer::Report>& moto = {});
  /// When the money is in the purse, and before it leads on.
  void AskForRating() { _asksForRating = true; }

  /// The money is in its place: the counting begins. The template's opening calls it.
  void CheckReward() { _process = EndGameProcess(); }
  /// Leads on at once. The money is in the purse since the gate.
  void AutoSkip();

 protected:
  void Initialize() override;

 private:
  engine::Routine EndGameProcess();
  engine::Routine ShowClubProgress();
  engine::Routine WaitForDecision();
  void ClickNoThanksButton();
  /// To the garage, as soon as he knows it; before that, race follows race.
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
  int _clubPoints = 0;  // won in this race
  bool _asksForRating = false;
  bool _isDeclined = false;  // the video
  bool _rewardMultiplierGetted = false;
};

}  // namespace game
