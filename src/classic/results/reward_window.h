// The window with the reward of a run. It shows each part of the reward and the total. A video
// doubles the reward once.
//
//   window.Initialize({{"Distance", 700}, {"Gems", 120}}, tickets, reputation);
#pragma once
#include <initializer_list>
#include <vector>

#include "classic/results/final_window.h"
#include "engine/async/task.h"

namespace game {
class ElementAppearance;
class IAdsService;
class InfoPopups;
}  // namespace game

namespace classic {

class CurrencyRenderer;
class GemParticle;
class RunReward;
class TourneyAddScoreRenderer;

/// A line such as "Distance  700".
class RewardWindowCell final : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::Text> description, valueForIcon;
  engine::Ref<engine::Image> icon;
  engine::Ref<game::ElementAppearance> appearance;

  /// Lets the line slide in from the left.
  void Show(std::string_view words, int value);
  void UpdateValue(int value);
  int CurrentValue() const { return _value; }

 private:
  int _value = 0;
};

class RewardWindow final : public FinalWindow {
 public:
  static constexpr const char* Placement = "ad_rewarded_double_run";

  struct Line {
    const char* words;
    int gems = 0;
  };

  // --- set by the template
  // One line for each possible reward, hidden at first.
  std::vector<engine::Ref<RewardWindowCell>> cells;
  engine::Ref<CurrencyRenderer> total;
  engine::Ref<GemParticle> gems;               // gems that fly from each line to the total
  engine::Ref<engine::Text> more;              // number of gems that `doubleButton` adds
  engine::Ref<RewardWindowCell> tickets, rep;  // only shown if the player got any
  /// The number of rescued patients, such as "X2". Shown for a moment over the reward for the
  /// distance.
  engine::Ref<engine::Text> alive;
  engine::Ref<engine::Rectangle> aliveSign;           // sign around `alive`, hidden at first
  engine::Ref<TourneyAddScoreRenderer> tourneyScore;  // line with the points for the tourney
  engine::Ref<game::LabelButton> doubleButton;
  float delay = 0.18f;  // time until the next line appears, s
  int gemsOfALine = 5;  // number of flying gems for each line

  void Constructor(game::legacy::UISound& sound, RunReward& reward, game::IAdsService& ads,
                   game::InfoPopups& popups);

  /// Sets the content. Lines without gems are not shown.
  void Initialize(std::initializer_list<Line> lines, int ticketCount, int reputation);
  /// Sets the number of rescued patients, who raise the reward for the distance. `plainDistance` is
  /// the reward without them. The window shows it first, and then the raised reward.
  void SetRescued(int count, int plainDistance) {
    _rescued = count;
    _plainDistance = plainDistance;
  }

  /// Called by the opening animation once the title is in place.
  void ShowRewards() { _showing = ElementsVisibility(); }

 protected:
  void Initialize() override;

 private:
  engine::Routine ElementsVisibility();
  engine::Task<> ShowRescued();
  void AskForVideo();
  void DoubleReward();
  engine::Routine ShowDoubled();

  RunReward* _reward = nullptr;
  game::IAdsService* _ads = nullptr;
  game::InfoPopups* _popups = nullptr;
  engine::Routine _showing;
  std::vector<Line> _lines;
  int _sum = 0, _tickets = 0, _rep = 0;
  int _rescued = 0, _plainDistance = 0;
};

}  // namespace classic
