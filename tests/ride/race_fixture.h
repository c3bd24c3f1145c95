#pragma once
#include <gtest/gtest.h>

#include "race_stage.h"

namespace ride {

class Race : public testing::Test, public RaceStage {
 protected:
  /// After the player's bike.
  Ref<SceneObject> PutRival(game::MotoTypeId type = game::MotoTypeId::SportMoto) {
    auto& factory = game.services.Get<game::GameFactory>();
    auto making = game.services.Get<game::IBikeFactory>().CreateOpponent(
        {.type = type, .position = {-2, 0, 0}});
    factory.Rivals.push_back(making.Result());
    return factory.Rivals.back();
  }
};

}  // namespace ride
