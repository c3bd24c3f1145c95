// An arrow swings over three zones. Whoever stops it with a video gets his money so many times.
#pragma once
#include <array>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace ads_analytics {
class IAdsService;
}
namespace economy {
class IRaceRewardService;
}

namespace garage_ui {

class RewardMultiplierViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> arrow;
  engine::Ref<engine::Button> getButton;
  engine::Ref<engine::Text> amountText;
  std::array<float, 3> multipliers{1.2f, 1.5f, 2};  // from the left; the last is the smallest
  std::array<float, 2> zoneEnds{-8, 36};            // degrees from upright, -70 to 70

  void Constructor(economy::IRaceRewardService& reward, ads_analytics::IAdsService& ads);
  void Init(int money);
  void StartMultiplier() { _isSwinging = true; }
  bool IsStopped() const { return _isStopped; }
  /// The video was watched, the money is added.
  engine::Event<> MultiplierRewardCollected;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Stop();
  void Collect();
  float Multiplier() const;

  economy::IRaceRewardService* _reward = nullptr;
  ads_analytics::IAdsService* _ads = nullptr;
  int _money = 0;
  float _angle = 0;  // degrees
  float _time = 0;
  bool _isSwinging = false;
  bool _isStopped = false;
};

}  // namespace garage_ui
