// An arrow swings over three zones. Whoever stops it and watches a video gets the money of this
// race so many times.
#pragma once
#include <array>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class IAdsService;
class IRaceRewardService;
class InfoPopups;
class LocalizationService;

class RewardMultiplierViewer : public engine::Component {
 public:
  /// Where a zone ends, and what it pays. The arrow swings from the left, +70 degrees, to the
  /// right.
  struct Zone {
    float until;  // degrees from upright
    float multiplier;
  };
  static constexpr float ArrowClamps = 70;  // degrees, to both sides

  // --- set by the template
  std::array<Zone, 3> zones{{{10, 1.2f}, {-50, 2}, {-ArrowClamps, 3}}};
  std::array<engine::Ref<engine::Rectangle>, 3> zoneLights;  // over each, lit as the arrow comes
  engine::Ref<engine::Rectangle> arrow;
  float arrowSpeed = 120;  // degrees/s
  engine::Ref<engine::Button> button;
  engine::Ref<engine::Text> text;  // "Get"
  engine::Ref<engine::Text> rewardText;
  engine::Animation<"Hide"> motion;

  void Constructor(IRaceRewardService& reward, IAdsService& ads, LocalizationService& localization,
                   InfoPopups& popups);
  /// Money of the race, as it stands.
  void Init(int rewardAmount);
  void StartMultiplier();
  /// It is decided.
  void Hide();

  /// The player has pressed the button.
  bool IsStopped() const { return _isStopped; }
  /// And a video may still come, or run.
  bool IsAwaitingVideo() const { return _video.IsRunning(); }
  float CurrentMultiplier() const { return zones[_zone].multiplier; }
  int CurrentReward() const;
  /// The video was watched to its end, the money is added.
  engine::Event<> MultiplierRewardCollected;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  engine::Routine Swing();
  engine::Routine ShowVideo();
  void ShowRewardVideo();
  void GetMultiplier();
  void DrawInfo();

  IRaceRewardService* _raceRewardService = nullptr;
  IAdsService* _adsService = nullptr;
  LocalizationService* _localization = nullptr;
  InfoPopups* _infoPopups = nullptr;
  engine::Routine _video;
  int _rewardAmount = 0;
  size_t _zone = 0;                // under the arrow
  std::array<bool, 3> _flashes{};  // these grow brighter
  bool _isStopped = false;
  bool _isRewarded = false;
};

}  // namespace game
