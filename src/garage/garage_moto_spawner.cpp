#include "garage/garage_moto_spawner.h"

#include "content/game_factory.h"
#include "engine/content/content_error.h"
#include "engine/log.h"

namespace game {

using engine::Task;

Task<GarageMotoSpawner::Moto> GarageMotoSpawner::CreateMoto(MotoTypeId type, Object parent) {
  const int request = ++_request;
  _motoCreationTask = Load(type, parent);
  const Object object = co_await _motoCreationTask;
  if (request != _request) {
    if (object) object->Destroy();
    co_return nullptr;
  }
  if (_selectedGarageMoto) _selectedGarageMoto->object.Destroy();
  _selectedGarageMoto = object ? object->Get<GarageMotoVisual>() : nullptr;
  co_return _selectedGarageMoto;
}

/// Loads a bike's model. If that fails, the stand stays empty. Other bikes can still load
/// afterwards.
Task<GarageMotoSpawner::Object> GarageMotoSpawner::Load(MotoTypeId type, Object parent) {
  try {
    co_return co_await _gameFactory->CreateGarageMoto(type, parent);
  } catch (const engine::ContentError& error) {
    engine::log::Warning("the bike {} can't be shown: {}", engine::NameOf(type), error.what());
  }
  co_return nullptr;
}

/// Waits until no bike is loading. If the player selects another bike meanwhile, waits for that
/// one, too.
Task<GarageMotoSpawner::Moto> GarageMotoSpawner::GetMotoSafety() {
  while (_motoCreationTask.WasStarted() && !_motoCreationTask.IsDone()) co_await _motoCreationTask;
  co_return _selectedGarageMoto;
}

void GarageMotoSpawner::CleanUp() {
  ++_request;
  if (_selectedGarageMoto) _selectedGarageMoto->object.Destroy();
  _selectedGarageMoto = nullptr;
}

}  // namespace game
