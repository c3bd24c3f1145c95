// Everything the renderer needs to draw one picture, gathered anew each frame. It knows neither
// scene nor graphics.
#pragma once
#include <array>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/render/atmosphere.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"

namespace engine {

/// Edges of the picture: darker, softer, and with colours drawn apart.
struct Vignette {
  float intensity = 0.22f;
  float chromaticAberration = 0;  // for nitro: it makes stars red and green
};

/// Nine values from dark to light for each colour; the straight line changes nothing.
struct ColorCurves {
  using Curve = std::array<float, 9>;
  static constexpr Curve Straight{0, 0.125f, 0.25f, 0.375f, 0.5f, 0.625f, 0.75f, 0.875f, 1};
  float saturation = 1.02f;
  Curve red = Straight, green = Straight, blue = Straight;
  bool operator==(const ColorCurves&) const = default;
};

/// The road bends only beyond this distance from the eye, so that lanes read true as far as one
/// looks at full speed, and no farther than the second.
inline constexpr float BendFrom = 150, BendLength = 720;  // m

struct View {
  Pose eye;
  float fieldOfView = 66;                  // degrees from top to bottom
  float lens = 1;                          // so much larger than the sky things are drawn
  float nearest = 0.15f, farthest = 4000;  // m
  std::optional<Matrix4> projection;       // in place of the one from the angle
  bool isMirrored = false;                 // left and right are exchanged; texts stay readable

  float groundHeight = 0;  // of what mirrors, under the eye, m
  float groundRise = 0;    // of it for each metre ahead: on a slope
  float GroundAt(float z) const { return groundHeight + groundRise * (z - eye.position.z); }
  /// The road bends to the left by this x distance² (in drawing only): the lamps make a line that
  /// leads the eye. 0.0004 in a race.
  float roadBend = 0;
  /// The way ridden while the picture is taken: what makes speed visible. 0.55 m at full speed.
  Vector3 travel{0, 0, 0};

  float bloom = 1;
  Vignette vignette;
  ColorCurves curves;

  Matrix4 Projection(float widthToHeight) const;
};

/// What a camera sees, to leave out the rest.
class Frustum {
 public:
  Frustum(const View& view, float widthToHeight);
  /// Errs toward "yes".
  bool MaySee(const Bounds& bounds) const;

 private:
  std::array<Vector4, 5> _planes;
  Vector3 _eye;
  float _bend;
};

enum class Shade : uint8_t {
  None,
  Soft,      // a dark spot on the ground
  Cast,      // vehicles and bikes: the spot, and a long shadow in the evening sun
  CastOnly,  // what belongs to such a thing: wheels, riders
};

struct DrawnMesh {
  const Mesh* mesh = nullptr;
  const Mesh* simple = nullptr;  // for distance, shadow and mirror; none: the same
  const Material* material = nullptr;
  Matrix4 pose{1};
  std::span<const Matrix4> bones;  // of a figure: from the resting mesh to the world
  Bounds reach = Bounds::Empty();  // of a figure: its pose may lead far from the resting mesh
  Shade shade = Shade::None;
  bool isSharp = false;         // rides with the camera: speed does not blur it
  float share = 1;              // of it that is drawn
  const void* whole = nullptr;  // the bike or rider that it belongs to: they fade as one
};

/// A soft spot of light or smoke that faces the eye.
struct Speck {
  Vector3 place;
  Vector3 stretch{0, 0, 0};  // drawn out along this way, m
  float size = 0.1f;         // m, half of its width
  Color color;
  float glow = 1;               // 0: covers like smoke; above 0: adds light of this strength
  const void* whole = nullptr;  // the bike that it comes from, see DrawnMesh
};

/// A ribbon between two edges: trails, skid marks, beams. Two points a step.
struct RibbonPoint {
  Vector3 left, right;
  Color color;
};
struct Ribbon {
  std::vector<RibbonPoint> points;
  float glow = 1;
  const void* whole = nullptr;  // the bike that draws it, see DrawnMesh
};

/// A text in the world: letters of the atlas on one sheet.
struct WorldLetters {
  struct One {
    Vector2 low, high;      // m from the text's place, right and up
    Vector2 lowUv, highUv;  // in the atlas
    Color color;
    float edge = 0.5f;  // where in the field of distances it ends; below 0 it is a sprite
  };
  Vector3 place{0, 0, 0};
  Quaternion turn = NoRotation;
  bool facesEye = true;
  std::vector<One> letters;
};

/// A light that only mirrors on the wet road.
struct GroundLight {
  Vector3 place;
  Color color;
  float strength = 1;
  const void* whole = nullptr;  // the bike that it burns on, see DrawnMesh
};

struct Shot {
  View view;
  Atmosphere air;
  std::vector<DrawnMesh> meshes;
  std::vector<Speck> specks;
  std::vector<Ribbon> ribbons;
  std::vector<GroundLight> lights;
  std::vector<WorldLetters> texts;
  /// The rider, whom a warm light accompanies.
  std::optional<Vector3> hero;
  const void* heroWhole = nullptr;  // his bike, see DrawnMesh; none: the nearest one
  /// He has lost his bike: see ClearView.
  bool isHeroThrown = false;
  /// Only what is drawn, on nothing: for pictures in the interface.
  bool isCutOut = false;
  double time = 0;  // s, moves water and stars
};

}  // namespace engine
