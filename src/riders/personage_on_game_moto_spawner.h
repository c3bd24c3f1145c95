// Puts a rider on a race bike: once when the race is built, and anew after every crash. The bike's
// template gets it, with the points that riders reach for, from templates/rider_rig.h.
//
//   co_await spawner->CreatePersonage(clotheSet, helmet, true);    // the race is built
//   co_await spawner->CreatePersonage();                           // revive: the same outfit
//   spawner->Personage()->Die(speed);                              // crash
#pragma once
#include "engine/scene/scene.h"
#include "save/player_data.h"

namespace game {

class CarControl;
class GameFactory;
class MotoBikerSitPosition;
class PersonageControl;
class StaticDataService;

class PersonageOnGameMotoSpawner : public engine::Component {
 public:
  using Object = engine::Ref<engine::SceneObject>;

  // --- set by the template
  engine::Ref<CarControl> carControl;
  engine::Ref<MotoBikerSitPosition> motoBikerSitPosition;
  Object spawnTransform;  // the rider's parent

  void Constructor(GameFactory& factory, StaticDataService& staticData);

  /// Done when he sits there. The first outfit stays: later calls dress him in it again.
  engine::Task<Object> CreatePersonage(ClotheSet clotheSet, HelmetTypeId helmetTypeId,
                                       bool isPlayer);
  engine::Task<Object> CreatePersonage();

  /// The rider on the bike, or the one thrown off last.
  engine::Ref<PersonageControl> Personage() const { return _personage; }
  /// Waits for a rider who is on his way.
  engine::Task<engine::Ref<PersonageControl>> GetPersonageSafety();

  bool IsPlayer = true;
  /// Colours of a rival: drawn once, 0 to 999. -1 until then.
  int PersonageSeed = -1;
  void SetSeed();

  /// Whether riders made from now on may show hair.
  void EnableHair() { _hairActive = true; }
  void DisableHair() { _hairActive = false; }

 private:
  engine::Task<Object> CreateRider(engine::Task<Object> previous);
  void Dress(engine::SceneObject& rider);

  GameFactory* _factory = nullptr;
  StaticDataService* _staticData = nullptr;
  ClotheSet _clotheSet;
  HelmetTypeId _helmetTypeId = HelmetTypeId::Nothing;
  bool _hasOutfit = false;
  bool _hairActive = false;
  engine::Task<Object> _creation;
  engine::Ref<PersonageControl> _personage;
};

}  // namespace game
