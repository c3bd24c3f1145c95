// Every bike of a race, player's and rivals' alike: one builder for all types. What tells them
// apart (model, seat, family) follows from the static data of their type.
//
// game::BikeFactory is the way to get a bike; this here only draws it.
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

/// What a type looks like.
struct BikeLook {
  std::string model;   // "bikes/dunewick"
  std::string family;  // "Cross", also of its tunings
};
BikeLook LookOf(game::MotoTypeId type, const game::StaticDataService& staticData);

/// The model with its moving parts ("Steering/FrontWheel", "SwingArm/RearWheel", "Stand") below
/// `parent`, its stand down as in the garage. Answers the material that all parts share.
std::shared_ptr<engine::Material> DrawBikeModel(engine::SceneObject& parent, const BikeLook& look);

/// A bike that races, with what its rider needs. Its name says which: "Moto/Cross".
void DrawBike(engine::SceneObject& bike, BikeRole role);

/// For each type the player's, "Moto/Cross", a rival's, "RivalMoto/Cross", and one for anybody
/// else, "BareMoto/Cross".
void AddBikes(engine::ContentCatalogue& catalogue);

}  // namespace templates
