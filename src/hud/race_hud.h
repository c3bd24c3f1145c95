// As a race starts, its HUD is set up: each part learns whom it shows, and what this level lacks
// stays hidden.
#pragma once
#include "content/game_factory.h"
#include "engine/container/container.h"

namespace game {

class GameHUD;
class IGameService;
class ILevelDescriptionService;
struct ScriptableAccident;

class RaceHud final : public engine::IInitializable {
 public:
  RaceHud(Race& race, IGameFactory& factory, IStaticDataService& staticData,
          ILevelDescriptionService& levels, IGameService& game)
      : _race(race), _factory(factory), _staticData(staticData), _levels(levels), _game(game) {}

  void Initialize() override;

 private:
  engine::Task<> Create();
  void ShowCounters(GameHUD& hud, const ScriptableAccident& level);
  void ShowRiding(GameHUD& hud, const ScriptableAccident& level);

  Race& _race;
  IGameFactory& _factory;
  IStaticDataService& _staticData;
  ILevelDescriptionService& _levels;
  IGameService& _game;
};

}  // namespace game
