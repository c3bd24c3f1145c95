#include "classic/hud/run_hud.h"

#include "bike/nitro.h"
#include "classic/hud/level_progress_bar.h"
#include "classic/levels/played_level.h"
#include "hud/game_hud.h"
#include "race/race.h"

namespace classic {

void RunHud::Constructor(game::Race& race, PlayedLevel& played) {
  _race = &race;
  _played = &played;
  race.Started.Add(this, [this](bool) { Show(); });
}

void RunHud::Begin() {
  const float start = _race->player->transform.Position().z;
  progress->SetGate(start, start + _played->CurrentJob.LevelLength);
  progress->StartProgressBar();
}

void RunHud::Show() {
  screen->SetActive(true);
  const auto nitro = _race->player->Get<game::Nitro>();
  if (nitro->CanUseNitro) view->nitroView->Initialize(nitro);
  if (!_played->manager) view->swipeHint->Show();  // the first ride
}

void RunHud::End(GameResult) {
  view->animator.SetBool("Away", true);
}

}  // namespace classic
