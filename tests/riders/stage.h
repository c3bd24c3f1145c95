// Prepares one bike of each family, and riders. For tests and benches.
#pragma once
#include "../ride/race_stage.h"
#include "engine/render/mesh_renderer.h"
#include "riders/personage_control.h"
#include "templates/rider_rig.h"
#include "templates/riding_parts.h"

namespace game {

// The name is used both for the object in the scene and for the rider's rig, while the model names
// an entry under "bikes/".
struct Family {
  const char *name, *model;
};
// Tests pick families by index and one takes its index modulo 7, so a change of order or length
// changes what they test.
inline constexpr Family Families[] = {{"Cross", "dunewick"},        {"Cafe", "brasslet"},
                                      {"Choper", "lowtide"},        {"SportMoto", "quickglass"},
                                      {"CustomChoper", "rustmoth"}, {"PoliceChoper", "duskwain"},
                                      {"SiFiMoto", "glasswake"}};

class Stage : public ride::GameStage {
 public:
  engine::SceneObject& MakeBike(const Family& family, engine::Vector3 place) {
    return scene.Create(
        family.name,
        [&](engine::SceneObject& bike) {
          templates::DrawRidingParts(bike);
          // Each bike gets a material of its own, so painting one does not change the others.
          auto material = std::make_shared<engine::Material>();
          material->rim = 1;
          engine::SceneObject& model = bike.Child("Model");
          auto& models = game.services.Get<engine::ModelLibrary>();
          engine::AddModel(model, *models.Get(std::string("bikes/") + family.model),
                           {.material = material, .shade = engine::Shade::Cast, .isSharp = true});
          // Comes after the model has been added, because the rig is built with that model.
          templates::DrawRiderRig(bike, model, family.name);
        },
        nullptr, engine::Pose{place});
  }
};

}  // namespace game
