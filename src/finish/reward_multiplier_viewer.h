// Multiplies the money of a race. An arrow swings over three zones until the player stops it. After
// watching a video, the player gets the money times the number on that zone.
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
  /// A zone over which the arrow swings. The list of zones goes from left to right.
  struct Zone {
    float until;  // right end of the zone, in degrees from upright; positive values are on the left
    float multiplier;
  };
  static constexpr float ArrowClamps = 70;  // farthest that the arrow swings to each side, degrees

  // --- set by the template
  std::array<Zone, 3> zones{{{10, 1.2f}, {-50, 1.5f}, {-ArrowClamps, 2}}};
  std::array<engine::Ref<engine::Rectangle>, 3> zoneLights;  // brighten a zone for a moment
  engine::Ref<engine::Rectangle> arrow;
  float arrowSpeed = 120;  // degrees/s
  engine::Ref<engine::Button> button;
  engine::Ref<engine::Text> text;  // says "Get"
  engine::Ref<engine::Text> rewardText;
  engine::Animation<"Hide"> motion;

  void Constructor(IRaceRewardService& reward, IAdsService& ads, LocalizationService& localization,
                   InfoPopups& popups);
  /// Sets the money that can be multiplied.
  void Init(int rewardAmount);
  void StartMultiplier();
  /// Hides the arrow. Called when the player has accepted or declined the video.
  void Hide();

  /// True if the player has stopped the arrow.
  bool IsStopped() const { return _isStopped; }
  /// True from the request for a video until the video has ended.
  bool IsAwaitingVideo() const { return _video.IsRunning(); }
  float CurrentMultiplier() const { return zones[_zone].multiplier; }
  int CurrentReward() const;
  /// Reported after the video, when the player has got the money.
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
  size_t _zone = 0;                // index of the zone to which the arrow points
  std::array<bool, 3> _flashes{};  // true while the flash of the zone gets brighter
  bool _isStopped = false;
  bool _isRewarded = false;
};

}  // namespace game
