// The start of a race: hold to rev, and let the needle stand in the green at GO. It is the live
// duel with other stakes.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class IGameFactory;
class Race;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class RaceStartupMinigame final : public engine::Component, public IRunPart {
 public:
  void Constructor(game::IGameFactory& factory, game::Race& race,
                   game::legacy::FirebaseParameters& parameters);

  engine::Task<> BeforeStart() override;

 private:
  game::IGameFactory* _factory = nullptr;
  game::Race* _race = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
};

}  // namespace classic
