// What comes along an endless road: gems, boosters and gates, each after so many metres. They are
// put up far ahead and go when they lie behind.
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
  FIELD(int, Distance) = 250;        // m: at each multiple
  FIELD(int, DistanceTreshold) = 0;  // m farther, at most
  FIELD(float, Probability) = 1;
  FIELD(float, XPosition) = 2;  // m from the middle of the two right lanes, on one side of it
};
struct EndlessObjectCollection {
  RECORD(EndlessObjectCollection);
  FIELD(int, GateMult) = 25;  // percent: what every second gate adds to the gems
  FIELD(int, GemCost) = 10;   // that each gem pays
  FIELD(std::vector<EndlessObjectRule>, Rule);

  /// m from one gate to the next; 0: there are none.
  int GateDistance() const;
};
/// Throws if the file is missing or wrong.
const EndlessObjectCollection& RulesOfEndlessRoad(engine::Resources& resources);

/// The places in (from, to] where a rule puts something up, m from the start.
std::vector<int> PlacesOf(const EndlessObjectRule& rule, float from, float to);

class EndlessObjectCreator final : public engine::Component, public IRunPart {
 public:
  static constexpr const char *GateAddress = "Classic/EndlessGate",
                              *BoosterAddress = "Classic/Booster";
  float sight = 1000;       // m
  float behind = 250;       // m: what lies farther back goes
  float lowTime = 30;       // s: with less left, boosters come more often
  float boosterPause = 10;  // s from one of those to the next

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
  float InTheOpen(float z) const;
  void RemoveOld();

  const EndlessObjectCollection* _rules = nullptr;
  game::GameFactory* _factory = nullptr;
  game::LevelRoadService* _road = nullptr;
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  RunClock* _clock = nullptr;
  engine::Physics* _physics = nullptr;

  std::vector<Object> _created;
  float _seen = 0;  // m: up to there all stands
  int _gates = 0;
  double _lastHelp = 0;
};

}  // namespace classic
