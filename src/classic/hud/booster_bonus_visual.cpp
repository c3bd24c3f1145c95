#include "classic/hud/booster_bonus_visual.h"

#include <fmt/format.h>

#include "engine/async/wait.h"
#include "ui/kit/style.h"

namespace classic {

void BoosterBonusVisual::Startup(game::ZoneType zone, float boost, float seconds) {
  if (zone == game::ZoneType::GoodZone) return;
  const bool isGood = zone == game::ZoneType::ExcellentZone;
  amount->text = fmt::format("{:+}%", engine::RoundToInt((boost - 1) * 100));
  amount->color = fire->color = filler->color = isGood ? game::Accent : game::Danger;
  object.SetActive(true);
  motion.Play("BoosterUI_show");
  _runningDown = RunDown(seconds);
}

engine::Routine BoosterBonusVisual::RunDown(float seconds) {
  for (float left = seconds; left > 0; left -= engine::Time::Delta()) {
    filler->fill = left / seconds;
    co_await engine::NextFrame();
  }
  filler->fill = 0;
  motion.Play("BoosterUI_Hide");
  co_await engine::Until([this] { return !motion.IsPlaying("BoosterUI_Hide"); });
  object.SetActive(false);
}

}  // namespace classic
