// Adds what players see and hear of a bike: turning wheels, flames, sparks, spray, lamps, engine
// and hits. Also adds the points that cameras follow. Call DrawBikeEffects in the bike's template,
// after DrawRidingParts and AddModel.
#pragma once
#include <memory>

#include "engine/audio/engine_synthesizer.h"
#include "engine/math.h"

namespace engine {
struct Color;
class Material;
struct ParticleLook;
class ParticleSystem;
class SceneObject;
}  // namespace engine

namespace templates {

struct BikeEffects {
  engine::EngineFamily engine = engine::EngineFamily::Four;
  /// A material that no other bike uses. The effects switch the bike's lamps on and off in it. If
  /// it is not set, the lamps never change.
  std::shared_ptr<engine::Material> material;
};

/// Adds all effects. The bike must already have its riding parts and its model.
void DrawBikeEffects(engine::SceneObject& bike, const BikeEffects& effects);

/// Adds the flash and the sparks that players see where a blow hits a rider. `place` is relative to
/// the bike's model.
engine::ParticleSystem& DrawHitFlash(engine::SceneObject& model, engine::Vector3 place);

/// The look of smoke from tyres that slide or spin, for bikes and cars.
engine::ParticleLook TyreSmoke();
/// The look of dust behind a wheel on sand.
engine::ParticleLook RoadDust();
/// The look of sparks from metal that slides along the road.
engine::ParticleLook ScrapingSparks();

}  // namespace templates
