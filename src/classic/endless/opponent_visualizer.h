// Shows other riders' bikes beside the endless road, where their best rides ended. The rider's name
// floats above the bike.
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
  /// Address of the bikes without a rider. Add the type of the bike, as in "Classic/Ghost/Cafe".
  static constexpr const char* Address = "Classic/Ghost/";
  float sight = 800;   // bikes appear this far ahead of the player, m
  float behind = 200;  // bikes are removed this far behind the player, m

  void Constructor(Endless& endless, CarStorage& storage, game::GameFactory& factory,
                   game::LevelRoadService& road, game::Race& race, Run& run, Flags& flags);

  /// Enters the player's ride in the leaderboard.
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
  static void ShowName(engine::WorldText& name, float ahead, bool isFree);

  Endless* _endless = nullptr;
  CarStorage* _storage = nullptr;
  game::GameFactory* _factory = nullptr;
  game::LevelRoadService* _road = nullptr;
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  Flags* _flags = nullptr;

  bool _hasBoard = false;
  std::vector<Mark> _marks;  // bikes that are not created yet
  // Side of the road for the next bike. The sides alternate, so that two bikes never overlap.
  bool _isNextLeft = true;
  std::vector<engine::Ref<engine::SceneObject>> _created;
};

}  // namespace classic
