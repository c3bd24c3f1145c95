// Multiplies the money of a race. An arrow swings over three zones, and the player stops it. After
// a video, the player gets the money times the number of the zone.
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
  /// Where a zone ends, and its multiplier. The arrow starts on the left, at +70 degrees.
  struct Zone {
    float until;  // end of the zone, degrees from upright
    float multiplier;
  };
  static constexpr float ArrowClamps = 70;  // degrees to both sides

  // --- set by the template
  std::array<Zone, 3> zones{{{10, 1.2f}, {-50, 2}, {-ArrowClamps, 3}}};
  std::array<engine::Ref<engine::Rectangle>, 3> zoneLights;  // flashes over the zones
  engine::Ref<engine::Rectangle> arrow;
  float arrowSpeed = 120;  // degrees/s
  engine::Ref<engine::Button> button;
  engine::Ref<engine::Text> text;  // the text "Get"
  engine::Ref<engine::Text> rewardText;
  engine::Animation<"Hide"> motion;

  void Constructor(IRaceRewardService& reward, IAdsService& ads, LocalizationService& localization,
                   InfoPopups& popups);
  /// Sets the money to multiply.
  void Init(int rewardAmount);
  void StartMultiplier();
  /// Hides the arrow after the player has decided.
  void Hide();

  /// True if the player has pressed the button.
  bool IsStopped() const { return _isStopped; }
  /// True while a video starts or runs.
  bool IsAwaitingVideo() const { return _video.IsRunning(); }
  float CurrentMultiplier() const { return zones[_zone].multiplier; }
  int CurrentReward() const;
  /// Reported when the video has ended and the money was added.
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
  size_t _zone = 0;                // zone under the arrow
  std::array<bool, 3> _flashes{};  // zones whose flash is still growing
  bool _isStopped = false;
  bool _isRewarded = false;
};

}  // namespace game
