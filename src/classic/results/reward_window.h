// What a run has brought, line by line, and all together. A video doubles it, once.
//
//   window.Initialize({{"Distance", 700}, {"Gems", 120}}, tickets, reputation);
#pragma once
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

/// "Distance  700"
class RewardWindowCell final : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::Text> description, valueForIcon;
  engine::Ref<engine::Image> icon;
  engine::Ref<game::ElementAppearance> appearance;

  /// It slides in from the left.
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
    std::string words;
    int gems = 0;
  };

  // --- set by the template
  /// As many as there may ever be; hidden at first.
  std::vector<engine::Ref<RewardWindowCell>> cells;
  engine::Ref<CurrencyRenderer> total;
  engine::Ref<GemParticle> gems;                      // those of each line fly to the large one
  engine::Ref<engine::Text> more;                     // on the button: that a video would add
  engine::Ref<RewardWindowCell> tickets, rep;         // only if there are any
  engine::Ref<engine::Text> alive;                    // "X2", over the first line for a moment
  engine::Ref<engine::Rectangle> aliveSign;           // round it; hidden at first
  engine::Ref<TourneyAddScoreRenderer> tourneyScore;  // on that of the tourney
  engine::Ref<game::LabelButton> doubleButton;
  float delay = 0.18f;  // s between two lines
  int gemsOfALine = 5;  // that fly

  void Constructor(game::legacy::UISound& sound, RunReward& reward, game::IAdsService& ads,
                   game::InfoPopups& popups);

  /// Lines without gems stay away.
  void Initialize(const std::vector<Line>& lines, int ticketCount, int reputation);
  /// The way pays more if somebody was rescued: it is seen what it would have paid without.
  void SetRescued(int count, int plainDistance) {
    _rescued = count;
    _plainDistance = plainDistance;
  }

  /// The template's opening calls it when the heading stands.
  void ShowRewards() { _showing = ElementsVisibility(); }

 protected:
  void Initialize() override;

 private:
  engine::Routine ElementsVisibility();
  engine::Task<> ShowRescued();
  void AskForVideo();
  void DoubleReward();
  engine::Routine ShowDoubled();
  std::vector<engine::Ref<RewardWindowCell>> Shown() const;

  RunReward* _reward = nullptr;
  game::IAdsService* _ads = nullptr;
  game::InfoPopups* _popups = nullptr;
  engine::Routine _showing;
  std::vector<Line> _lines;
  int _sum = 0, _tickets = 0, _rep = 0;
  int _rescued = 0, _plainDistance = 0;
};

}  // namespace classic
