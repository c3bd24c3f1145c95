// Rides many races and checks what the player sees of the vehicles near the camera:
//
//   build/tool_views [RACES [SECONDS [SEED [FIRST_LEVEL]]]]
//
// Counts the pictures with one of these faults. If there are any, the tool ends with an error.
//   inside: the camera is less than 0.2 m from something that is still drawn.
//   vanished: a solid vehicle that covers a fifth of the picture is gone in the next one.
//   pierced: the player rides inside a wreck.
#include <fmt/core.h>

#include <map>

#include "../tests/flow/whole_game.h"
#include "../tests/support/crash_watch.h"
#include "engine/render/clear_view.h"
#include "traffic/car_enemy_spawner.h"

namespace {

using engine::DrawnMesh;
using engine::Vector3;

struct Views {
  int pictures = 0, inside = 0, vanished = 0, pierced = 0;
  int Faults() const { return inside + vanished + pierced; }
};

/// Returns the share of the picture that a vehicle covers.
float Covered(const engine::Shot& shot, const void* vehicle) {
  constexpr int Columns = 9, Rows = 16;                // points of the picture to check
  constexpr float WidthToHeight = 9 / 16.f, Far = 50;  // m
  const Vector3 eye = shot.view.eye.position;
  const engine::Matrix4 toView = glm::inverse(shot.view.Projection(WidthToHeight));
  const engine::Frustum frustum(shot.view, WidthToHeight);
  std::array<bool, Columns * Rows> isCovered{};
  for (const DrawnMesh& thing : shot.meshes) {
    if (thing.whole != vehicle || !frustum.MaySee(thing.WorldBounds())) continue;
    const std::vector<Vector3> at = engine::VerticesInWorld(thing);
    const auto& indices = thing.mesh->indices;
    for (int point = 0; point < Columns * Rows; ++point) {
      const engine::Vector2 place{(point % Columns + 0.5f) / Columns * 2 - 1,
                                  (point / Columns + 0.5f) / Rows * 2 - 1};
      const engine::Vector4 ahead = toView * engine::Vector4(place, 0, 1);
      const Vector3 way = engine::Normalized(Vector3(ahead) / ahead.w);
      const Vector3 end = eye + shot.view.eye.rotation * way * Far;
      for (size_t i = 0; i + 2 < indices.size() && !isCovered[point]; i += 3)
        isCovered[point] =
            game::IsCut(eye, end, {at[indices[i]], at[indices[i + 1]], at[indices[i + 2]]});
    }
  }
  return static_cast<float>(std::ranges::count(isCovered, true)) / isCovered.size();
}

/// Watches one race. Vehicles that fade are no fault.
class Watch {
 public:
  explicit Watch(game::WholeGame& game) : _game(game) {}

  void Look(engine::Camera& camera, const std::string& where) {
    const engine::Shot shot = _game.Get<engine::Graphics>().Gather(camera);
    ++views.pictures;
    _clearView.Look(shot);
    const auto note = [&](int& count, const std::string& what) {
      if (count++ == 0) fmt::print("{}: {}\n", where, what);
    };
    constexpr float Near = 0.2f;  // m
    const auto near = engine::FindNearSurface(_game.game.world, shot.view.eye.position, Near);
    if (near.distance < Near)
      note(views.inside, fmt::format("a surface {:.2f} m from the camera", near.distance));

    const auto before = std::exchange(_shares, {});
    for (const DrawnMesh& thing : shot.meshes)
      if (thing.whole && engine::Distance(Vector3(thing.pose[3]), shot.view.eye.position) < 15)
        _shares[thing.whole] = _clearView.Share(thing.whole);
    constexpr float Large = 0.2f;  // share of the picture
    for (const auto& [vehicle, share] : before)
      if (const auto now = _shares.find(vehicle);
          !shot.isCut && share == 1 && now != _shares.end() && now->second == 0)
        if (const float covered = Covered(shot, vehicle); covered >= Large)
          note(views.vanished, fmt::format("a vehicle on {:.0f}% of the picture", 100 * covered));
    if (IsInWreck(shot)) note(views.pierced, "the player rides inside a wreck");
  }

  Views views;

 private:
  bool IsInWreck(const engine::Shot& shot) const {
    constexpr float Allowed = 0.05f, Near = 12;  // m
    constexpr float HalfWidth = 1.2f;  // m; an arm that strikes may reach farther, into the wreck
    const auto bike = _game.race.player;
    if (!bike || bike->Get<game::MotoDeath>()->IsDied()) return false;
    std::vector<Vector3> player;
    for (const auto& car : _game.race.traffic->Get<game::CarEnemySpawner>()->ActiveUnits()) {
      if (!car->IsKilled() || engine::Distance(car->CarPosition(), *shot.hero) > Near) continue;
      if (player.empty())
        for (const DrawnMesh& thing : shot.meshes)
          if (thing.whole == shot.heroWhole)
            for (const Vector3 place : engine::VerticesInWorld(thing))
              if (std::abs(place.x - shot.hero->x) < HalfWidth) player.push_back(place);
      for (const DrawnMesh& body : shot.meshes) {
        if (body.whole != car->look.Get() || body.shade != engine::Shade::Cast) continue;
        const engine::Bounds box = body.mesh->GetBounds();
        const engine::Bounds inner{box.min + Allowed, box.max - Allowed};
        const engine::Matrix4 toBody = glm::inverse(body.pose);
        if (std::ranges::any_of(player, [&](Vector3 place) {
              return inner.Contains(Vector3(toBody * engine::Vector4(place, 1)));
            }))
          return true;
      }
    }
    return false;
  }

  game::WholeGame& _game;
  engine::ClearView _clearView;
  std::map<const void*, float> _shares;  // of the vehicles near the camera, in the last picture
};

Views Ride(int level, int seed, float seconds) {
  engine::random::Seed(static_cast<uint64_t>(seed));
  game::WholeGame game({.level = level, .hasPilot = true});
  Watch watch(game);
  if (!game.RunUntilIn<game::LevelStates::RaceLoop>()) return watch.views;
  for (float time = 0; time < seconds; time += engine::Time::RealDelta()) {
    game.Frame();
    const auto camera = game.Get<engine::Graphics>().MainCamera();
    if (camera && game.race.player)
      watch.Look(*camera, fmt::format("level {}, seed {}, {:.2f} s", level, seed, time));
  }
  return watch.views;
}

}  // namespace

int main(int count, char** arguments) {
  const auto number = [&](int index, int otherwise) {
    return count > index ? std::atoi(arguments[index]) : otherwise;
  };
  constexpr int Levels = 60;
  const int races = number(1, 200), seed = number(3, 1), first = number(4, 0);
  Views all;
  for (int i = 0; i < races; ++i) {
    const Views views =
        Ride((first + i) % Levels, seed + i / Levels, static_cast<float>(number(2, 36)));
    all.pictures += views.pictures;
    all.inside += views.inside;
    all.vanished += views.vanished;
    all.pierced += views.pierced;
  }
  fmt::print("{} races, {} pictures: inside {}, vanished {}, pierced {}\n", races, all.pictures,
             all.inside, all.vanished, all.pierced);
  return all.Faults() > 0;
}
