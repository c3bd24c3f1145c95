// A race is won, or lost by a nose: the money counts up, a video may multiply it, then it goes into
// the wallet and the next level begins.
#pragma once
#include <optional>
#include <string>

#include "core/type_ids.h"
#include "economy/progress_processors.h"
#include "garage_ui/race_exits.h"
#include "garage_ui/reward_multiplier_viewer.h"
#include "ui/info_popup_window.h"

namespace ads_analytics {
class IAdsService;
}

namespace garage_ui {

class EndGameWindow : public WindowWithExits {
 public:
  // --- set by the template
  engine::Ref<engine::Text> moneyText;
  engine::Ref<engine::Text> title;
  engine::Ref<engine::Button> continueButton;
  engine::Ref<RewardMultiplierViewer> rewardMultiplier;

  void Constructor(economy::IRaceRewardService& reward, ads_analytics::IAdsService& ads,
                   RaceExits& exits);

  // --- told right after it opened
  using ClubReport = std::optional<economy::ClubProgressProcessor::Report>;
  using MotoReport = std::optional<economy::MotoProgressProcessor::Report>;
  void Display(int playerPlace, const ClubReport& club, const MotoReport& moto);
  /// It leads on to the next race.
  void HideGarage() { _leadsToGarage = false; }
  /// It leads to the lobby.
  void HideNextRace() { _leadsToGarage = true; }

 protected:
  void Initialize() override;
  void CleanUp() override;
  void OnUpdate() override;

 private:
  engine::Routine EndGameProcess();
  void MoneyChanged(core::CurrencyTypeId currency);
  void Continue() { _isDone = true; }

  economy::IRaceRewardService* _reward = nullptr;
  ads_analytics::IAdsService* _ads = nullptr;
  RaceExits* _exits = nullptr;
  float _shownMoney = 0;
  float _countSpeed = 0;  // a second
  bool _isDone = false;
  bool _leadsToGarage = false;
};

}  // namespace garage_ui
