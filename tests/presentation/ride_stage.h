// A road, the game's camera and bikes with everything that is seen and heard of them. For tests,
// and for benches that take pictures and sound from a ride.
#pragma once
#include "../riders/stage.h"
#include "bike/car_steer.h"
#include "bike/upgrades.h"
#include "engine/audio/audio.h"
#include "presentation/camera_follower.h"
#include "presentation/camera_script.h"
#include "templates/bike_effects.h"
#include "templates/camera.h"

namespace presentation {

class RideStage : public riders::Stage {
 public:
  /// A bike that rides at x, with its rider.
  engine::Ref<bike::CarControl> MakeRider(engine::Vector3 place, const char* model = "quickglass",
                                          bool isPlayer = true) {
    engine::SceneObject& object = world.Create(
        isPlayer ? "Player" : "Rival",
        [&](engine::SceneObject& bike) {
          templates::DrawRidingParts(bike);
          auto material = std::make_shared<engine::Material>();
          material->rim = 1;
          material->Set(engine::PaintSlot::Body,
                        engine::Color::Hex(isPlayer ? 0xAAFA14 : 0x3F6BFF));
          engine::SceneObject& parts = bike.Find("RotationPoint")->Child("Model");
          engine::AddModel(
              parts, *models.Get(std::string("bikes/") + model),
              {.material = material, .shade = engine::Shade::Cast, .isSharp = isPlayer});
          templates::DrawRiderRig(bike, parts, "SportMoto");
          templates::DrawBikeEffects(bike, {engine::EngineFamily::Four, material});
        },
        nullptr, engine::Pose{place});
    auto control = object.Get<bike::CarControl>();
    control->manualHandling = true;
    control->SetMaxSpeed(105);
    control->upgrades->LoadCarData(15, 11, 15);
    object.Get<bike::CarSteer>()->TriggerPosition = place.x;
    Seat(object, isPlayer);
    auto& factory = services.Get<core::IGameFactory>();
    if (isPlayer)
      factory.PlayerIs(object);
    else
      factory.Rivals.push_back(object);
    return control;
  }

  CameraFollower& MakeCamera() {
    return *world.Create("Camera", templates::DrawCamera).Get<CameraFollower>();
  }

  void Frames(int count, bool areDrawn = false) {
    for (; count > 0; --count) {
      input.NextFrame();
      world.Frame(areDrawn);
      engine::audio::Update();
    }
  }
};

}  // namespace presentation
