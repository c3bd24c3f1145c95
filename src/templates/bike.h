// Every bike of a race, player's and rivals' alike: one builder for all types. What tells them
// apart (model, seat, family) follows from the static data of their type.
//
// A template carries the parts of both roles. game::IBikeFactory takes away what a role does not
// need, and is the way to get a bike; this here only draws it.
#pragma once
#include <memory>
#include <string>

#include "data/type_ids.h"

namespace engine {
class ContentCatalogue;
class Material;
class SceneObject;
}  // namespace engine
namespace game {

class IStaticDataService;

}

namespace templates {

/// What a type looks like.
struct BikeLook {
  std::string model;   // "bikes/dunewick"
  std::string family;  // "Cross", also of its tunings
};
BikeLook LookOf(game::MotoTypeId type, const game::IStaticDataService& staticData);

/// The model with its moving parts ("Steering/FrontWheel", "SwingArm/RearWheel", "Stand") below
/// `parent`, its stand down as in the garage. Answers the material that all parts share.
std::shared_ptr<engine::Material> DrawBikeModel(engine::SceneObject& parent, const BikeLook& look);

/// A bike that races. Its name says which: "Moto/Cross".
void DrawBike(engine::SceneObject& bike);

/// One address for each type: "Moto/Cross", "Moto/CrossTuning1", …
void AddBikes(engine::ContentCatalogue& catalogue);

}  // namespace templates
