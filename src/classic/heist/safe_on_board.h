// Puts the safe with the remaining gems on the player's bike. The player gets these gems after
// winning the last stage of the heist. Who leaves the heist loses them, so the pause window asks
// first.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class GameFactory;
class Race;
namespace legacy {
class UISound;
struct FirebaseParameters;
}  // namespace legacy
}  // namespace game

namespace classic {

class HeistManager;
class Run;
class RunReward;
class Safe;

class SafeOnBoard final : public engine::Component, public IRunPart {
 public:
  // --- set by the template: the display over the run
  engine::Ref<engine::Text> stage, left, lost;
  engine::Animation<"Rest", "Lost", "Away"> animator;
  float pulls = 0.75f;  // the bike's power is multiplied by this, because the safe is heavy

  void Constructor(Run& run, HeistManager& heist, RunReward& reward, game::GameFactory& factory,
                   game::Race& race, game::legacy::FirebaseParameters& parameters,
                   game::legacy::UISound& sound);

  void Begin() override;
  engine::Task<> BeforeStart() override { return _loading; }
  void End(GameResult result) override;

  /// Called at the end of the animation that shows the lost gems. The next loss starts a new sum.
  void ForgetLoss() { _loss = 0; }

 protected:
  void OnStart() override;

 private:
  engine::Task<> Load();
  /// Hides the display of the safe, or shows it again. It then also shows gems lost in the
  /// meantime.
  void SetAway(bool isAway);
  void Show(int loss);
  void Sound() const;
  engine::Routine AskBeforeLeaving();

  Run* _run = nullptr;
  HeistManager* _heist = nullptr;
  RunReward* _reward = nullptr;
  game::GameFactory* _factory = nullptr;
  game::Race* _race = nullptr;
  game::legacy::FirebaseParameters* _parameters = nullptr;
  game::legacy::UISound* _sound = nullptr;
  engine::Ref<Safe> _safe;
  // Number of lost gems that the display shows now, or will show when it is visible again.
  int _loss = 0;
  bool _isAway = false;
  engine::Task<> _loading = engine::Task<>::Finished();
};

}  // namespace classic
