// Sets the HUD up when a race starts. Tells each part which bike to watch, and hides what this
// level does not need.
#pragma once
#include "content/game_factory.h"
#include "engine/container/container.h"

namespace game {

class GameHUD;
class GameService;
class LevelDescriptionService;
struct ScriptableAccident;

class RaceHud final : public engine::IInitializable {
 public:
  RaceHud(Race& race, GameFactory& factory, StaticDataService& staticData,
          LevelDescriptionService& levels, GameService& game)
      : _race(race), _factory(factory), _staticData(staticData), _levels(levels), _game(game) {}

  void Initialize() override;

 private:
  engine::Task<> Create();
  void ShowCounters(GameHUD& hud, const ScriptableAccident& level);
  void ShowRiding(GameHUD& hud, const ScriptableAccident& level);

  Race& _race;
  GameFactory& _factory;
  StaticDataService& _staticData;
  LevelDescriptionService& _levels;
  GameService& _game;
};

}  // namespace game
