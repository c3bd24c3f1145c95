#include "classic/pickups/road_gems.h"

#include <algorithm>

#include "classic/levels/gem_rows.h"
#include "classic/levels/played_level.h"
#include "classic/missions/conditions_progress.h"
#include "classic/pickups/coin_counter.h"
#include "classic/pickups/crystals.h"
#include "content/game_factory.h"
#include "race/race.h"
#include "road/level_road_service.h"
#include "road/pickable_item_spawners.h"

namespace classic {

void RoadGems::Constructor(engine::World& world, game::Race& race, PlayedLevel& played,
                           game::GameFactory& factory, game::LevelRoadService& road,
                           CoinCounter& counter, ConditionsProgress& missions) {
  _world = &world;
  _race = &race;
  _played = &played;
  _factory = &factory;
  _road = &road;
  _counter = &counter;
  _missions = &missions;
}

void RoadGems::Begin() {
  constexpr float LongestEndlessRide = 1'000'000;  // m
  const float start = _race->player->transform.Position().z;
  const auto& level = _played->CurrentJob;
  const float length = _played->IsEndless() ? LongestEndlessRide : level.LevelLength;
  if (const auto items = _world->Find<game::PickableItemSpawners>())
    items->Spawn(start, start + length, _race->kind.hasNitro).Forget();
  if (level.gems > 0) LayRows(start).Forget();
  _counter->CountChanged.Add(this, [this](int all) {
    _missions->MissionProcessEvent({MissionEventKind::CollectMoney, static_cast<float>(all)});
  });
}

/// Tells the missions what share of a bonus level's gems the player has collected. Nobody can get
/// all gems of the rows, so all other gems on the road count, too.
void RoadGems::End(GameResult) {
  const int all = _played->CurrentJob.gems;
  if (all > 0)
    _missions->MissionProcessEvent(CollectBonusGemEvent(all, std::min(_counter->TotalCount, all)));
}

engine::Task<> RoadGems::Lay(std::string address, engine::Vector2 place, float start) {
  const auto item = co_await _factory->Create(std::move(address), object);
  _road->Place(item->transform, {place.x, 0, start + place.y});
}

engine::Task<> RoadGems::LayRows(float start) {
  const auto& level = _played->CurrentJob;
  int crystals = 0;
  const auto places = GemRows(level);
  for (size_t i = 0; i < places.size(); ++i) {
    co_await Lay(GemAddress, places[i], start);
    const bool changesLane = i > 0 && places[i].x != places[i - 1].x;
    if (!changesLane) continue;
    // Puts a crystal halfway between two rows, on the lane of the first row. Only players who
    // change lane late can get it.
    constexpr int Kinds = 3;
    const int kind = ++crystals % Kinds + 1;
    co_await Lay(CrystalItem::Address + std::to_string(kind),
                 {places[i - 1].x, (places[i - 1].y + places[i].y) / 2}, start);
  }
}

}  // namespace classic
