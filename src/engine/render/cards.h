// Draws effects that need no model: glowing lights, their reflections on the wet road, shadows
// under vehicles, sparks and trails. Each effect is a "card": a flat rectangle with soft edges.
// Each layer of cards is drawn by one call.
#pragma once
#include <vector>

#include "engine/render/clear_view.h"
#include "engine/render/gl.h"
#include "engine/render/shot.h"

namespace engine {

class Cards {
 public:
  Cards();

  /// Creates the cards of a frame. If there is a shadow map, leaves out the long shadows that the
  /// map already shows.
  void Gather(const Shot& shot, const ClearView& clearView, bool hasShadowMap);

  enum class Layer : uint8_t { GroundShade, GroundLight, Covering, Added };
  /// Draws all effects of this layer. Returns the number of triangles.
  int Draw(Layer layer);

 private:
  struct Corner {
    Vector3 place;
    Vector2 at;
    uint8_t color[4];
    float glow;
  };
  struct Quad {
    std::array<Corner, 4> corners;
    float distance;
  };
  /// Starts a frame. The positions of cards are relative to the camera of this view.
  void Begin(const View& view);
  /// Adds the glow and the reflection of a lamp. `clear` is how visible the object is, from 0
  /// (hidden) to 1 (solid).
  void AddLamp(const DrawnMesh& thing, const Lamp& lamp, const Atmosphere& air, float distance,
               float clear);
  /// A lamp as the camera sees it.
  struct SeenLamp {
    Vector3 at, color;
    float strength;
    float toEye;     // 1 if it shines straight at the camera, near 0 if it shines past it
    float distance;  // m
  };
  /// Adds the glow around a lamp.
  void AddGlow(const DrawnMesh& thing, const Lamp& lamp, const SeenLamp& seen,
               const Atmosphere& air);
  /// Adds a dark spot under an object. Where the shadow map does not reach, also adds a long shadow
  /// away from the sun.
  void AddShade(const DrawnMesh& thing, Vector3 towardSun, float strength, float longShare);
  /// Adds the reflection of a light on the wet road.
  void AddMirroredLight(Vector3 place, Vector3 color, float strength, float wetness,
                        bool isCars = false);
  /// Adds the glow around a light. Street lamps also get a cone of light below them.
  void AddHalo(Vector3 place, Vector3 color, float strength, float size, float coneHeight = 0);
  /// Adds a dark spot where a bike's wheel touches the road.
  void AddContact(const DrawnMesh& wheel, float clear);
  void AddSpeck(const Speck& speck, float clear);
  void AddRibbon(const Ribbon& ribbon, float clear);

  /// Returns the height of the ground `z` metres ahead of the camera.
  float GroundAhead(float z) const { return _ground + _rise * z; }
  /// Returns how many metres an object at this distance moves to the left on the screen, because
  /// the road bends.
  float BentAside(float z) const {
    const float bent = Clamp(z - BendFrom, 0, BendLength);
    return _roadBend * bent * bent;
  }
  /// Returns a horizontal direction tilted like the slope of the road.
  Vector3 OnGround(Vector3 way) const { return {way.x, _rise * way.z, way.z}; }
  void Add(Layer layer, Vector3 middle, Vector3 across, Vector3 along, Color color, float glow,
           float firstAlong = -1, float softness = 1);

  std::array<std::vector<Quad>, 4> _quads;  // the cards, with one list for each layer
  std::vector<Corner> _corners;
  gl::Program _covering, _added;
  gl::VertexArray _array;
  gl::Buffer _vertices, _indices;
  size_t _indexedQuads = 0;
  Vector3 _eye, _right, _up;
  float _ground = 0, _rise = 0, _roadBend = 0;
};

}  // namespace engine
