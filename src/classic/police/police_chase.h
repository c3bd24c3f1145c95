// Manages the police of a run: the number of police bikes, the damage that they may do, and the end
// of the chase.
#pragma once
#include "classic/police/arrest_visualiser.h"
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class GameFactory;
class Race;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class Arrest;
class PlayedLevel;
class PoliceFactory;
class Run;

class PoliceChase final : public engine::Component, public IRunPart {
 public:
  // --- set by the template
  engine::Ref<ArrestVisualiser> arrestView;

  void Constructor(PoliceFactory& police, game::GameFactory& factory, game::Race& race, Run& run,
                   PlayedLevel& played, game::legacy::FirebaseParameters& parameters);

  void Begin() override;
  engine::Task<> BeforeStart() override { return _creation; }
  void End(GameResult result) override;

 protected:
  void OnUpdate() override;

 private:
  int Amount() const;
  engine::Task<> Create();
  void WatchPlayer();
  void StopAll();
  void ClearWrecks();

  PoliceFactory* _police = nullptr;
  game::GameFactory* _factory = nullptr;
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  PlayedLevel* _played = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
  engine::Task<> _creation = engine::Task<>::Finished();
  engine::Ref<Arrest> _arrest;
};

}  // namespace classic
