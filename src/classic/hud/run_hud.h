// What is seen over a run. It comes with the start and goes with the end.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class GameHUD;
class Race;
}  // namespace game

namespace classic {

class LevelProgressBar;
class PlayedLevel;

class RunHud final : public engine::Component, public IRunPart {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> screen;  // switched off at first
  engine::Ref<game::GameHUD> view;          // what it shares with the live one
  engine::Ref<LevelProgressBar> progress;

  void Constructor(game::Race& race, PlayedLevel& played);

  void Begin() override;
  void End(GameResult result) override;

 private:
  void Show();

  game::Race* _race = nullptr;
  PlayedLevel* _played = nullptr;
};

}  // namespace classic
