// Soft spots and ribbons without a model: what lamps throw into the air and onto the wet road, dark
// under a car, sparks, trails. Gathered for a picture, then drawn in one call for each layer.
#pragma once
#include "engine/render/clear_view.h"
#include "engine/render/gl.h"
#include "engine/render/shot.h"

namespace engine {

class Cards {
 public:
  Cards();

  /// `hasShadowMap`: near the eye, only what lies beyond its reach has a long shadow here.
  void Gather(const Shot& shot, const ClearView& clearView, bool hasShadowMap);

  enum class Layer : uint8_t { GroundShade, GroundLight, Covering, Added };
  /// Returns the triangles.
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
  /// Places count from the eye from here on.
  void Begin(const View& view);
  /// `clear`: how much of the thing is drawn.
  void AddLamp(const DrawnMesh& thing, const Lamp& lamp, const Atmosphere& air, float distance,
               float clear);
  /// A dark spot under a thing, and a long one away from the sun where no shadow map reaches.
  void AddShade(const DrawnMesh& thing, Vector3 towardSun, float strength, float longShare);
  /// What the wet road shows of a light.
  void AddMirroredLight(Vector3 place, Vector3 color, float strength, float wetness,
                        bool isCars = false);
  /// The air around a light. Below a street lamp it shines in a cone.
  void AddHalo(Vector3 place, Vector3 color, float strength, float size, float coneHeight = 0);
  /// Where a wheel of a bike touches the road.
  void AddContact(const DrawnMesh& wheel, float clear);
  void AddSpeck(const Speck& speck, float clear);
  void AddRibbon(const Ribbon& ribbon, float clear);

  /// Height of the ground, `z` ahead of the eye.
  float GroundAhead(float z) const { return _ground + _rise * z; }
  /// m by which things so far ahead are drawn farther left.
  float BentAside(float z) const {
    const float bent = Clamp(z - BendFrom, 0, BendLength);
    return _roadBend * bent * bent;
  }
  /// A level way laid onto the slope.
  Vector3 OnGround(Vector3 way) const { return {way.x, _rise * way.z, way.z}; }
  void Add(Layer layer, Vector3 middle, Vector3 across, Vector3 along, Color color, float glow,
           float firstAlong = -1);

  std::array<std::vector<Quad>, 4> _quads;  // by layer
  std::vector<Corner> _corners;
  gl::Program _covering, _added;
  gl::VertexArray _array;
  gl::Buffer _vertices, _indices;
  size_t _indexedQuads = 0;
  Vector3 _eye, _right, _up;
  float _ground = 0, _rise = 0, _roadBend = 0;
};

}  // namespace engine
