// The window for the first win of a campaign level. It shows the gems of the run and the rewards
// for this first win. The player gets all of these before the window opens, and can watch a video
// to get them a second time.
#pragma once
#include <vector>

#include "classic/results/final_window.h"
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
  // Set by the template.
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Text> description;

  void Show(const WinReward& reward, int times);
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

  void Constructor(game::legacy::UISound& sound, game::IAdsService& ads, game::InfoPopups& popups);

  /// Sets the content. `level` counts from 1. `perfect` is the part of `earning` for a win without
  /// damage.
  void SetReward(int level, int earning, int perfect, std::vector<WinReward> rewards);
  /// Sent when the player has watched the video. The code that opened the window then pays the
  /// rewards again.
  engine::Event<> Doubled;

  /// Shows the gems earned and a card for each reward. Called by the opening animation, and again
  /// when the rewards are doubled.
  void ShowReward();

 protected:
  void Initialize() override;

 private:
  void GetDoubleReward();
  void CollectDoubleReward();

  game::IAdsService* _ads = nullptr;
  game::InfoPopups* _popups = nullptr;
  std::vector<WinReward> _winRewards;
  int _earning = 0;
  bool _isDoubleReward = false;
};

}  // namespace classic
