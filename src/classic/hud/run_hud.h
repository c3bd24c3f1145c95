// The display during a run. It appears at the start and disappears at the end.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class GameHUD;
class Race;
}  // namespace game

namespace classic {

class GameScoreMileage;
class LevelProgressBar;
class PlayedLevel;
class RunClock;
class UIGameTimer;

class RunHud final : public engine::Component, public IRunPart {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> screen;  // the whole display; hidden at first
  engine::Ref<game::GameHUD> view;          // the parts shared with the main game
  engine::Ref<LevelProgressBar> progress;
  engine::Ref<UIGameTimer> timer;         // only visible in runs with a time limit
  engine::Ref<engine::SceneObject> lamp;  // lamp of the bomb, hidden in runs without one
  engine::Ref<GameScoreMileage> mileage;

  void Constructor(game::Race& race, PlayedLevel& played, RunClock& clock);

  void Begin() override;

 protected:
  void OnUpdate() override;

 private:
  void Show();
  void FollowClock();

  game::Race* _race = nullptr;
  PlayedLevel* _played = nullptr;
  RunClock* _clock = nullptr;
  int _additions = 0;  // number of time bonuses that the HUD has shown
};

}  // namespace classic
