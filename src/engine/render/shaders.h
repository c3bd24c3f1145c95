// The texts of the renderer's shaders. Each is Frame (what all of a picture share) and Light (how
// faces are lit) with its own part behind.
#pragma once
#include <string>

#include "engine/math.h"

namespace engine::shaders {

/// Values that are equal for a whole picture, as the shaders read them. Places count from the eye,
/// so that they stay exact far down the road; colours are amounts of light.
struct Frame {
  Matrix4 projection;  // from the eye's place, not turned, to the screen
  Matrix4 shadow;      // to the shadow map, 0 to 1
  Vector4 eye;         // x and z wrapped at GroundPeriod; height above the ground; seconds
  Vector4 screen;      // 1 / width, 1 / height of what is drawn into; how far grit is drawn out
  Vector4 bend;        // strength, from, at most (m)
  Vector4 sun;         // toward the drawn disc; how much shadows darken
  Vector4 light;       // toward where its light comes from; its path on wet ground
  Vector4 lightColor;
  Vector4 ambient[5];  // up, ahead, sideways, back, down
  Vector4 rimWarm, rimCold;
  Vector4 hero;  // place of the light that rides along
  Vector4 heroColor;
  Vector4 lamps[2];  // x, height, one of them along the road, spacing
  Vector4 lampColor;
  Vector4 fog;     // colour, start
  Vector4 fogSun;  // colour, 1 / length
  Vector4 air;     // most fog, exposure, wetness, speed 0 to 1
};
/// Patterns on the ground repeat after this many metres.
inline constexpr float GroundPeriod = 480;
/// Of one figure. Three vectors each must fit into what ES 3.0 promises.
inline constexpr int MostBones = 64;

extern const std::string Frame_, Light;
extern const std::string ObjectVertex, ObjectFragment;
extern const std::string RoadFragment, WaterFragment;
extern const std::string DepthFragment, CastersFragment;
extern const std::string SkyBake, SkyVertex, SkyFragment, StarVertex, StarFragment;
extern const std::string CardVertex, CardFragment;
extern const std::string LetterVertex, LetterFragment;
extern const std::string SmearFragment, SpeedFragment;
extern const std::string BrightFragment, ShrinkFragment, GrowFragment, FinishFragment;
extern const std::string RaysFragment;
extern const std::string CopyFragment, SmoothFragment, Graded;

}  // namespace engine::shaders
