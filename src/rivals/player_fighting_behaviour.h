// Lets the player hit a rival by swiping toward the rival. The distance decides whether the rider
// uses a fist, a boot or a bat. Ramming a rival from behind throws the rival off the bike.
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
  /// Smallest drag in a frame that counts as a swipe, as a share of the screen's width. A smaller
  /// drag only steers.
  float dragSensitive = 0.005f;

  void Constructor(Finger& finger, StaticDataService& staticData, FeedbackService& feedback);

  /// Sets the rivals that the player can hit. Called when the race is built.
  void Initialize(const std::vector<engine::Ref<engine::SceneObject>>& rivals);
  void Enable() { _isOn = true; }
  void Disable() { _isOn = false; }

  /// True from the start of a blow until it lands.
  bool IsKick() const { return _isKick; }
  bool IsPrepareToKick() const { return _isPrepareToKick; }
  /// Reported when the player's blow has landed.
  engine::Event<AttackTypeId> Attacked;
  /// Reported when a rival's blow has ended. True if the blow hit the player.
  engine::Event<bool> Defended;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  struct Opponent {
    Target target;
    float closeContactTime = 0;  // seconds for which the rival has been in reach
  };
  const balance::SideKick& Rules() const;
  engine::Vector3 WayFrom(const FightingTarget& target) const;
  bool IsInReach(const FightingTarget& target) const;
  bool HasLeft(const FightingTarget& target) const;
  float TimeBeside(const FightingTarget& target) const;

  // Handle the swipe. A negative value is a swipe to the left, 0 means no swipe.
  float DragNow() const;
  void RememberSwipe();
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
  double _lastKick = -100;  // game time
  float _earlySwipe = 0;  // length of swipes that came too early, as a share of the screen's width
  double _earlySwipeAt = -100;  // game time
  bool _isOn = false;
  bool _isPrepareToKick = false;
  bool _isKick = false;
};

}  // namespace game
