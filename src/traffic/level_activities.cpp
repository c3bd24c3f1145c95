/*
 * Keeps the events of a level that are still to come and starts them as the player gets near.
 * Begin fills the list and OnUpdate empties it, so nothing happens before Begin. Places in the
 * list count from the level's start, so a new lap changes only _levelStart.
 */
#include "traffic/level_activities.h"

#include "content/game_factory.h"
#include "data/static_data_service.h"
#include "data/template_static_data.h"
#include "race/race.h"

namespace game {

void LevelActivityStarter::Constructor(GameFactory& factory, Race& race,
                                       StaticDataService& staticData) {
  _factory = &factory;
  _race = &race;
  _staticData = &staticData;
}

void LevelActivityStarter::Begin(const ScriptableAccident& level) {
  _waiting.clear();
  // Leaves out stones and trains. The road adds them before the race, together with their signs.
  for (const LevelActivity& activity : level.LevelActivities)
    if (activity.Type != LevelActivityTypeId::Rock && activity.Type != LevelActivityTypeId::Train)
      _waiting.push_back(activity);
  _levelStart = static_cast<float>(level.StartDistance);
}

void LevelActivityStarter::OnUpdate() {
  if (_waiting.empty() || !_race->player) return;
  const float player = _race->player->transform.Position().z;
  std::erase_if(_waiting, [&](const LevelActivity& activity) {
    // With the level's start at 100, an event at 250 and the player at 300, 50 m are left.
    const float distance = _levelStart + activity.Position.z - player;
    if (distance > static_cast<float>(activity.ActivationDistance)) return false;
    // An event already level with or behind the player leaves the list without a start.
    if (distance > 0) Start(activity).Forget();
    return true;
  });
}

// Takes a copy, because the list drops its element while this task may still wait for the spawner.
engine::Task<> LevelActivityStarter::Start(LevelActivity activity) {
  const engine::Vector3 place = activity.Position + engine::Forward * _levelStart;
  const auto spawner = co_await _factory->Create(_staticData->ForActivity(activity.Type).Spawner,
                                                 object, engine::Pose{place});
  spawner->Get<ActivitySpawner>()->Spawn();
}

}  // namespace game
