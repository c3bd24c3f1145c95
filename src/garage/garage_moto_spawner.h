// Creates bikes that are shown but not ridden, on the stand of the lobby and in the garage. Each
// spawner shows one bike at a time.
//
//   auto moto = co_await spawner->CreateMoto(MotoTypeId::Cafe, stand);
//   rider->PutBikerToMoto(moto->sitPosition, nullptr);
//
// Each type of bike has its own address, such as "GarageMoto/Cafe".
#pragma once
#include <memory>

#include "data/type_ids.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace engine {
class Material;
}

namespace game {

class GameFactory;
class MotoBikerSitPosition;

/// Holds the type, seat and material of a bike that is shown but not ridden.
class GarageMotoVisual : public engine::Component {
 public:
  // --- set by the template
  MotoTypeId type = {};
  engine::Ref<MotoBikerSitPosition> sitPosition;
  /// The material of the whole bike, with its lamps and colours.
  std::shared_ptr<engine::Material> material;
};

class GarageMotoSpawner : public engine::Component {
 public:
  using Object = engine::Ref<engine::SceneObject>;
  using Moto = engine::Ref<GarageMotoVisual>;

  void Constructor(GameFactory& factory) { _gameFactory = &factory; }

  /// Loads a bike and replaces the bike on the stand. If several calls overlap, only the last bike
  /// stays, and the other calls return none. Also returns none if the bike cannot be loaded.
  engine::Task<Moto> CreateMoto(MotoTypeId type, Object parent);
  /// Returns the bike on the stand. Waits while the bike loads. Returns none if no bike was
  /// requested.
  engine::Task<Moto> GetMotoSafety();
  void CleanUp();

 private:
  engine::Task<Object> Load(MotoTypeId type, Object parent);

  GameFactory* _gameFactory = nullptr;
  Moto _selectedGarageMoto;
  engine::Task<Object> _motoCreationTask;
  int _request = 0;
};

}  // namespace game
