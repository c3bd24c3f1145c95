// The race is lost. What is left is to try again.
#pragma once
#include "garage_ui/race_exits.h"

namespace garage_ui {

class LoseGameWindow : public WindowWithExits {
 public:
  // Set by the template.
  engine::Ref<engine::Button> restartButton, garageButton;  // the last may be none

  void Constructor(RaceExits& exits) { _exits = &exits; }

 protected:
  void Initialize() override;

 private:
  RaceExits* _exits = nullptr;
};

}  // namespace garage_ui
