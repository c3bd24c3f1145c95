// The start of a race: hold to rev, and let the needle stand in the green at GO. It is the live
// duel with other stakes and a needle of its own: the heavier the bike, the slower it is.
#pragma once
#include "classic/run/i_run_part.h"
#include "duel/tachometer_zones.h"
#include "engine/async/event.h"
#include "engine/scene/scene.h"

namespace game {
class DragRace;
class GameFactory;
class Race;
namespace legacy {
class UISound;
struct FirebaseParameters;
}  // namespace legacy
}  // namespace game

namespace classic {

class Archive;
class CarStorage;

class RaceStartupMinigame final : public engine::Component, public IRunPart {
 public:
  void Constructor(game::GameFactory& factory, game::Race& race,
                   game::legacy::FirebaseParameters& parameters, game::legacy::UISound& sound,
                   CarStorage& storage, Archive& archive);

  /// Share of the dial a second, for a bike of so many kg.
  static float NeedleSpeed(float mass);
  /// Where the needle stands a frame later.
  static float MoveNeedle(float rpm, bool isHeld, float speed, float seconds);

  engine::Task<> BeforeStart() override;

  /// What the needle has earned: the factor on the push, and for how many seconds.
  engine::Event<game::ZoneType, float, float> Judged;

 private:
  void Ring(game::ZoneType zone) const;
  /// The very first one explains itself, and waits until the needle stands in the green.
  void BeginDuel(game::DragRace& duel);

  game::GameFactory* _factory = nullptr;
  game::Race* _race = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
  game::legacy::UISound* _sound = nullptr;
  CarStorage* _storage = nullptr;
  Archive* _archive = nullptr;
};

}  // namespace classic
