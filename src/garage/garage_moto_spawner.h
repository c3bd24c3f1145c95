// Bikes that are looked at and not ridden: on the stand of the lobby, in the garage. A spawner
// shows one at a time.
//
//   auto moto = co_await spawner->CreateMoto(MotoTypeId::Cafe, stand);
//   rider->PutBikerToMoto(moto->sitPosition, nullptr);
//
// Each type has its own address: "GarageMoto/Cafe".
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

/// On the model itself.
class GarageMotoVisual : public engine::Component {
 public:
  // --- set by the template
  MotoTypeId type = {};
  engine::Ref<MotoBikerSitPosition> sitPosition;
  /// Of the whole bike; its lamps and colours.
  std::shared_ptr<engine::Material> material;
};

class GarageMotoSpawner : public engine::Component {
 public:
  using Object = engine::Ref<engine::SceneObject>;
  using Moto = engine::Ref<GarageMotoVisual>;

  void Constructor(GameFactory& factory) { _gameFactory = &factory; }

  /// In place of the one that stands there, in the same moment. If several are asked for at once,
  /// the last one remains, and the others yield none. So does one that cannot be loaded.
  engine::Task<Moto> CreateMoto(MotoTypeId type, Object parent);
  /// The one that is shown; waits for it if it is still on its way. None if nothing was asked for.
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
