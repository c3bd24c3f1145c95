#include "classic/hud/game_play_radar.h"

#include "bike/rival_colors.h"
#include "classic/gates/run_clock.h"
#include "classic/police/police_mind.h"
#include "classic/run/run.h"
#include "race/race.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "road/world_loop.h"

namespace classic {

using engine::Box, engine::Color, engine::Vector2, engine::Vector3;

namespace {
constexpr float MiddleOfRoad = -4;  // x of the middle of the road, m
}

void RadarRoad::Paint(engine::Brush& brush) const {
  const Box box = LocalBox();
  const auto cuts = brush.CutCount();
  brush.KeepInside(box);
  // Distances from one house, lane marking or crossing to the next, m.
  constexpr float HouseSpacing = 60, DashSpacing = 28, CrossingSpacing = 430;
  const float sight = box.height / GamePlayRadar::Scale;
  const float begin = way - GamePlayRadar::PlayerFoot / GamePlayRadar::Scale;
  const auto along = [&](float spacing, auto paint) {
    for (int i = static_cast<int>(begin / spacing) - 1;
         static_cast<float>(i) * spacing < begin + sight; ++i)
      paint(box.y + (static_cast<float>(i) * spacing - begin) * GamePlayRadar::Scale, i);
  };
  along(HouseSpacing, [&](float y, int i) {
    const auto chance = static_cast<uint32_t>(i + 100) * 2654435761u;
    const float depth = 8 + static_cast<float>(chance >> 28),
                length = 24 + static_cast<float>(chance >> 26 & 31);
    const float x = chance >> 20 & 1 ? box.x : box.x + box.width - depth;
    brush.Rect({x, y, depth, length}, Color::Hex(0x3D4A73, 0.8f));
  });
  along(CrossingSpacing, [&](float y, int) {
    brush.Rect({box.x, y, box.width, 22}, Color::Hex(0x3D4A73, 0.5f));
  });
  along(DashSpacing, [&](float y, int) {
    for (const float x : {-30.f, 0.f, 30.f})
      brush.Rect({box.Center().x + x - 2, y, 4, 18}, Color::Hex(0x7F89A6, 0.5f));
  });
  brush.TakeBack(cuts);
}

void GamePlayRadar::Constructor(game::Race& race, Run& run, RunClock& clock,
                                game::WorldLoop& loop) {
  _race = &race;
  _run = &run;
  _clock = &clock;
  _loop = &loop;
}

Vector2 GamePlayRadar::OffsetOf(Vector3 bike, Vector3 player) {
  return {(bike.x - MiddleOfRoad) * Scale * Across, (bike.z - player.z) * Scale};
}

void GamePlayRadar::Place(const Blip& blip, const engine::Ref<engine::SceneObject>& bike) const {
  const Vector2 offset = OffsetOf(bike->transform.Position(), _race->player->transform.Position());
  const float y = PlayerFoot + offset.y, height = Get<engine::Rectangle>()->Height();
  blip.place->object.SetActive(y > 20 && y < height - 20);
  blip.place->place.position = {Get<engine::Rectangle>()->Width() / 2 + hand * offset.x, y};
}

void GamePlayRadar::OnUpdate() {
  if (!_race->player) return;
  const Vector3 at = _race->player->transform.Position();
  const engine::Rectangle& field = *Get<engine::Rectangle>();
  road->way = at.z + _loop->StartOffsetValue;
  player->place.position.x = field.Width() / 2 + hand * OffsetOf(at, at).x;
  const float toGate = PlayerFoot + _clock->distance_to_goal * Scale;
  gate->object.SetActive(_clock->CHECKPOINT_LENGTH > 0 && toGate < field.Height() - 16);
  gate->place.position.y = toGate;
  for (size_t i = 0; i < rivals.size(); ++i) {
    const bool isThere = i < _race->rivals.size() && _race->rivals[i];
    rivals[i].place->object.SetActive(isThere);
    if (!isThere) continue;
    Place(rivals[i], _race->rivals[i]);
    const auto rider = _race->rivals[i]->Get<game::PersonageOnGameMotoSpawner>();
    if (rider) rivals[i].place->color = game::RivalColor(rider->PersonageSeed);
  }
  UpdatePoliceStars();
}

/// Shows a shield and a star for each police bike: red if the bike chases the player, else grey.
/// The police van always chases.
void GamePlayRadar::UpdatePoliceStars() {
  int chasing = 0;
  const auto& bikes = _run->police;
  for (size_t i = 0; i < police.size(); ++i) {
    const bool isThere = i < bikes.size() && bikes[i];
    police[i].place->object.SetActive(isThere);
    if (!isThere) continue;
    Place(police[i], bikes[i]);
    const auto mind = bikes[i]->Get<PoliceMind>();
    const bool chases = !mind || mind->Chases();
    police[i].shield->color = chases ? game::Danger : game::Inactive;
    chasing += chases;
  }
  for (size_t i = 0; i < stars.size(); ++i) {
    stars[i]->object.SetActive(i < bikes.size());
    stars[i]->color = static_cast<int>(i) < chasing ? game::Danger : game::Inactive;
  }
  if (chasing > std::exchange(_chasing, chasing)) animator.Play("RadarEnemy_LoockAt");
}

}  // namespace classic
