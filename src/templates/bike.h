// Builds every bike of a race, for the player and for rivals. The static data define the model,
// seat and family of each type.
//
// To create a bike for a race, use game::BikeFactory. This file only builds its objects.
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

/// Names the model and the family of a type of bike.
struct BikeLook {
  std::string model;   // for example "bikes/dunewick"
  std::string family;  // for example "Cross"; tuned versions have the same family
};
BikeLook LookOf(game::MotoTypeId type, const game::StaticDataService& staticData);

/// Adds the bike's model with its moving parts ("Steering/FrontWheel", "SwingArm/RearWheel",
/// "Stand") as children of `parent`. The stand is folded down, as in the garage. Returns the
/// material that all parts share.
std::shared_ptr<engine::Material> DrawBikeModel(engine::SceneObject& parent, const BikeLook& look);

/// Turns an object into a bike that can race, with a place for its rider. The object's name sets
/// the type, for example "Moto/Cross".
void DrawBike(engine::SceneObject& bike, BikeRole role);

/// Adds three templates for each type: the player's bike ("Moto/Cross"), a rival's bike
/// ("RivalMoto/Cross") and a bike without a driver ("BareMoto/Cross").
void AddBikes(engine::ContentCatalogue& catalogue);

}  // namespace templates
