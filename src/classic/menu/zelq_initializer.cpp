/*
 * Polls the start in each update, records its success in the shared ZelqState and then switches
 * itself off. If an earlier scene already recorded it, OnStart switches it off.
 */
#include "classic/menu/zelq_initializer.h"

#include "classic/run/start_is_done.h"
#include "data/firebase_parameters.h"
#include "engine/log.h"
#include "engine/scene/scene.h"

namespace classic {

void ZelqInitializer::OnStart() {
  if (_state->IsInitialized) return SetEnabled(false);
  try {
    // The result is dropped, as the call only serves to create the service early and catch a
    // failure here.
    world.Services()->Get<game::legacy::FirebaseParameters>();
  } catch (const std::exception& error) {
    engine::log::Error("The older parameters could not be made: {}", error.what());
    _state->IsError = true;
  }
}

void ZelqInitializer::OnUpdate() {
  FetchComplete(static_cast<bool>(*_start));
  if (!_state->IsInitialized) return;
  engine::log::Info("Zelq Init");
  SetEnabled(false);
  world.Services()->Get<game::legacy::FirebaseParameters>().Verbalize();
}

}  // namespace classic
