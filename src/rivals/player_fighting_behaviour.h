// The player strikes at a rival beside him by dragging toward him: with the fist if he is close,
// with the boot, or with a bat if he is far. Ramming one from behind throws him off.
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
  /// Of a frame's drag, as a share of the screen's width: less is only steering.
  float dragSensitive = 0.005f;

  void Constructor(Finger& finger, StaticDataService& staticData, FeedbackService& feedback);

  /// The race is built: whom he may hit.
  void Initialize(const std::vector<engine::Ref<engine::SceneObject>>& rivals);
  void Enable() { _isOn = true; }
  void Disable() { _isOn = false; }

  /// He raises his fist, and it has not landed yet.
  bool IsKick() const { return _isKick; }
  bool IsPrepareToKick() const { return _isPrepareToKick; }
  /// A blow has landed.
  engine::Event<AttackTypeId> Attacked;
  /// That of a rival: true if it has hit him.
  engine::Event<bool> Defended;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  struct Opponent {
    Target target;
    float closeContactTime = 0;  // s in reach
  };
  const balance::SideKick& Rules() const;
  engine::Vector3 WayFrom(const FightingTarget& target) const;
  bool IsInReach(const FightingTarget& target) const;
  bool HasLeft(const FightingTarget& target) const;
  float TimeBeside(const FightingTarget& target) const;

  // The swipe: to the left below 0, 0 for none.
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
  double _lastKick = -100;      // game time
  float _earlySwipe = 0;        // of the screen's width, while he was not rested
  double _earlySwipeAt = -100;  // game time
  bool _isOn = false;
  bool _isPrepareToKick = false;
  bool _isKick = false;
};

}  // namespace game
