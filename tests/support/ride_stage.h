// Prepares bikes and the game's camera on a flat road, as in a race. For tests, and for benches
// that record pictures and sound.
#pragma once
#include "../ride/race_stage.h"
#include "camera/camera_follower.h"
#include "engine/audio/audio.h"
#include "race/race.h"
#include "templates/camera.h"

namespace game {

class RideStage : public ride::RaceStage {
 public:
  /// Creates a bike with a rider on it.
  engine::Ref<CarControl> MakeRider(engine::Vector3 place, bool isPlayer = true,
                                    MotoTypeId type = MotoTypeId::SportMoto) {
    auto& bikes = game.services.Get<BikeFactory>();
    const BikeOrder order{.type = type, .position = place};
    const auto made = (isPlayer ? bikes.CreatePlayer(order) : bikes.CreateOpponent(order)).Result();
    Seat(*made, isPlayer);
    if (!isPlayer) game.services.Get<Race>().rivals.push_back(made);
    auto control = made->Get<CarControl>();
    if (isPlayer) {
      control->SetMaxSpeed(105);
      control->upgrades->SetPoints(15, 11, 15);
    }
    return control;
  }

  CameraFollower& MakeCamera() {
    return *scene.Create("Camera", templates::DrawCamera).Get<CameraFollower>();
  }

  void Frames(int count, bool areDrawn = false) {
    for (; count > 0; --count) {
      input.NextFrame();
      scene.Frame(areDrawn);
      engine::audio::Update();
    }
  }
};

}  // namespace game
