// The duel at the start of a race. The player holds to rev up and tries to keep the needle in the
// green until GO. It has other rewards than the duel of the main game. The needle moves more slowly
// on a heavier bike.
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

  /// Returns the speed of the needle. At 1 it crosses the whole dial in a second. `mass` is the
  /// mass of the bike in kg.
  static float NeedleSpeed(float mass);
  /// Returns the needle's position in the next frame.
  static float MoveNeedle(float rpm, bool isHeld, float speed, float seconds);

  engine::Task<> BeforeStart() override;

  /// Sent at GO, with the needle's zone, the number by which the bike's power is multiplied, and
  /// for how many seconds.
  engine::Event<game::ZoneType, float, float> Judged;

 private:
  void Ring(game::ZoneType zone) const;
  /// Starts the duel. The player's first duel shows instructions and waits until the needle is in
  /// the green.
  void BeginDuel(game::DragRace& duel);

  game::GameFactory* _factory = nullptr;
  game::Race* _race = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
  game::legacy::UISound* _sound = nullptr;
  CarStorage* _storage = nullptr;
  Archive* _archive = nullptr;
};

}  // namespace classic
