// Tests the dents in cars that were hit from behind.
#include "traffic/sheet_metal.h"

#include <gtest/gtest.h>

#include <map>

#include "engine/render/model.h"

namespace {

using namespace engine;

constexpr float Step = 0.02f;  // distance between two points that are compared, m

struct Seen {
  float away = INFINITY;
  Vector3 color{0, 0, 0};
};
/// What can be seen of a car from behind, point by point. The key is the place of a point: how many
/// steps it is to the right, and how many steps up.
using View = std::map<std::pair<int, int>, Seen>;

View FromBehind(const Mesh& mesh) {
  constexpr float Overlap = 1e-4f;  // of neighbouring faces, so that no gap shows between them
  View view;
  for (size_t face = 0; face < mesh.indices.size(); face += 3) {
    const Vertex* corners[3];
    Bounds bounds = Bounds::Empty();
    for (int i = 0; i < 3; ++i) {
      corners[i] = &mesh.vertices[mesh.indices[face + i]];
      bounds.Add(corners[i]->position);
    }
    const Vector3 a = corners[0]->position, b = corners[1]->position - a,
                  c = corners[2]->position - a;
    const float area = b.x * c.y - b.y * c.x;
    if (std::abs(area) < 1e-9f) continue;
    for (int x = int(std::ceil(bounds.min.x / Step)); float(x) * Step < bounds.max.x; ++x)
      for (int y = int(std::ceil(bounds.min.y / Step)); float(y) * Step < bounds.max.y; ++y) {
        const float right = float(x) * Step - a.x, up = float(y) * Step - a.y;
        const float s = (right * c.y - up * c.x) / area, t = (b.x * up - b.y * right) / area;
        if (s < -Overlap || t < -Overlap || s + t > 1 + Overlap) continue;
        Seen& seen = view[{x, y}];
        const float away = a.z + s * b.z + t * c.z;
        if (away >= seen.away) continue;
        seen.away = away;
        for (int i = 0; i < 3; ++i)
          seen.color[i] = float(corners[0]->color[i]) * (1 - s - t) +
                          float(corners[1]->color[i]) * s + float(corners[2]->color[i]) * t;
      }
  }
  return view;
}

TEST(SheetMetal, bends_at_a_hit_together_with_all_that_is_mounted_on_it) {
  constexpr float Depth = 0.5f;  // depth of the dent, m
  constexpr float Rounding = 5;  // colours differ this much where a face was cut, of 255
  ModelLibrary models;
  for (const char* name : {"minotaurus", "peleus", "luna", "flora", "ichor", "chandra"})
    for (const float right : {-0.6f, 0.f, 0.4f}) {
      Mesh sheet = *models.Get(std::string("traffic/") + name)->parts.front().mesh;
      const View before = FromBehind(sheet);
      const Vector3 place{right, 0.9f, sheet.GetBounds().min.z - 0.1f};
      game::Blow(sheet.GetBounds(), place, {0, 0, Depth}).Bend(sheet);
      const View after = FromBehind(sheet);
      size_t others = 0;
      for (const auto& [at, seen] : before) {
        const auto now = after.find(at);
        others += now == after.end() || Length(now->second.color - seen.color) > Rounding;
      }
      EXPECT_LT(others, before.size() / 200) << name << " shows what was hidden, hit at " << right;
      const std::pair hit(int(place.x / Step), int(place.y / Step));
      EXPECT_NEAR(after.at(hit).away - before.at(hit).away, Depth, 0.2f) << name;
    }
}

}  // namespace
