#include "classic/hud/level_progress_bar.h"

#include <algorithm>

#include "bike/rival_colors.h"
#include "race/race.h"
#include "riders/personage_on_game_moto_spawner.h"

namespace classic {

void LevelProgressBar::StartProgressBar() {
  for (size_t i = 0; i < bars.size(); ++i) {
    Bar& bar = bars[i];
    bar.isDrawn = i <= _race->rivals.size();
    bar.filler->object.SetActive(bar.isDrawn);
    if (!bar.isDrawn) continue;
    bar.bike = i == 0 ? _race->player : _race->rivals[i - 1];
    if (i == 0) continue;
    const auto spawner = bar.bike->Get<game::PersonageOnGameMotoSpawner>();
    bar.filler->color = bar.mark->color =
        game::RivalColor(spawner ? spawner->PersonageSeed : static_cast<int>(i));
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

void LevelProgressBar::OnUpdate() {
  best->object.SetActive(_best > _from && _best < _to);
  best->place.position.x = bars.front().filler->Width() * engine::InverseLerp(_from, _to, _best);
  for (Bar& bar : bars) {
    if (!bar.isDrawn) continue;
    if (!bar.bike) {  // the rival was knocked out
      bar.isDrawn = false;
      BlinkOut(bar);
      continue;
    }
    bar.filler->fill = engine::InverseLerp(_from, _to, bar.bike->transform.Position().z);
    bar.mark->place.position.x = bar.filler->Width() * bar.filler->fill;
  }
}

engine::Routine LevelProgressBar::BlinkOut(Bar bar) {
  constexpr int Blinks = 6;
  constexpr float HalfPeriod = 0.1f;  // a blinking bar is hidden this long, then visible as long, s
  for (int i = 0; i < Blinks; ++i) {
    bar.filler->alpha = 0;
    co_await engine::Seconds(HalfPeriod);
    bar.filler->alpha = 1;
    co_await engine::Seconds(HalfPeriod);
  }
  bar.filler->object.SetActive(false);
}

}  // namespace classic
