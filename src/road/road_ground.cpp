#include "road/road_ground.h"

#include <algorithm>
#include <array>
#include <optional>

#include "engine/render/mesh_builder.h"
#include "road/lanes.h"

namespace game {

using namespace engine;

namespace {

constexpr float GroundPieceLength = 20;         // length of a piece of ground, m
constexpr float LineHeight = .012f;             // m from the asphalt up to the painted lines
constexpr float PierLeft = -13, PierRight = 5;  // x of the edges of a pier, m
constexpr float Horizon = 6000;                 // m that the sea reaches in all directions

struct Tones {
  std::array<uint32_t, 3> colors;
};
Tones TonesOf(Ground ground) {
  switch (ground) {
    case Ground::Grass:
      return {{0x2C4048, 0x30454A, 0x283A44}};
    case Ground::Sand:
      return {{0xA0694A, 0x98624A, 0xA87050}};
    case Ground::Pavement:
    case Ground::Streets:
      return {{0x3E4358, 0x3A3F54, 0x42475C}};
    case Ground::Rock:
      return {{0x4A4660, 0x45415A, 0x504B66}};
    default:
      return {{0x3E4358, 0x3E4358, 0x3E4358}};
  }
}

class Builder {
 public:
  Builder(const RoadLayout& road, float middleLine) : _road(road), _middleLine(middleLine) {
    for (MeshBuilder* b : {&_asphalt, &_land}) b->surface = Surface::Ground;
  }

  void Add(float from, float to) {
    const RoadTheme& theme = _road.Theme((from + to) / 2);
    AddSurface(from, to);
    AddLines(from, to);
    if (!_road.Plan().Drifts.empty()) AddDrifts(from, to);
    AddSide(theme.Left, LanesLeft - Shoulder, -1, from, to);
    AddSide(theme.Right, LanesRight + Shoulder, 1, from, to);
  }

  GroundMeshes Take() { return {_asphalt.Build(), _land.Build()}; }

  std::optional<RoadSide> missing;  // the half of the road where planks are missing, if any

 private:
  bool IsMissing(float x) const {
    return missing && (*missing == RoadSide::Left ? x < -LaneWidth : x > -LaneWidth);
  }
  Vector3 At(float x, float above, float z) const { return {x, _road.Height(z) + above, z}; }

  /// Adds a flat strip of ground between x `left` and x `right`.
  void Flat(MeshBuilder& b, float left, float right, float above, float from, float to) {
    b.Quad(At(left, above, from), At(left, above, to), At(right, above, to),
           At(right, above, from));
  }

  void AddSurface(float from, float to) {
    if (_road.Surface() == RoadSurface::Planks) {
      constexpr uint32_t Wood[] = {0x5E4A44, 0x544240, 0x644F47, 0x574440, 0x5A4742};
      constexpr float PlankLength = 2;  // length of a plank, m along the road
      for (float z = from; z < to; z += PlankLength) {
        _asphalt.color = Color::Hex(Wood[unsigned(int(z / PlankLength * 7)) % std::size(Wood)]);
        Flat(_asphalt, IsMissing(PierLeft) ? -LaneWidth : PierLeft,
             IsMissing(PierRight) ? -LaneWidth : PierRight, 0, z, std::min(z + PlankLength, to));
      }
      return;
    }
    constexpr int Strips = 4;
    constexpr float left = LanesLeft - Shoulder, width = (LanesRight + Shoulder - left) / Strips;
    const Color start = AsphaltAt(from), end = AsphaltAt(to);
    for (int i = 0; i < Strips; ++i) {
      const float x = left + float(i) * width;
      _asphalt.Quad({At(x, 0, from), At(x, 0, to), At(x + width, 0, to), At(x + width, 0, from)},
                    {start, end, end, start});
    }
  }

  /// Returns the colour of the asphalt. In tunnels it is warmer, because the walls reflect the
  /// lamps. It changes softly at both ends of a tunnel.
  Color AsphaltAt(float z) const {
    constexpr float TunnelDaylight = 0.5f;  // share of the daylight that reaches the road there
    int covered = 0;
    for (const float off : {-1.5f, -.5f, .5f, 1.5f})
      covered += _road.IsCovered(z + off * GroundPieceLength);
    return Lerp(Color::Hex(0x3A3348), Color::Hex(0x584246).WithAlpha(TunnelDaylight),
                float(covered) / 4);
  }

  void AddLines(float from, float to) {
    // Lines are visible through thin sand.
    const float height = _road.Plan().Drifts.empty() ? LineHeight : 2 * LineHeight;
    const auto line = [&](float x, float half, float start, float end) {
      if (!IsMissing(x)) Flat(_asphalt, x - half, x + half, height, start, end);
    };
    _asphalt.color = Color::Hex(0xD8D4C8);
    for (const float x : {LanesLeft - .4f, LanesRight + .4f}) line(x, .08f, from, to);
    // The white dashes are 4 m long, with gaps of 8 m.
    for (float z = std::ceil(from / 12) * 12; z < to; z += 12)
      for (const float x : {0.f, -LaneWidth, -2 * LaneWidth})
        if (x != _middleLine) line(x, .08f, z, z + 4);
    _asphalt.color = Color::Hex(0xE8A94E);
    for (const float aside : {-.15f, .15f}) line(_middleLine + aside, .06f, from, to);
    AddReflectors(from, to);
  }

  /// Adds a reflector after each white dash. The reflectors lean toward the player, so that they
  /// are only visible from far away. Near the camera, speed would blur each into a pale patch.
  void AddReflectors(float from, float to) {
    constexpr float HalfWidth = .035f, Height = .03f;  // size of a reflector, m
    constexpr float Lean = .12f;                       // m that the top is nearer to the player
    constexpr float DashToReflector = 4.4f;            // from the start of a white dash, m
    _land.color = Color::Hex(0xFFB04A);
    _land.surface = Surface::Glowing;
    for (float z = std::ceil((from - DashToReflector) / 12) * 12 + DashToReflector; z < to; z += 12)
      for (const float x : {0.f, LanesRight + .4f})
        if (!IsMissing(x))
          _land.Quad(At(x - HalfWidth, 0, z), At(x - HalfWidth, Height, z - Lean),
                     At(x + HalfWidth, Height, z - Lean), At(x + HalfWidth, 0, z));
    _land.surface = Surface::Ground;
  }

  /// Adds a patch of ground. Its corners begin near the road and run forward, then outward.
  static void AddPatch(MeshBuilder& b, float outward, std::array<Vector3, 4> corners,
                       std::array<Color, 4> colors) {
    if (outward < 0) {  // otherwise a patch on the left side would face down
      std::ranges::reverse(corners);
      std::ranges::reverse(colors);
    }
    b.Quad(corners, colors);
  }

  /// Adds sand over the edge of the asphalt. The sand thins out toward the middle of the road.
  void AddDrifts(float from, float to) {
    constexpr float ThinWidth = 1.8f;             // width of the thin sand at the edge, m
    constexpr float SandHeight = 3 * LineHeight;  // m above the asphalt; covers the lines
    constexpr float Step = RoadLayout::DriftStep;
    // Returns the colour of the land beside the road, so that the sand has no visible border there.
    const auto sandAt = [&](float z) {
      const float start = std::floor(z / GroundPieceLength) * GroundPieceLength;
      return Lerp(ToneAt(Ground::Sand, 0, start),
                  ToneAt(Ground::Sand, 0, start + GroundPieceLength),
                  (z - start) / GroundPieceLength);
    };
    // Returns the edge of the sand. The wind has smoothed it.
    const auto edgeAt = [&](auto side, float z) {
      return (_road.PavedAt(z - Step).*side + 2 * _road.PavedAt(z).*side +
              _road.PavedAt(z + Step).*side) /
             4;
    };
    const auto add = [&](auto side, float outside, float outward, float start, float end) {
      const float edge0 = edgeAt(side, start), edge1 = edgeAt(side, end);
      const float width0 = (outside - edge0) * outward, width1 = (outside - edge1) * outward;
      if (width0 <= 0 && width1 <= 0) return;
      const auto point = [&](float distance, float above, bool isEnd) {
        const float width = isEnd ? width1 : width0;
        return At((isEnd ? edge1 : edge0) + outward * std::min(distance, width), above,
                  isEnd ? end : start);
      };
      // Adds a strip that begins `near` metres outside the edge of the sand and ends at `far`.
      const auto strip = [&](MeshBuilder& b, float near, float far, float above, float open) {
        AddPatch(b, outward,
                 {point(near, above, false), point(near, above, true), point(far, SandHeight, true),
                  point(far, SandHeight, false)},
                 {sandAt(start).WithAlpha(open), sandAt(end).WithAlpha(open), sandAt(end),
                  sandAt(start)});
      };
      _asphalt.surface = Surface::Matt;  // tells the shader that this is thin sand
      strip(_asphalt, -ThinWidth / 2, ThinWidth / 2, LineHeight, 0);
      _asphalt.surface = Surface::Ground;
      strip(_land, ThinWidth / 2, LaneWidth * 2, SandHeight, 1);
    };
    for (float z = from; z < to; z += Step) {
      const float end = std::min(z + Step, to);
      add(&RoadLayout::Paved::left, LanesLeft - Shoulder, -1, z, end);
      add(&RoadLayout::Paved::right, LanesRight + Shoulder, 1, z, end);
    }
  }

  /// Returns the colour of the land at the edge number `edge` of RoadLayout::Strips. The colour
  /// changes softly from one point to the next.
  static Color ToneAt(Ground ground, int edge, float z) {
    // Uses `abs`, because the road begins at a negative distance.
    const int number = std::abs(int(std::lround(z / GroundPieceLength)));
    return Color::Hex(TonesOf(ground).colors[size_t((number * 2 + edge * 5 + number * edge) % 3)]);
  }

  /// Adds the land beside the road. `outward`: -1 on the left side of the road, 1 on the right.
  void AddSide(Ground ground, float edge, float outward, float from, float to) {
    if (ground == Ground::None || ground == Ground::OpenSea) return;
    // Adds a strip of land from x = `near` to x = `far`, which is farther from the road.
    const auto strip = [&](float near, float far, const std::array<Color, 4>& colors) {
      const auto point = [&](float x, float z) { return Vector3{x, _road.GroundHeight(x, z), z}; };
      AddPatch(_land, outward,
               {point(near, from), point(near, to), point(far, to), point(far, from)}, colors);
    };
    if (ground == Ground::Sea || ground == Ground::Streets) {
      // Adds a pavement beside the road, and a wall down to the sea or the streets.
      constexpr Color Wall = Color::Hex(0x3E4358);
      const Color Pavement = Color::Hex(ground == Ground::Sea ? 0x94787A : 0x3A3C48);
      const float kerb = edge + outward * QuayWidth;
      strip(edge, kerb - outward * .001f, {Pavement, Pavement, Pavement, Pavement});
      const float foot = (ground == Ground::Sea ? SeaLevel : 0) - 1;
      AddPatch(_land, outward,
               {At(kerb, 0, from), At(kerb, 0, to), {kerb, foot, to}, {kerb, foot, from}},
               {Wall, Wall, Wall, Wall});
      edge = kerb + outward * .001f;
      if (ground == Ground::Sea) return;
    }
    constexpr auto& Edges = RoadLayout::Strips;
    for (int i = 0; i + 1 < int(std::size(Edges)); ++i)
      strip(edge + outward * Edges[i], edge + outward * Edges[i + 1],
            {ToneAt(ground, i, from), ToneAt(ground, i, to), ToneAt(ground, i + 1, to),
             ToneAt(ground, i + 1, from)});
  }

  const RoadLayout& _road;
  float _middleLine;
  MeshBuilder _asphalt, _land;
};

}  // namespace

GroundMeshes BuildGround(const RoadLayout& road, float middleLine,
                         const std::vector<RoadLayout::Hole>& holes, float from, float to) {
  Builder builder(road, middleLine);
  for (float z = from, next; z < to; z = next) {
    next = std::min(z + GroundPieceLength, to);
    builder.missing.reset();
    for (const RoadLayout::Hole& hole : holes) {  // split the ground where a hole begins or ends
      if (z >= hole.from && z < hole.to) builder.missing = hole.side;
      for (const float edge : {hole.from, hole.to})
        if (z < edge && edge < next) next = edge;
    }
    builder.Add(z, next);
  }
  return builder.Take();
}

std::shared_ptr<Mesh> BuildSea(const RoadLayout& road) {
  if (!road.ComesToTheSea()) return nullptr;
  MeshBuilder water;
  water.surface = Surface::Ground;
  water.color = Color::Hex(0x15304A);
  const float end = road.Length() + Horizon;
  water.Quad({-Horizon, SeaLevel, -Horizon}, {-Horizon, SeaLevel, end}, {Horizon, SeaLevel, end},
             {Horizon, SeaLevel, -Horizon});
  return water.Build();
}

}  // namespace game
