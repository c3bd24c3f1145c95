// Creates gems, boosters and gates along the endless road. They appear far ahead and are removed
// behind the player.
#pragma once
#include <vector>

#include "classic/run/i_run_part.h"
#include "engine/content/record.h"
#include "engine/enum_names.h"
#include "engine/scene/scene.h"

namespace engine {
class Resources;
}
namespace game {
class GameFactory;
class LevelRoadService;
class Race;
class RoadLayout;
}  // namespace game

namespace classic {

class Run;
class RunClock;

NAMED_ENUM(EndlessObjectType, Gem, Booster, Gate);

struct EndlessObjectRule {
  RECORD(EndlessObjectRule);
  FIELD(EndlessObjectType, Type) = EndlessObjectType::Gem;
  FIELD(int, Distance) = 250;        // distance between two objects of this type, m
  FIELD(int, DistanceTreshold) = 0;  // a random distance up to this is added, m
  FIELD(float, Probability) = 1;
  // The object appears this far to the left or to the right of x = 0, at random, m. With 2, this
  // is the middle of a lane on either side.
  FIELD(float, XPosition) = 2;
};
struct EndlessObjectCollection {
  RECORD(EndlessObjectCollection);
  FIELD(int, GateMult) = 25;  // every second gate raises the value of gems by this, percent
  FIELD(int, GemCost) = 10;   // value of each gem
  FIELD(std::vector<EndlessObjectRule>, Rule);

  /// Returns the metres from one gate to the next, or 0 without gates.
  int GateDistance() const;
};
/// Loads the rules for gems, boosters and gates on the endless road. Throws if the file is missing
/// or wrong.
const EndlessObjectCollection& RulesOfEndlessRoad(engine::Resources& resources);

/// Returns where the rule creates something on the road after `from`, up to and including `to`. All
/// places are in metres from the start.
std::vector<int> PlacesOf(const EndlessObjectRule& rule, float from, float to);

/// Returns `z`, or the next place after it where no tunnel, bridge or sign hides a gate.
float FindOpenPlace(const game::RoadLayout& road, float z);

class EndlessObjectCreator final : public engine::Component, public IRunPart {
 public:
  static constexpr const char *GateAddress = "Classic/EndlessGate",
                              *BoosterAddress = "Classic/Booster";
  float sight = 1000;       // things are created up to this distance ahead of the player, m
  float behind = 250;       // things are removed this far behind the player, m
  float lowTime = 30;       // extra boosters appear when less time than this is left, s
  float boosterPause = 10;  // shortest time between two extra boosters, s

  void Constructor(engine::Resources& resources, game::GameFactory& factory,
                   game::LevelRoadService& road, game::Race& race, Run& run, RunClock& clock);

  void Begin() override;

 protected:
  void OnUpdate() override;

 private:
  using Object = engine::Ref<engine::SceneObject>;

  void TellNextGate() const;
  bool NeedsHelp() const;
  engine::Task<> Create(EndlessObjectRule rule, float at);
  void RemoveOld();

  const EndlessObjectCollection* _rules = nullptr;
  game::GameFactory* _factory = nullptr;
  game::LevelRoadService* _road = nullptr;
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  RunClock* _clock = nullptr;

  std::vector<Object> _created;
  float _createdUpTo = 0;  // objects are placed up to this distance from the start, m
  int _gates = 0;
  double _lastHelp = 0;
};

}  // namespace classic
