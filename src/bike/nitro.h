// The nitro tank of a bike. Tricks fill the tank. While nitro burns, the tank empties and the
// engine pushes twice as hard.
#pragma once
#include "data/firebase_parameters.h"
#include "engine/scene/scene.h"
#include "race/game_service.h"

namespace game {

class CarControl;
class Finger;

/// How full the tank is. Decides the colour of trails and flames.
enum class NitroState { Empty, Low, Medium, Full };

/// Converts the fill of the tank, 0 to 1, into a NitroState.
class NitroStateControl {
 public:
  /// How full the tank was when nitro was started. Only use this while nitro burns.
  NitroState StartNitroState = NitroState::Empty;

  static NitroState GetCurrentState(float fill);
};

class Nitro : public engine::Component {
 public:
  // Set by the template that builds this object.
  engine::Ref<CarControl> carControl;

  /// False if this bike may not use nitro, for example in tutorials and during the start duel.
  bool CanUseNitro = false;
  /// How much less nitro is needed to start, as a share. Bought with Speed upgrades.
  float StartDiscount = 0;
  /// How much harder this bike's nitro pushes than usual, as a share.
  float Strength = 0;
  NitroStateControl NitroStates;

  engine::Event<> UseNitroStarted;
  engine::Event<> UseNitroStopped;
  engine::Event<> CountChanged;
  engine::Event<> NitroAdded;
  // Reported when the bike collects nitro on the road, even if the tank is already full.
  engine::Event<> PickableItemGeted;

  void Constructor(GameService& game, legacy::FirebaseParameters& parameters, Finger& finger);

  void Enable();
  void Disable();
  /// Sets the size of the tank, but does not fill it. With size 0 the bike has no nitro.
  void SetMaxCount(float maxCount);
  /// Adds nitro to the tank, for example after a trick. A `count` of 10 fills an empty tank.
  void Add(float count);
  void FillMax();
  void PickableSignal() { PickableItemGeted(); }

  bool CanBegin() const;
  /// Starts nitro if CanBegin allows it.
  void Begin();
  void Stop();

  bool IsActive() const { return _isActive; }
  /// True if the tank is full enough to start nitro.
  bool IsEnoughCount() const;
  /// Returns how full the tank must be to start nitro, 0 to 1. The HUD marks this point.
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
