// Shows a short search for an opponent. The player's card is on one side. On the other side, the
// cards of other riders pass by until one of them accepts. Then the race begins. More rivals may
// take part. Their names are below the opponent's card.
//
//   auto window = co_await _windows.OpenWindow(WindowTypeId::MatchMaking);
//   window->Get<MatchMakingWindow>()->StartMatchMaking();
#pragma once
#include "ui/window_base.h"

namespace game {

class GameStateMachine;
class IMatchMakingService;
class PersistenceProgressService;
class RacerInfoViewer;
class SoundEffectService;

class MatchMakingWindow : public WindowBase {
 public:
  static constexpr int LeastRolls = 7, MostRolls = 14;

  // --- set by the template
  engine::Ref<RacerInfoViewer> playerInfo, rivalInfo;
  engine::Ref<engine::Text> otherRivals;
  engine::Animation<"Show", "Done", "End"> animator;

  void Constructor(PersistenceProgressService& progress, IMatchMakingService& matchMaking,
                   SoundEffectService& sounds, GameStateMachine& machine);

  void StartMatchMaking() { _search = Search(); }
  /// Reported when an opponent accepts the race.
  engine::Event<> Found;

 private:
  engine::Routine Search();
  void StartRace();

  PersistenceProgressService* _progress = nullptr;
  IMatchMakingService* _matchMaking = nullptr;
  SoundEffectService* _sounds = nullptr;
  GameStateMachine* _machine = nullptr;
  engine::Routine _search;
};

}  // namespace game
