#include "crash/safe_return.h"

#include "bike/moto_death.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "effects/nitro_visuals.h"
#include "engine/render/mesh_renderer.h"
#include "race/race.h"
#include "road/lanes.h"

namespace game {

using engine::Vector3;

void SafeReturn::Constructor(Race& race, LevelDescriptionService& levels,
                             engine::Physics& physics) {
  _race = &race;
  _levels = &levels;
  _physics = &physics;
}

Vector3 SafeReturn::Beside(Vector3 place) const {
  constexpr float Height =
      3;  // m that the next lane may lie higher or lower: he may have died on a ramp
  const auto& level = _levels->ForLevel(_race->level);
  place.x = NearestOwnLane(level.TrafficType, level.LineCount, place.x);
  const auto ground = _physics->Raycast(place + engine::Up * Height, -engine::Up, 2 * Height,
                                        engine::LayerBit(Layer::Level));
  return ground ? ground->point : place;
}

void SafeReturn::Begin() {
  death->Spare(Duration);
  _flicker = Flicker();
}

engine::Routine SafeReturn::Flicker() {
  constexpr float Seen = 0.14f, Unseen = 0.08f;  // s
  for (float time = 0; time + Seen + Unseen < Duration; time += Seen + Unseen) {
    co_await engine::Seconds(Seen);
    Hide();
    co_await engine::Seconds(Unseen);
    Show();
  }
}

/// The bike and whoever sits on it, or flames would hang in the air; trails and names stay.
void SafeReturn::Hide() {
  const auto hide = [this](const auto& renderers) {
    for (const auto& renderer : renderers)
      if (renderer->IsEnabled()) {
        renderer->SetEnabled(false);
        _hidden.push_back(renderer);
      }
  };
  hide(object.GetAllInChildren<engine::MeshRenderer>());
  hide(object.GetAllInChildren<engine::SkinnedRenderer>());
  hide(object.GetAllInChildren<ExhaustFlame>());
}

void SafeReturn::Show() {
  for (const auto& renderer : _hidden)
    if (renderer) renderer->SetEnabled(true);
  _hidden.clear();
}

}  // namespace game
