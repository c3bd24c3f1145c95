// The nitro tank of a bike. Points earned by tricks fill it; while it is in use it drains and the
// engine pushes twice as hard.
#pragma once
#include "data/firebase_parameters.h"
#include "engine/scene/scene.h"
#include "race/game_service.h"

namespace game {

class CarControl;
class Finger;

/// How full the tank is; trails and flames change colour with it.
enum class NitroState { Empty, Low, Medium, Full };

/// The classes of a fill between 0 and 1.
class NitroStateControl {
 public:
  /// What the fill was when the last use began; after its end Low.
  NitroState StartNitroState = NitroState::Empty;

  static NitroState GetCurrentState(float fill);
};

class Nitro : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<CarControl> carControl;

  /// Whether this bike may use nitro at all; tutorials and the start duel take it away.
  bool CanUseNitro = false;
  /// By how much less of a charge a use can begin, as a share: what the player pays for in Speed.
  float StartDiscount = 0;
  /// How much harder than others' it pushes, as a share.
  float Strength = 0;
  NitroStateControl NitroStates;

  engine::Event<> UseNitroStarted;
  engine::Event<> UseNitroStopped;
  engine::Event<> CountChanged;
  engine::Event<> NitroAdded;
  engine::Event<> PickableItemGeted;  // taken from the road, also by a full tank

  void Constructor(GameService& game, legacy::FirebaseParameters& parameters, Finger& finger);

  void Enable();
  void Disable();
  /// The tank's size; what is in it stays. 0: a bike without one.
  void SetMaxCount(float maxCount);
  /// Points, of which ten fill the tank. A full one takes no more.
  void Add(float count);
  void FillMax();
  void PickableSignal() { PickableItemGeted(); }

  bool CanBegin() const;
  /// Does nothing where CanBegin says no.
  void Begin();
  void Stop();

  bool IsActive() const { return _isActive; }
  /// The tank holds what a start takes.
  bool IsEnoughCount() const;
  /// That least charge, as a share of the tank; the HUD marks it.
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
