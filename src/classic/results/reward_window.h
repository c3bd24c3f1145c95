// The window with the reward of a run. It shows each part of the reward and the total. A video
// doubles the reward once.
//
//   window.Initialize(report);
#pragma once
#include <vector>

#include "classic/results/final_window.h"
#include "classic/results/run_report.h"
#include "engine/async/task.h"

namespace game {
class ElementAppearance;
class IAdsService;
class InfoPopups;
}  // namespace game

namespace classic {

class CurrencyRenderer;
class GemParticle;
class TourneyAddScoreRenderer;

/// A line such as "Distance  700".
class RewardWindowCell final : public engine::Component {
 public:
  // The texts of the line. Set by the template.
  engine::Ref<engine::Text> description, valueForIcon;
  engine::Ref<engine::Image> icon;
  engine::Ref<game::ElementAppearance> appearance;

  /// Lets the line slide in from the left.
  void Show(std::string_view words, int value);
  void UpdateValue(int value);
};

class RewardWindow final : public FinalWindow {
 public:
  static constexpr const char* Placement = "ad_rewarded_double_run";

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
  void Initialize(const RunReport& report) { _report = report; }

  /// Shows the parts of the reward one by one. Called by the opening animation.
  void ShowRewards() { _showing = ElementsVisibility(); }

 protected:
  void Initialize() override;

 private:
  struct Line {
    const char* words;
    int gems;
  };
  std::vector<Line> Lines() const;
  engine::Routine ElementsVisibility();
  engine::Task<> ShowRescued();
  void AskForVideo();
  void DoubleReward();
  engine::Routine ShowDoubled();

  RunReward* _reward = nullptr;
  game::IAdsService* _ads = nullptr;
  game::InfoPopups* _popups = nullptr;
  engine::Routine _showing;
  RunReport _report;
};

}  // namespace classic
