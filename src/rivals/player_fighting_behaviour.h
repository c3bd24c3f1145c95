// Lets the player hit a rival with a swipe in the rival's direction. Depending on the distance, the
// rider uses a fist, a boot or a bat. If the player rams a rival from behind, the rival falls.
#pragma once
#include <optional>
#include <vector>

#include "bike/car_control.h"
#include "data/balance_static_data.h"
#include "engine/scene/scene.h"
#include "rivals/fighting_target.h"

namespace game {

class FeedbackService;
class FightAnimation;
class Finger;
class ImpactAbsorber;
class RideTogether;

class PlayerFightingBehaviour : public engine::Component {
 public:
  using Target = engine::Ref<FightingTarget>;

  // --- set by the template
  engine::Ref<CarControl> player;
  engine::Ref<FightAnimation> animation;
  engine::Ref<RideTogether> together;
  engine::Ref<ImpactAbsorber> impact;
  /// A finger that moves faster than this swipes, in widths of the screen per second. A slower one
  /// only steers.
  float dragSensitive = 0.3f;

  void Constructor(Finger& finger, StaticDataService& staticData, FeedbackService& feedback);

  /// Sets the rivals that the player can hit. Called when the race is built.
  void Initialize(const std::vector<engine::Ref<engine::SceneObject>>& rivals);
  void Enable() { _isOn = true; }
  void Disable() { _isOn = false; }

  /// True from the start of the player's blow until it lands.
  bool IsKick() const { return _isKick; }
  bool IsPrepareToKick() const { return _isPrepareToKick; }
  /// Game time until which the player sways from a rival's blow, s. Until then nobody strikes
  /// again.
  double swaysUntil = -100;
  /// Reported when the player's blow has landed.
  engine::Event<AttackTypeId> Attacked;
  /// Reported when a rival has tried to hit the player. Passes true if the blow hit.
  engine::Event<bool> Defended;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  struct Opponent {
    Target target;
    float closeContactTime = 0;  // time for which the rival has been in reach, s
  };
  const balance::SideKick& Rules() const;
  engine::Vector3 OffsetFrom(const FightingTarget& target) const;
  bool IsInReach(const FightingTarget& target) const;
  bool HasLeft(const FightingTarget& target) const;

  /// Returns how fast the player swipes now, in widths of the screen per second. Values below 0 are
  /// to the left, and 0 is no swipe.
  float SwipeSpeed() const;
  void RememberSwipe();
  /// Returns a value below 0 if the player swipes to the left, above 0 to the right, and 0 if
  /// there is no swipe. Also counts a swipe that came just before the next blow was possible.
  float Swipe() const;

  bool IsRested() const;
  Target Nearest(float side) const;
  void Follow(Opponent& opponent);
  void CallOffIfGone();
  void Prepare(Target target);
  AttackTypeId ChooseAttack(float distance) const;
  void Start(AttackTypeId typeId);
  void LetGo();
  void Reset();
  bool IsBeside(const FightingTarget& target) const;
  void StayTogether(Opponent& opponent);
  void StopTogether();

  void LeftKicked(AttackTypeId typeId) { Land(typeId, FightSide::Left); }
  void RightKicked(AttackTypeId typeId) { Land(typeId, FightSide::Right); }
  void Land(AttackTypeId typeId, FightSide side);
  void Push();
  void OnImpact(engine::Vector3 impulse);

  Finger* _finger = nullptr;
  StaticDataService* _staticData = nullptr;
  FeedbackService* _feedback = nullptr;

  std::vector<Opponent> _opponents;
  Target _currentTarget, _togetherTarget;
  std::optional<AttackTypeId> _attackTypeId;
  FightSide _side = FightSide::Left;
  double _lastKick = -100;  // game time of the player's last blow, s
  float _earlySwipe = 0;  // length of a swipe that came too early, as a share of the screen's width
  double _earlySwipeAt = -100;  // game time of the swipe that came too early, s
  bool _isOn = false;
  bool _isPrepareToKick = false;
  bool _isKick = false;
};

}  // namespace game
