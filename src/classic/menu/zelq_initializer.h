// Notices when the program's own start is done: the splash waits for it, for a while.
#pragma once
#include "engine/scene/component.h"

namespace classic {

class StartIsDone;

/// How far that start is. Lasts as long as the program.
struct ZelqState {
  bool IsInitialized = false;
  bool IsError = false;  // the older parameters could not be made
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
