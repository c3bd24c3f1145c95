// Creates gems, boosters and gates along the endless road. They appear far ahead and are removed
// behind the player.
#pragma once
#include <vector>

#include "classic/run/i_run_part.h"
#include "engine/content/record.h"
#include "engine/enum_names.h"
#include "engine/scene/scene.h"

namespace engine {
class Physics;
class Resources;
}  // namespace engine
namespace game {
class GameFactory;
class LevelRoadService;
class Race;
}  // namespace game

namespace classic {

class Run;
class RunClock;

NAMED_ENUM(EndlessObjectType, Gem, Booster, Gate);

struct EndlessObjectRule {
  RECORD(EndlessObjectRule);
  FIELD(EndlessObjectType, Type) = EndlessObjectType::Gem;
  FIELD(int, Distance) = 250;        // m between two objects of this type
  FIELD(int, DistanceTreshold) = 0;  // largest random distance added, m
  FIELD(float, Probability) = 1;
  FIELD(float, XPosition) = 2;  // m left or right of the line between the two right lanes
};
struct EndlessObjectCollection {
  RECORD(EndlessObjectCollection);
  FIELD(int, GateMult) = 25;  // percent that every second gate adds to the gems
  FIELD(int, GemCost) = 10;   // value of each gem
  FIELD(std::vector<EndlessObjectRule>, Rule);

  /// Returns the metres from one gate to the next, or 0 without gates.
  int GateDistance() const;
};
/// Loads the rules. Throws if the file is missing or wrong.
const EndlessObjectCollection& RulesOfEndlessRoad(engine::Resources& resources);

/// Returns the places after `from`, up to and including `to`, where the rule creates something. In
/// metres from the start.
std::vector<int> PlacesOf(const EndlessObjectRule& rule, float from, float to);

class EndlessObjectCreator final : public engine::Component, public IRunPart {
 public:
  static constexpr const char *GateAddress = "Classic/EndlessGate",
                              *BoosterAddress = "Classic/Booster";
  float sight = 1000;       // m ahead of the player in which things are created
  float behind = 250;       // m behind the player at which things are removed
  float lowTime = 30;       // time left below which extra boosters appear, s
  float boosterPause = 10;  // s between two extra boosters

  void Constructor(engine::Resources& resources, game::GameFactory& factory,
                   game::LevelRoadService& road, game::Race& race, Run& run, RunClock& clock,
                   engine::Physics& physics);

  void Begin() override;

 protected:
  void OnUpdate() override;

 private:
  using Object = engine::Ref<engine::SceneObject>;

  void TellNextGate() const;
  bool NeedsHelp() const;
  engine::Task<> Create(EndlessObjectRule rule, float at);
  float FindOpenPlace(float z) const;
  void RemoveOld();

  const EndlessObjectCollection* _rules = nullptr;
  game::GameFactory* _factory = nullptr;
  game::LevelRoadService* _road = nullptr;
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  RunClock* _clock = nullptr;
  engine::Physics* _physics = nullptr;

  std::vector<Object> _created;
  float _seen = 0;  // m from the start up to which everything was created
  int _gates = 0;
  double _lastHelp = 0;
};

}  // namespace classic
