// The window for the first win of a campaign level. It shows the gems of the run and the rewards
// for this first win. The player gets all of these before the window opens, and can watch a video
// to get them a second time.
#pragma once
#include <vector>

#include "classic/results/final_window.h"
#include "classic/results/run_report.h"
#include "classic/rules/win_reward.h"

namespace game {
class IAdsService;
class InfoPopups;
}  // namespace game

namespace classic {

class CurrencyRenderer;

/// A card with one reward.
class RewardRenderer final : public engine::Component {
 public:
  // The icon of the reward. Set by the template.
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Text> description;

  void Show(const WinReward& reward);
};

class UIShortRunsWinWindow final : public FinalWindow {
 public:
  static constexpr const char* Placement = "win_window";

  // --- set by the template
  std::vector<engine::Ref<RewardRenderer>> cards;
  engine::Ref<engine::Text> title;
  engine::Ref<CurrencyRenderer> earnings;     // gems earned in the run
  engine::Ref<engine::Rectangle> perfectRow;  // only shown after a win without damage
  engine::Ref<engine::Text> perfectReward;
  engine::Ref<game::LabelButton> doubleButton;

  void Constructor(game::legacy::UISound& sound, RunReward& reward, game::IAdsService& ads,
                   game::InfoPopups& popups);

  /// Sets the result of the run that the window shows.
  void Initialize(const RunReport& report) { _report = report; }
  /// Counts up to the gems earned. Called by the opening animation, and again when the rewards are
  /// doubled.
  void ShowReward();

 protected:
  void Initialize() override;

 private:
  /// Writes the reward for a win without damage, and a card for each reward of the first win.
  void Write();
  void GetDoubleReward();
  void CollectDoubleReward();

  RunReward* _reward = nullptr;
  game::IAdsService* _ads = nullptr;
  game::InfoPopups* _popups = nullptr;
  RunReport _report;
};

}  // namespace classic
