/*
 * Gives cones and other loose objects the same two components, so that the player's first hit on
 * each is reported to the missions and also recorded as damage. The cones are created one by one
 * along the level. Objects already in the world are fitted out when the race sends Started.
 */
#include "classic/missions/road_cones.h"

#include "classic/missions/conditions_progress.h"
#include "classic/run/collision_events.h"
#include "content/game_factory.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "race/race.h"
#include "road/loose_things.h"
#include "road/road_barrier.h"
#include "road/road_layout.h"
#include "road/road_things.h"

namespace classic {

void CrashPropsObjectEventObserver::OnTriggerEnter(engine::Collider& other) {
  if (_isCrash || !other.Body() || engine::Ref(other.Body()->object) != _race->player) return;
  _isCrash = true;
  // The damage is mass times speed: 200 at a speed of 10 gives 2000. Without an account, the hit
  // still counts for the missions.
  if (const auto account = Get<CollisionEvents>())
    account->Damage(other.Body()->mass * engine::Length(other.Body()->velocity));
  _conditions->MissionProcessEvent({MissionEventKind::CrashPropsObject});
}

void RoadCones::Constructor(game::Race& race, game::LevelDescriptionService& levels,
                            game::GameFactory& factory) {
  _race = &race;
  _levels = &levels;
  _factory = &factory;
  race.Started.Add(this, [this](bool) { CountTheOthers(); });
}

void RoadCones::CountTheOthers() {
  const auto count = [](engine::SceneObject& thing) {
    // Skips objects that are already fitted out, such as finished cones. A second observer would
    // report the same hit twice.
    if (thing.Get<CollisionEvents>()) return;
    thing.Add<CrashPropsObjectEventObserver>();
    thing.Add<CollisionEvents>().Begin(ValueType::ManmadeCheap);
  };
  for (const auto& thing : world.FindAll<game::NewCollisionObstacle>()) count(thing->object);
  for (const auto& arm : world.FindAll<game::RoadBarrierLine>()) count(arm->object);
}

engine::Task<> RoadCones::Put() {
  const auto things = world.Find<game::RoadThings>();
  if (!things) co_return;
  const auto road = things->road;
  const auto& level = _levels->ForLevel(_race->level);
  const float start = float(level.StartDistance), finish = level.FinishDistance();
  // A row is placed only if it fits before the finish. With the default distances, a start at 0
  // and a finish at 1300, rows begin at 500 and 1200; with a finish at 1250 the second is left
  // out, since 1254 is too far.
  for (float row = start + first; row + step * float(inRow) < finish; row += every)
    for (int i = 0; i < inRow; ++i) {
      const float z = row + step * float(i);
      const auto cone = co_await _factory->Create("Loose/cone", engine::Ref(object),
                                                  engine::Pose{{x, road->LandHeight(x, z), z}});
      cone->Add<CrashPropsObjectEventObserver>();
      cone->Add<CollisionEvents>().Begin(ValueType::Trash);
    }
}

}  // namespace classic
