// The nitro tank of a bike. Tricks fill it. While nitro burns, the tank drains and the engine
// pushes twice as hard.
#pragma once
#include "data/firebase_parameters.h"
#include "engine/scene/scene.h"
#include "race/game_service.h"

namespace game {

class CarControl;
class Finger;

/// How full the tank is. Trails and flames change colour with it.
enum class NitroState { Empty, Low, Medium, Full };

/// Sorts the tank's fill, 0 to 1, into these states.
class NitroStateControl {
 public:
  /// State when nitro was last started. Low once it has stopped.
  NitroState StartNitroState = NitroState::Empty;

  static NitroState GetCurrentState(float fill);
};

class Nitro : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<CarControl> carControl;

  /// False if this bike may not use nitro, for example in tutorials and during the start duel.
  bool CanUseNitro = false;
  /// Share by which the charge needed to start is lower. Bought with Speed upgrades.
  float StartDiscount = 0;
  /// Share by which this bike's nitro pushes harder than others'.
  float Strength = 0;
  NitroStateControl NitroStates;

  engine::Event<> UseNitroStarted;
  engine::Event<> UseNitroStopped;
  engine::Event<> CountChanged;
  engine::Event<> NitroAdded;
  engine::Event<> PickableItemGeted;  // nitro was collected on the road, even if the tank was full

  void Constructor(GameService& game, legacy::FirebaseParameters& parameters, Finger& finger);

  void Enable();
  void Disable();
  /// Sets the size of the tank and keeps its content. 0 means no nitro.
  void SetMaxCount(float maxCount);
  /// Adds points from tricks. Ten points fill the tank.
  void Add(float count);
  void FillMax();
  void PickableSignal() { PickableItemGeted(); }

  bool CanBegin() const;
  /// Starts nitro if CanBegin allows it.
  void Begin();
  void Stop();

  bool IsActive() const { return _isActive; }
  /// True if the tank holds enough to start.
  bool IsEnoughCount() const;
  /// Share of the tank needed to start. The HUD marks it.
  float NormalizedCountToStart() const { return _maxCount > 0 ? CountToStart() / _maxCount : 0; }
  float CurrentCount() const { return _currentCount; }
  float MaxCount() const { return _maxCount; }
  float NormalizedCount() const { return _maxCount > 0 ? _currentCount / _maxCount : 0; }

 protected:
  void OnUpdate() override;

 private:
  void Use();
  float CountToStart() const;

  GameService* _game = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;
  Finger* _finger = nullptr;
  float _maxCount = 0;
  float _currentCount = 0;
  bool _isActive = false;
};

}  // namespace game
