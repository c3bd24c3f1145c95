// Draws effects that need no model: glowing lights, their reflections on the wet road, shadows
// under vehicles, sparks and trails. They are flat, soft-edged cards, drawn in one call for each
// layer.
#pragma once
#include "engine/render/clear_view.h"
#include "engine/render/gl.h"
#include "engine/render/shot.h"

namespace engine {

class Cards {
 public:
  Cards();

  /// Collects the cards of a frame. With a shadow map, cards only draw the long shadows beyond its
  /// reach.
  void Gather(const Shot& shot, const ClearView& clearView, bool hasShadowMap);

  enum class Layer : uint8_t { GroundShade, GroundLight, Covering, Added };
  /// Returns the number of triangles.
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
  /// Starts a frame. From here on, positions are relative to the camera.
  void Begin(const View& view);
  /// `clear` is how much of the object is drawn, 0 to 1.
  void AddLamp(const DrawnMesh& thing, const Lamp& lamp, const Atmosphere& air, float distance,
               float clear);
  /// Adds a dark spot under an object, and a long shadow away from the sun where the shadow map
  /// does not reach.
  void AddShade(const DrawnMesh& thing, Vector3 towardSun, float strength, float longShare);
  /// Adds the reflection of a light on the wet road.
  void AddMirroredLight(Vector3 place, Vector3 color, float strength, float wetness,
                        bool isCars = false);
  /// Adds the glow around a light. Street lamps also get a cone of light below.
  void AddHalo(Vector3 place, Vector3 color, float strength, float size, float coneHeight = 0);
  /// Adds a dark spot where a bike's wheel touches the road.
  void AddContact(const DrawnMesh& wheel, float clear);
  void AddSpeck(const Speck& speck, float clear);
  void AddRibbon(const Ribbon& ribbon, float clear);

  /// Height of the ground `z` metres ahead of the camera.
  float GroundAhead(float z) const { return _ground + _rise * z; }
  /// How many metres further left objects at this distance are drawn, because the road bends.
  float BentAside(float z) const {
    const float bent = Clamp(z - BendFrom, 0, BendLength);
    return _roadBend * bent * bent;
  }
  /// Tilts a level direction to follow the slope of the road.
  Vector3 OnGround(Vector3 way) const { return {way.x, _rise * way.z, way.z}; }
  void Add(Layer layer, Vector3 middle, Vector3 across, Vector3 along, Color color, float glow,
           float firstAlong = -1);

  std::array<std::vector<Quad>, 4> _quads;  // one list for each layer
  std::vector<Corner> _corners;
  gl::Program _covering, _added;
  gl::VertexArray _array;
  gl::Buffer _vertices, _indices;
  size_t _indexedQuads = 0;
  Vector3 _eye, _right, _up;
  float _ground = 0, _rise = 0, _roadBend = 0;
};

}  // namespace engine
