// Boards beside the road. What they show comes from outside, so without a network they stay dark;
// and only those near the player are lit at all.
#pragma once
#include <memory>

#include "classic/run/i_run_part.h"
#include "engine/async/event.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"

namespace engine {
class Network;
}

namespace game {
class GameFactory;
class LevelDescriptionService;
class Race;
class RoadLayout;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

/// On land, in the open, and nothing else there.
bool IsFreeBeside(const game::RoadLayout& road, float x, float z);

/// Knows whether there is anything to show.
class SayolloListener {
 public:
  explicit SayolloListener(const engine::Network& network) : _network(network) {}
  bool SDKActive() const;

 private:
  const engine::Network& _network;
};

/// On a board: is the player far from it, or has he left it behind?
class FarSayolloBannerChecker : public engine::Component {
 public:
  void Constructor(game::legacy::FirebaseParameters& parameters, game::Race& race) {
    _parameters = &parameters;
    _race = &race;
  }

  /// Now and then, as long as the board stands there.
  engine::Routine LoopCheck();
  /// Both along the road, m.
  void CheckFar(float player, float billboard);
  bool IsFarOrBehind() const { return _isFarOrBehind; }

  engine::Event<> Changed;

 private:
  game::legacy::FirebaseParameters* _parameters = nullptr;
  game::Race* _race = nullptr;
  bool _isFarOrBehind = false;
};

/// Switches its board on and off.
class SayolloBannerActivator : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> banner;
  engine::Ref<FarSayolloBannerChecker> checker;

  void Constructor(SayolloListener& listener, game::legacy::FirebaseParameters& parameters) {
    _listener = &listener;
    _parameters = &parameters;
  }
  void OnStateChanged();

 protected:
  void OnStart() override;

 private:
  SayolloListener* _listener = nullptr;
  game::legacy::FirebaseParameters* _parameters = nullptr;
};

/// Puts them along the run, where nothing else stands.
class Billboards : public engine::Component, public IRunPart {
 public:
  float first = 350, every = 700;      // m
  float right = 10.2f, left = -18.2f;  // x, behind the rails

  void Constructor(game::Race& race, game::LevelDescriptionService& levels,
                   game::GameFactory& factory);
  void Begin() override;

 private:
  engine::Task<> Put(std::shared_ptr<const game::RoadLayout> road, float start, float finish);

  game::Race* _race = nullptr;
  game::LevelDescriptionService* _levels = nullptr;
  game::GameFactory* _factory = nullptr;
};

}  // namespace classic
