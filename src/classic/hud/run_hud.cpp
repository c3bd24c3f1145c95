/*
 * Drives the display of a run: progress bar, nitro and shield views, and clock. Begin spans the
 * bar over the whole level. The race's Started signal makes the screen active through Show, and
 * until then OnUpdate does nothing. In runs with checkpoints, OnUpdate then narrows the bar to the
 * stretch before the next gate.
 */
#include "classic/hud/run_hud.h"

#include "bike/nitro.h"
#include "bike/shield.h"
#include "classic/gates/game_score_mileage.h"
#include "classic/gates/run_clock.h"
#include "classic/hud/game_timer.h"
#include "classic/hud/level_progress_bar.h"
#include "classic/levels/played_level.h"
#include "hud/game_hud.h"
#include "race/race.h"

namespace classic {

void RunHud::Constructor(game::Race& race, PlayedLevel& played, RunClock& clock) {
  _race = &race;
  _played = &played;
  _clock = &clock;
  race.Started.Add(this, [this](bool) { Show(); });
}

void RunHud::Begin() {
  if (!progress) return;  // an endless ride has its own progress bar
  const float start = _race->player->transform.Position().z;
  progress->SetGate(start, start + _played->CurrentJob.LevelLength);
  progress->SetBest(start, mileage->Best());
  progress->StartProgressBar();
}

void RunHud::Show() {
  screen->SetActive(true);
  const auto nitro = _race->player->Get<game::Nitro>();
  if (nitro->CanUseNitro) view->nitroView->Initialize(nitro);
  if (const auto shield = _race->player->Get<game::Shield>()) view->shieldViewer->Init(shield);
  if (!_played->manager) view->swipeHint->Show();  // only in the player's very first run
}

/// Updates the clock and the progress to the next gate.
void RunHud::OnUpdate() {
  if (!_race->player || !screen->IsActive()) return;
  if (progress && _clock->CHECKPOINT_LENGTH > 0) {
    // At z = 950 with 50 m to go and gates 400 m apart, the bar runs from 600 to 1000.
    const float gate = _race->player->transform.Position().z + _clock->distance_to_goal;
    progress->SetGate(gate - _clock->CHECKPOINT_LENGTH, gate);
  }
  FollowClock();
}

void RunHud::FollowClock() {
  timer->object.SetActive(_clock->IsLimited());
  lamp->SetActive(_clock->IsLimited() && _played->CurrentJob.Type == LevelType::Time);
  if (!_clock->IsLimited()) return;
  // Stores the new count while comparing it with the old one, so a bonus is announced in one frame
  // only.
  if (_clock->additions > std::exchange(_additions, _clock->additions)) timer->AddTime();
  timer->SetTime(_clock->Timer, !_race->IsOver());
}

}  // namespace classic
