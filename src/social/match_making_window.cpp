/*
 * Plays the search as one timed routine, from the first animation to the start of the race. The
 * opponent rolled last stays on the card and comes first in the list from Challenge, so the card
 * and the race agree.
 */
#include "social/match_making_window.h"

#include "core/game_state_machine.h"
#include "core/states.h"
#include "save/persistence_progress_service.h"
#include "social/match_making_service.h"
#include "social/racer_card.h"
#include "sound/sound_effect_service.h"

namespace game {

using engine::looks;
using engine::RealSeconds;

void MatchMakingWindow::Constructor(PersistenceProgressService& progress,
                                    IMatchMakingService& matchMaking, SoundEffectService& sounds,
                                    GameStateMachine& machine) {
  _progress = &progress;
  _matchMaking = &matchMaking;
  _sounds = &sounds;
  _machine = &machine;
}

engine::Routine MatchMakingWindow::Search() {
  constexpr float Blur = 12;  // how far moving cards are blurred, units of the interface
  animator.Play("Show");
  playerInfo->SetRacer(_progress->Player().Profile);
  rivalInfo->Clear();
  rivalInfo->SetBlur(Blur);
  co_await RealSeconds(1);
  // The upper end of Range is excluded, so + 1 makes 14 rolls possible. At least 7 are made, so
  // Challenge finds a current opponent.
  for (int roll = looks::Range(LeastRolls, MostRolls + 1); roll > 0; --roll) {
    co_await RealSeconds(looks::Range(0.05f, 0.2f));
    rivalInfo->SetRacer(_matchMaking->GenerateOpponent());
    _sounds->Click();
  }
  rivalInfo->SetBlur(0);
  const auto rivals = _matchMaking->Challenge(_progress->Player().Moto.Rivals.size());
  // Starts at 1 because the first rival is already on the card. Two more, A and B, add "+ A, B".
  for (size_t i = 1; i < rivals.size(); ++i)
    otherRivals->text += (i > 1 ? ", " : "+ ") + rivals[i].Name;
  animator.Play("Done");
  Found();
  co_await RealSeconds(0.75);
  animator.Play("End");
  co_await RealSeconds(0.5);
  // Must come last, because it removes the window that owns this routine.
  StartRace();
}

/// Starts the race in the loaded scene. This also removes the window.
void MatchMakingWindow::StartRace() {
  _machine->Enter<GameStates::CleanUpLevelWithRace>(_progress->Player().Progress.CurrentLevelId);
}

}  // namespace game
