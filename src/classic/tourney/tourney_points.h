// Counts the player's points for the daily tourney. A won race or knockout brings points, and so
// does each overtake in it.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class Race;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class PlayedLevel;
class Tourney;

class TourneyPoints final : public engine::Component, public IRunPart {
 public:
  void Constructor(game::Race& race, PlayedLevel& played, Tourney& tourney,
                   game::legacy::FirebaseParameters& parameters);

  void Begin() override { _overtakes = _earned = 0; }
  void End(GameResult result) override;
  /// Returns the points of the finished run.
  int Earned() const { return _earned; }

 private:
  void Overtaken(engine::Ref<engine::SceneObject> bike, engine::Ref<engine::SceneObject> car);

  game::Race* _race = nullptr;
  PlayedLevel* _played = nullptr;
  Tourney* _tourney = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
  int _overtakes = 0, _earned = 0;
};

}  // namespace classic
