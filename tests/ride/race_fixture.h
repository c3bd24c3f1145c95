#pragma once
#include <gtest/gtest.h>

#include "race_stage.h"

namespace ride {

class Race : public testing::Test, public RaceStage {
 protected:
  /// Puts a rival on the road. The player's bike must exist already.
  Ref<SceneObject> PutRival(game::MotoTypeId type = game::MotoTypeId::SportMoto) {
    auto making = game.services.Get<game::BikeFactory>().CreateOpponent(
        {.type = type, .position = {-2, 0, 0}});
    race.rivals.push_back(making.Result());
    return race.rivals.back();
  }
};

}  // namespace ride
