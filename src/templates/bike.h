// Builds the bikes of a race, for the player and for rivals. The data file of a bike (in
// assets/StaticData/Items/Car) names its model.
//
// Use game::BikeFactory to create a bike that takes part in a race. This file only builds the
// bike's objects.
#pragma once
#include <memory>
#include <string>

#include "data/type_ids.h"
#include "templates/riding_parts.h"

namespace engine {
class ContentCatalogue;
class Material;
class SceneObject;
}  // namespace engine
namespace game {

class StaticDataService;

}

namespace templates {

/// Names the 3D model of a type of bike, and its family. The family decides how the rider sits and
/// how the engine sounds.
struct BikeLook {
  std::string model;   // for example "bikes/dunewick"
  std::string family;  // for example "Cross"; tuned versions have the same family
};
BikeLook LookOf(game::MotoTypeId type, const game::StaticDataService& staticData);

/// Adds the visible bike with its moving parts ("Steering/FrontWheel", "SwingArm/RearWheel",
/// "Stand") as children of `parent`. The stand is folded down, as in the garage. Returns the
/// material that all parts share.
std::shared_ptr<engine::Material> DrawBikeModel(engine::SceneObject& parent, const BikeLook& look);

/// Turns `bike` into a bike that can race, with a place for its rider. The object's name decides
/// the type, for example "Moto/Cross".
void DrawBike(engine::SceneObject& bike, BikeRole role);

/// Adds three templates for each type of bike: for the player ("Moto/Cross"), for rivals
/// ("RivalMoto/Cross"), and one that nobody controls ("BareMoto/Cross").
void AddBikes(engine::ContentCatalogue& catalogue);

}  // namespace templates
