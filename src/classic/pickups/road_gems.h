// Places gems and nitro on the road. Gems replace the coins of the main game. Bonus levels also
// have rows of gems.
#pragma once
#include <vector>

#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace engine {
class World;
}
namespace game {
class GameFactory;
class LevelRoadService;
class Race;
}  // namespace game

namespace classic {

class CoinCounter;
class ConditionsProgress;
class PlayedLevel;

class RoadGems final : public engine::Component, public IRunPart {
 public:
  static constexpr const char *GemAddress = "Classic/Gem", *HeapAddress = "Classic/GemHeap",
                              *TicketAddress = "Classic/Ticket";

  void Constructor(engine::World& world, game::Race& race, PlayedLevel& played,
                   game::GameFactory& factory, game::LevelRoadService& road, CoinCounter& counter,
                   ConditionsProgress& missions);

  void Begin() override;
  /// Reports to the missions how many percent of a bonus level's gems the player has collected.
  void End(GameResult result) override;

 private:
  engine::Task<> LayRows(float start);
  engine::Task<> Lay(std::string address, engine::Vector2 place, float start);

  engine::World* _world = nullptr;
  game::Race* _race = nullptr;
  PlayedLevel* _played = nullptr;
  game::GameFactory* _factory = nullptr;
  game::LevelRoadService* _road = nullptr;
  CoinCounter* _counter = nullptr;
  ConditionsProgress* _missions = nullptr;
};

}  // namespace classic
