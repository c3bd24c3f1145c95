// Beside the endless road stand the bikes of others, each where its rider's best ride ended, with
// his name over it.
#pragma once
#include <vector>

#include "classic/endless/endless.h"
#include "classic/run/i_run_part.h"
#include "data/type_ids.h"
#include "engine/scene/scene.h"

namespace engine {
class WorldText;
}
namespace game {
class GameFactory;
class LevelRoadService;
class Race;
}  // namespace game

namespace classic {

class CarStorage;
class Flags;
class Run;

class OpponentVisualizer final : public engine::Component, public IRunPart {
 public:
  /// "Classic/Ghost/Cafe": a bike that nobody rides.
  static constexpr const char* Address = "Classic/Ghost/";
  float sight = 800;   // m
  float behind = 200;  // m: who is farther back goes

  void Constructor(Endless& endless, CarStorage& storage, game::GameFactory& factory,
                   game::LevelRoadService& road, game::Race& race, Run& run, Flags& flags);

  /// How far he came, for the board.
  void End(GameResult result) override;

 protected:
  void OnUpdate() override;

 private:
  struct Mark {
    LeaderboardData row;
    bool isPlayer = false;
  };
  void ReadBoard();
  game::MotoTypeId BikeOf(const Mark& mark) const;
  engine::Task<> Create(Mark mark);
  static void ShowName(engine::WorldText& name, float away);

  Endless* _endless = nullptr;
  CarStorage* _storage = nullptr;
  game::GameFactory* _factory = nullptr;
  game::LevelRoadService* _road = nullptr;
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  Flags* _flags = nullptr;

  bool _hasBoard = false;
  std::vector<Mark> _ahead;  // who has not been seen yet
  bool _isNextLeft = true;   // they take turns: two with nearly the same way would stand in a heap
  std::vector<engine::Ref<engine::SceneObject>> _created;
};

}  // namespace classic
