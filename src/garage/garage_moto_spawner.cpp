#include "garage/garage_moto_spawner.h"

#include "content/game_factory.h"

namespace game {

using engine::Task;

Task<GarageMotoSpawner::Moto> GarageMotoSpawner::CreateMoto(MotoTypeId type, Object parent) {
  const int request = ++_request;
  _motoCreationTask = _gameFactory->CreateGarageMoto(type, parent);
  const Object object = co_await _motoCreationTask;
  if (request != _request) {
    object->Destroy();
    co_return nullptr;
  }
  if (_selectedGarageMoto) _selectedGarageMoto->object.Destroy();
  _selectedGarageMoto = object->Get<GarageMotoVisual>();
  co_return _selectedGarageMoto;
}

/// Whoever waited for one that was replaced meanwhile waits for the next.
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
