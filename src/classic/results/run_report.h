// The result of a run: how it ended, and what it paid. RunResults fills it once, after the reward
// was paid. The windows after the run write all their texts from it.
#pragma once
#include <string_view>
#include <vector>

#include "classic/purse/run_reward.h"
#include "classic/rescue/patient.h"
#include "engine/ui/sprite.h"
#include "ui/kit/icons.h"

namespace classic {

struct RunReport {
  std::string_view status;  // text such as "LEVEL {0} CLEARED"
  int number = 0;           // number that replaces {0} in `status`
  bool isFinish = false;
  engine::Sprite sign = game::Icon::Flag;  // icon for a lost run; a won run shows a cup
  std::string_view hint;                   // hint for the next try, only after a defeat
  int seconds = 0, allSeconds = 0;         // `allSeconds`: the time limit, or 0 without one
  int metres = 0, allMetres = 0;           // `allMetres`: distance to the finish, or 0 without one
  int wreckedCars = 0, damage = 0;         // `damage`: damage done by the player, in dollars
  std::vector<Patient> patients;           // patients on board
  int rescued = 0;                         // number of patients who reached the finish alive
  RunReward::Earnings earned;              // watching a video doubles it
  bool opensLevel = false;                 // true if the win has opened a new level
  int tourneyPoints = 0;
};

}  // namespace classic
