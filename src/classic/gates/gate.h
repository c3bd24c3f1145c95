// The finish of a run. The first bike to ride through it wins.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class GameFactory;
class LevelRoadService;
class Race;
}  // namespace game

namespace classic {

class PlayedLevel;
class Run;

class Gate final : public engine::Component, public IRunPart {
 public:
  void Constructor(Run& run, game::Race& race, PlayedLevel& played, game::GameFactory& factory,
                   game::LevelRoadService& road);

  void Begin() override;

 protected:
  void OnUpdate() override;

 private:
  engine::Task<> PutUp();
  bool HasPassed(const engine::SceneObject& bike) const;

  Run* _run = nullptr;
  game::Race* _race = nullptr;
  PlayedLevel* _played = nullptr;
  game::GameFactory* _factory = nullptr;
  game::LevelRoadService* _road = nullptr;
  float _finishZ = 0;  // z at which the finish stands, m
};

}  // namespace classic
