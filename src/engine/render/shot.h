// Everything the renderer needs to draw one frame. These data are collected again for each frame.
// They use neither the scene nor OpenGL.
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

/// Effects at the edges of the image: darkening, and colours that are shifted apart.
struct Vignette {
  float intensity = 0.22f;
  float chromaticAberration = 0;  // how far the colours are shifted apart; 0 without nitro
};

/// Curves that change the brightness of red, green and blue. Each has nine output values, for
/// inputs from dark to light. With Straight, nothing changes.
struct ColorCurves {
  using Curve = std::array<float, 9>;
  static constexpr Curve Straight{0, 0.125f, 0.25f, 0.375f, 0.5f, 0.625f, 0.75f, 0.875f, 1};
  float saturation = 1.02f;
  Curve red = Straight, green = Straight, blue = Straight;
  bool operator==(const ColorCurves&) const = default;
};

/// The road is drawn straight up to this distance from the camera, in metres. So the player can see
/// the lanes at full speed.
inline constexpr float BendFrom = 150;
/// Beyond BendFrom, the road is drawn with a bend of this length, in metres.
inline constexpr float BendLength = 720;

struct View {
  Pose eye;
  float fieldOfView = 66;                  // degrees from top to bottom
  float lens = 1;                          // makes objects appear larger, but not the sky
  float nearest = 0.15f, farthest = 4000;  // only objects between these distances are drawn, m
  std::optional<Matrix4> projection;       // replaces the projection computed from `fieldOfView`
  bool isMirrored = false;                 // swaps left and right; texts stay readable

  float groundHeight = 0;  // m, height of the reflecting ground below the camera
  float groundRise = 0;    // slope: rise in metres for each metre ahead
  float GroundAt(float z) const { return groundHeight + groundRise * (z - eye.position.z); }
  /// How strongly the road seems to bend: up to 0.0004 in left bends, and down to -0.0004 in right
  /// bends. Only the picture bends. The real road is straight.
  float roadBend = 0;
  /// Movement of the camera that the speed blur shows, in metres. The length is 0.55 at full speed,
  /// which is 100 m/s.
  Vector3 travel{0, 0, 0};

  float bloom = 1;
  Vignette vignette;
  ColorCurves curves;

  Matrix4 Projection(float widthToHeight) const;
};

/// The space that a camera sees. Objects outside are not drawn.
class Frustum {
 public:
  Frustum(const View& view, float widthToHeight);
  /// True if the object may be visible. False only if it is certainly out of view.
  bool MaySee(const Bounds& bounds) const;

 private:
  std::array<Vector4, 5> _planes;
  Vector3 _eye;
  float _bend;
};

enum class Shade : uint8_t {
  None,
  Soft,      // a dark spot on the ground
  Cast,      // for vehicles and bikes: the dark spot, and a long shadow in the evening sun
  CastOnly,  // only the long shadow; for parts such as wheels and riders
};

struct DrawnMesh {
  const Mesh* mesh = nullptr;
  // Simpler mesh for distant objects, shadows and reflections. If null, `mesh` is always used.
  const Mesh* simple = nullptr;
  const Material* material = nullptr;
  Matrix4 pose{1};
  // For figures: a matrix for each bone. It moves points from the resting mesh to the world.
  std::span<const Matrix4> bones;
  // For figures: the space that the figure takes up. It may be far from the resting mesh.
  Bounds reach = Bounds::Empty();
  Shade shade = Shade::None;
  bool isSharp = false;  // true for bikes, which move with the camera and so are not blurred
  float share = 1;       // opacity, from 0 (invisible) to 1 (solid)
  // The vehicle or rider to which the object belongs, or null. All parts with the same value fade
  // together, see ClearView.
  const void* whole = nullptr;

  /// Returns the space that the object takes up in the world.
  Bounds WorldBounds() const { return reach.IsEmpty() ? mesh->GetBounds().Moved(pose) : reach; }
};

/// A soft spot of light or smoke that faces the camera.
struct Speck {
  Vector3 place;
  Vector3 stretch{0, 0, 0};  // m, stretches the spot in this direction
  float size = 0.1f;         // half the width of the spot, m
  Color color;
  float glow = 1;               // 0: covers like smoke; above 0: adds light of this strength
  const void* whole = nullptr;  // the spot's bike; if that bike fades, the spot fades, too
  float softness = 1;           // 1: round, fades out to its edges; near 0: a hard rectangle
  /// Half the width of a flat splinter, m. `stretch` is then half its length. Not set for spots,
  /// which always face the camera.
  Vector3 across{0, 0, 0};
  bool isOnRoad = false;  // true for light that shines on the road below `place`
};

/// The left and right edge of a ribbon at one place.
struct RibbonPoint {
  Vector3 left, right;
  Color color;
};
/// A flat ribbon, such as a trail, a skid mark or a beam of light.
struct Ribbon {
  std::vector<RibbonPoint> points;
  float glow = 1;
  const void* whole = nullptr;  // the ribbon's bike; if that bike fades, the ribbon fades, too
};

/// A text in the 3D world, as a list of letters.
struct WorldLetters {
  struct One {
    Vector2 low, high;  // corners of the letter, in metres right and up from the text's position
    Vector2 lowUv, highUv;  // position in the letter atlas
    Color color;
    float edge = 0.5f;  // distance-field value at the letter's edge; below 0 for a sprite
  };
  Vector3 place{0, 0, 0};
  Quaternion turn = NoRotation;
  bool facesEye = true;
  std::vector<One> letters;
};

/// A light that is only visible as a reflection on the wet road.
struct GroundLight {
  Vector3 place;
  Color color;
  float strength = 1;
  const void* whole = nullptr;  // the light fades together with this bike
};

struct Shot {
  View view;
  Atmosphere air;
  std::vector<DrawnMesh> meshes;
  std::vector<Speck> specks;
  std::vector<Ribbon> ribbons;
  std::vector<GroundLight> lights;
  std::vector<WorldLetters> texts;
  /// Position of the player's rider. A warm light follows this position.
  std::optional<Vector3> hero;
  /// Position of sparks, if there are any. Their light then replaces the warm light.
  std::optional<Vector3> sparks;
  // Identify the player, and the bike that has thrown the player off, if there is one:
  // DrawnMesh::whole has these values in all their parts.
  const void* heroWhole = nullptr;
  const void* emptyBike = nullptr;
  /// True to draw the objects on a transparent background, for images in the user interface.
  bool isCutOut = false;
  bool isCut = false;   // true if the camera has jumped since the last picture
  double time = 0;      // s; moves water and stars
  double realTime = 0;  // s; goes on at the same speed in slow motion
};

}  // namespace engine
