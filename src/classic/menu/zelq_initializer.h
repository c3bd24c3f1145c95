// Notices when the main game's services have started. The splash screen waits for this, up to a
// time limit.
#pragma once
#include "engine/scene/component.h"

namespace classic {

class StartIsDone;

/// Says whether the services of the main game have started. Is kept when the scene changes.
struct ZelqState {
  bool IsInitialized = false;
  bool IsError = false;  // true if the service FirebaseParameters could not be created
};

class ZelqInitializer final : public engine::Component {
 public:
  void Constructor(ZelqState& state, StartIsDone& start) {
    _state = &state;
    _start = &start;
  }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void FetchComplete(bool isDone) { _state->IsInitialized |= isDone; }

  ZelqState* _state = nullptr;
  StartIsDone* _start = nullptr;
};

}  // namespace classic
