// The last state of the start. The live game counts the session here and goes to its level; the
// splash of the classic game waits for this, and then decides where to go.
#pragma once
#include "content/i_loading_curtain.h"
#include "core/state_machine.h"

namespace classic {

class StartIsDone final : public game::IState {
 public:
  explicit StartIsDone(game::ILoadingCurtain& curtain) : _curtain(curtain) {}

  void Enter() override {
    _curtain.Hide();
    _isDone = true;
  }
  explicit operator bool() const { return _isDone; }

 private:
  game::ILoadingCurtain& _curtain;
  bool _isDone = false;
};

}  // namespace classic
