// A level of the campaign was won for the first time: what that gives beside the gems of the ride.
// All of it is the player's before the window opens; a video gives all of it once more.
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

/// One reward on its card.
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
  engine::Ref<CurrencyRenderer> earnings;     // gems of the ride
  engine::Ref<engine::Rectangle> perfectRow;  // only if there was no scratch
  engine::Ref<engine::Text> perfectReward;
  engine::Ref<game::LabelButton> doubleButton;

  void Constructor(game::legacy::UISound& sound, game::IAdsService& ads, game::InfoPopups& popups);

  /// `level` counts from 1; `perfect` is the part of `earning` for a ride without a scratch.
  void SetReward(int level, int earning, int perfect, std::vector<WinReward> rewards);
  /// A video was watched: whoever opened the window pays them once more.
  engine::Event<> Doubled;

  /// The template's opening calls it.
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
