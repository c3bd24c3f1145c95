#include "classic/hud/level_progress_bar.h"

#include <algorithm>

#include "bike/rival_colors.h"
#include "race/race.h"
#include "riders/personage_on_game_moto_spawner.h"

namespace classic {

void LevelProgressBar::StartProgressBar() {
  _riders = {{_race->player}};
  for (const auto& rival : _race->rivals) _riders.push_back({rival});
  _riders.resize(std::min(_riders.size(), bars.size()));
  for (size_t i = 0; i < bars.size(); ++i) bars[i].filler->object.SetActive(i < _riders.size());
  for (size_t i = 1; i < _riders.size(); ++i) {
    const auto spawner = _riders[i].bike->Get<game::PersonageOnGameMotoSpawner>();
    const engine::Color color = game::RivalColor(spawner ? spawner->PersonageSeed : int(i));
    bars[i].filler->color = bars[i].mark->color = color;
  }
}

void LevelProgressBar::SetGate(float from, float to) {
  _from = from;
  _to = std::max(to, from + 1);
}

void LevelProgressBar::SetBest(float start, float metres) {
  _best = metres > 0 ? start + metres : 0;
  bestText->Say("BEST {0} M", static_cast<int>(metres));
}

float LevelProgressBar::ProgressOf(const Rider& rider) const {
  return engine::InverseLerp(_from, _to, rider.bike->transform.Position().z);
}

void LevelProgressBar::OnUpdate() {
  best->object.SetActive(_best > _from && _best < _to);
  best->place.position.x = bars.front().filler->Width() * engine::InverseLerp(_from, _to, _best);
  for (size_t i = 0; i < _riders.size(); ++i) {
    if (!_riders[i].isDrawn) continue;
    if (!_riders[i].bike) {  // the rival was knocked out
      StopDrawCar(i);
      continue;
    }
    const Bar& bar = bars[i];
    bar.filler->fill = ProgressOf(_riders[i]);
    bar.mark->place.position.x = bar.filler->Width() * bar.filler->fill;
  }
}

void LevelProgressBar::StopDrawCar(size_t number) {
  _riders[number].isDrawn = false;
  BlinkOut(bars[number]);
}

engine::Routine LevelProgressBar::BlinkOut(Bar bar) {
  constexpr int Blinks = 6;
  constexpr float HalfPeriod = 0.1f;  // how long the bar is hidden, and then visible again, s
  for (int i = 0; i < Blinks; ++i) {
    bar.filler->alpha = 0;
    co_await engine::Seconds(HalfPeriod);
    bar.filler->alpha = 1;
    co_await engine::Seconds(HalfPeriod);
  }
  bar.filler->object.SetActive(false);
}

}  // namespace classic
