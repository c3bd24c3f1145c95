// Adds the effects of a bike: turning wheels, flames, sparks, spray, lamps, and the sounds of
// engine and hits. Also adds the points that cameras follow. Call DrawBikeEffects once in the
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
  /// The bike's own material, which no other bike uses. It switches the lamps. If empty, the lamps
  /// never change.
  std::shared_ptr<engine::Material> material;
};

/// Adds all effects. `bike` must already have its riding parts and its model.
void DrawBikeEffects(engine::SceneObject& bike, const BikeEffects& effects);

/// Smoke of tyres that slide or spin, for bikes and cars.
engine::ParticleLook TyreSmoke();
/// Dust behind a wheel on sand.
engine::ParticleLook RoadDust();
/// Sparks of metal that slides along the road.
engine::ParticleLook ScrapingSparks();

}  // namespace templates
