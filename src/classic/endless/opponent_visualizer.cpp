#include "classic/endless/opponent_visualizer.h"

#include <fmt/format.h>

#include <algorithm>

#include "classic/bikes/car_storage.h"
#include "classic/rivals/flags.h"
#include "classic/run/run.h"
#include "content/game_factory.h"
#include "engine/render/world_text.h"
#include "race/race.h"
#include "road/level_road_service.h"

namespace classic {

void OpponentVisualizer::Constructor(Endless& endless, CarStorage& storage,
                                     game::GameFactory& factory, game::LevelRoadService& road,
                                     game::Race& race, Run& run, Flags& flags) {
  _endless = &endless;
  _storage = &storage;
  _factory = &factory;
  _road = &road;
  _race = &race;
  _run = &run;
  _flags = &flags;
}

/// Reads the leaderboard once the ride has started. Before that, the menu may still be loading it.
void OpponentVisualizer::ReadBoard() {
  _hasBoard = true;
  const EndlessRows& rows = _endless->Rows();
  if (rows.Leader.Rank > 0) _marks.push_back({rows.Leader, rows.Leader.Name == rows.Player.Name});
  if (rows.Player.Rank > 0 && rows.Player.Name != rows.Leader.Name)
    _marks.push_back({rows.Player, true});
  for (const auto& row : rows.Favorites) _marks.push_back({row});
}

void OpponentVisualizer::End(GameResult) {
  if (!_run->isRidden) return;
  _endless->AddScore(std::max(0.f, _run->Ridden()), _storage->Selected().carID);
  // Loads the leaderboard for the next ride. The menu also does this, but RESTART skips the menu.
  _endless->Load().Forget();
}

/// Enlarges the name with distance, so that it stays readable. Fades it out far away, and if
/// another name would cover it.
void OpponentVisualizer::ShowName(engine::WorldText& name, float ahead, bool isFree) {
  constexpr float Height = 0.8f;      // height of the name when the bike is near, m
  constexpr float EnlargedFrom = 30;  // distance from which the name is enlarged, m
  constexpr float MostEnlarged = 4;   // the name is enlarged at most this many times
  constexpr float FadeStart = 60;     // distance up to which the name does not fade, m
  constexpr float FadeLength = 90;    // distance over which the name then fades out, m
  constexpr float FadeRate = 4;       // 1/s
  name.height = Height * engine::Clamp(ahead / EnlargedFrom, 1, MostEnlarged);
  const float opacity = isFree ? 1 - engine::Clamp01((ahead - FadeStart) / FadeLength) : 0;
  name.opacity = engine::MoveTowards(name.opacity, opacity, FadeRate * engine::Time::Delta());
}

void OpponentVisualizer::OnUpdate() {
  constexpr float StartedAfter = 1;  // the ride counts as started after this distance, m
  if (!_race->player || _run->MetresFromStart() < StartedAfter) return;
  // Reads the leaderboard only once the riders' names have loaded. Until then, it has no leader.
  if (!_hasBoard && _endless->Rows().Leader.Rank > 0) ReadBoard();
  while (!_marks.empty()) {
    const auto nearest =
        std::ranges::min_element(_marks, {}, [](const Mark& mark) { return mark.row.Score; });
    const float ahead = static_cast<float>(nearest->row.Score) - _run->MetresFromStart();
    if (ahead >= sight) break;
    if (ahead > 0) Create(*nearest).Forget();
    _marks.erase(nearest);
  }
  std::erase(_created, nullptr);
  const auto ahead = [this](const auto& ghost) {
    return ghost->transform.Position().z - _race->player->transform.Position().z;
  };
  // Beyond this distance, names would cover each other, so only the nearest one is shown, m.
  constexpr float Apart = 40;
  float next = sight;
  for (const auto& ghost : _created)
    if (ahead(ghost) > Apart) next = std::min(next, ahead(ghost));
  for (const auto& ghost : _created) {
    ShowName(*ghost->GetInChildren<engine::WorldText>(), ahead(ghost), ahead(ghost) <= next);
    if (ahead(ghost) < -behind) ghost->Destroy();
  }
}

/// Returns the type of the rider's bike. It is always the same for the same name.
game::MotoTypeId OpponentVisualizer::BikeOf(const Mark& mark) const {
  if (mark.isPlayer) return _storage->ForId(_endless->RecordBike()).Type;
  const auto& bikes = _storage->InGarage();
  size_t sum = 0;
  for (const unsigned char letter : mark.row.Name) sum += letter;
  return bikes[sum % bikes.size()]->Type;
}

engine::Task<> OpponentVisualizer::Create(Mark mark) {
  // x of the bikes on the right and on the left side of the road, beside the lanes, m.
  constexpr float Right = 5, Left = -13;
  const auto type = engine::NameOf(BikeOf(mark));
  const auto ghost = co_await _factory->Create(Address + std::string(type), object);
  const float x = std::exchange(_isNextLeft, !_isNextLeft) ? Left : Right;
  const float ahead = static_cast<float>(mark.row.Score) - _run->MetresFromStart();
  _road->Place(ghost->transform, {x, 0, _race->player->transform.Position().z + ahead});
  ghost->transform.SetLocalRotation(engine::FromEuler(0, engine::looks::Range(0.f, 360.f), 0));
  const auto name = ghost->GetInChildren<engine::WorldText>();
  name->opacity = 0;
  name->text = fmt::format("{}  {} M  #{}", mark.row.Name, mark.row.Score, mark.row.Rank);
  name->sprite = mark.isPlayer ? _flags->OfPlayer() : _flags->Of(mark.row.Name);
  _created.push_back(ghost);
}

}  // namespace classic
