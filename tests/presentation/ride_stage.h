// Bikes as a race gets them, the game's camera, and a road. For tests, and for benches that take
// pictures and sound from a ride.
#pragma once
#include "../ride/race_stage.h"
#include "engine/audio/audio.h"
#include "camera/camera_follower.h"
#include "templates/camera.h"

namespace presentation {

class RideStage : public ride::RaceStage {
 public:
  /// With somebody on it.
  engine::Ref<bike::CarControl> MakeRider(engine::Vector3 place, bool isPlayer = true,
                                          core::MotoTypeId type = core::MotoTypeId::SportMoto) {
    auto& bikes = game.services.Get<bike::IBikeFactory>();
    const bike::BikeOrder order{.type = type, .position = place};
    const auto made = (isPlayer ? bikes.CreatePlayer(order) : bikes.CreateOpponent(order)).Result();
    made->Get<riders::PersonageOnGameMotoSpawner>()
        ->CreatePersonage(
            {core::ClothTypeID::SpeedTopRedJacket, core::ClothTypeID::SpeedLegsRedJeans,
             core::ClothTypeID::SpeedBootsBlackLong},
            core::HelmetTypeId::Nothing, isPlayer)
        .Result();
    if (!isPlayer) game.services.Get<core::IGameFactory>().Rivals.push_back(made);
    auto control = made->Get<bike::CarControl>();
    if (isPlayer) {
      control->SetMaxSpeed(105);
      control->upgrades->LoadCarData(15, 11, 15);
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

}  // namespace presentation
