// Everything that is seen and heard of a bike beside its model and its rider: wheels that turn,
// flames, sparks, spray, lamps, engine and hits, and the places where cameras look. One call in the
// bike's template, after DrawRidingParts and AddModel.
#pragma once
#include <memory>

#include "engine/audio/engine_synthesizer.h"

namespace engine {
struct Color;
class Material;
struct ParticleLook;
class SceneObject;
}  // namespace engine

namespace templates {

struct BikeEffects {
  engine::EngineFamily engine = engine::EngineFamily::Four;
  /// The bike's own, not shared with other bikes: its lamps are switched through it. None: they
  /// stay.
  std::shared_ptr<engine::Material> material;
};

/// `bike` carries the riding parts; somewhere below it hang the parts of the model.
void DrawBikeEffects(engine::SceneObject& bike, const BikeEffects& effects);

/// What tyres leave behind that do not roll, of bikes and cars.
engine::ParticleLook TyreSmoke();
/// Behind a wheel on sand.
engine::ParticleLook RoadDust();
/// Where metal slides along the road.
engine::ParticleLook ScrapingSparks();

}  // namespace templates
