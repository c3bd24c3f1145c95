// Puts a rider on a bike when the race is built, and again after every crash. templates/rider_rig.h
// adds this component to the bike, together with the points for hands, feet and seat.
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
  Object spawnTransform;  // object to which the rider is attached

  void Constructor(GameFactory& factory, StaticDataService& staticData);

  /// Creates a rider. The task ends when the rider sits on the bike. Without arguments, the rider
  /// gets the same outfit as before.
  engine::Task<Object> CreatePersonage(ClotheSet clotheSet, HelmetTypeId helmetTypeId,
                                       bool isPlayer);
  engine::Task<Object> CreatePersonage();

  /// Returns the rider on the bike. After a crash, this is still the rider who was thrown off.
  engine::Ref<PersonageControl> Personage() const { return _personage; }
  /// Returns the rider. If the rider is still being created, waits for that.
  engine::Task<engine::Ref<PersonageControl>> GetPersonageSafety();

  bool IsPlayer = true;
  /// A number from 0 to 999 that decides a rival's colours. -1 until SetSeed picks one.
  int PersonageSeed = -1;
  void SetSeed();

  /// Decide whether new riders may have visible hair.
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
