#pragma once
#include <gtest/gtest.h>

#include "race_stage.h"

namespace ride {

class Race : public testing::Test, public RaceStage {
 protected:
  /// Puts a rival on the road. Call it after the player's bike was made.
  Ref<SceneObject> PutRival(game::MotoTypeId type = game::MotoTypeId::SportMoto) {
    auto making = game.services.Get<game::BikeFactory>().CreateOpponent(
        {.type = type, .position = {-2, 0, 0}});
    race.rivals.push_back(making.Result());
    return race.rivals.back();
  }
};

}  // namespace ride
