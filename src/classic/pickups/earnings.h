// Counts what the player earns during a run: with gems on the road, overtakes and near misses.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/async/event.h"
#include "engine/scene/scene.h"

namespace game::legacy {
class UISound;
struct FirebaseParameters;
}  // namespace game::legacy
namespace game {
class Race;
}

namespace classic {

class BoosterManager;
class CoinCounter;
class OvertakeCounter;
class PlayedLevel;
class RunReward;
struct FB_NearMissRewar;

class Earnings final : public engine::Component, public IRunPart {
 public:
  void Constructor(RunReward& reward, CoinCounter& gems, OvertakeCounter& overtakes,
                   BoosterManager& boosters, game::Race& race, PlayedLevel& played,
                   const game::legacy::FirebaseParameters& parameters,
                   const FB_NearMissRewar& nearMiss, game::legacy::UISound& sound);

  void Begin() override;
  void End(GameResult result) override;

  engine::Event<int> NearMissPaid;  // sends the number of gems for a near miss

 private:
  void Overtaken(engine::Ref<engine::SceneObject> bike, engine::Ref<engine::SceneObject> car);
  void NearMissed(engine::Ref<engine::SceneObject> bike);
  void Crashed(engine::Ref<engine::SceneObject> bike);

  RunReward* _reward = nullptr;
  CoinCounter* _gems = nullptr;
  OvertakeCounter* _overtakes = nullptr;
  BoosterManager* _boosters = nullptr;
  game::Race* _race = nullptr;
  PlayedLevel* _played = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
  const FB_NearMissRewar* _nearMiss = nullptr;
  game::legacy::UISound* _sound = nullptr;
};

}  // namespace classic
