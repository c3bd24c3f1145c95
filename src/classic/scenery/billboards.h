// Billboards beside the road. Their ads come from the internet, so they stay dark without a
// connection. Only boards near the player are lit.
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

/// True if a billboard fits at this place: on land, visible, and with nothing else close by.
bool IsFreeBeside(const game::RoadLayout& road, float x, float z);

/// Tells whether ads can be shown on billboards.
class SayolloListener {
 public:
  explicit SayolloListener(const engine::Network& network) : _network(network) {}
  bool SDKActive() const;

 private:
  const engine::Network& _network;
};

/// Checks whether the player is far from a billboard or has already passed it.
class FarSayolloBannerChecker : public engine::Component {
 public:
  void Constructor(game::legacy::FirebaseParameters& parameters, game::Race& race) {
    _parameters = &parameters;
    _race = &race;
  }

  /// Checks the distance to the player from time to time.
  engine::Routine LoopCheck();
  /// Updates IsFarOrBehind. `player` and `billboard` are their positions along the road, m.
  void CheckFar(float player, float billboard);
  bool IsFarOrBehind() const { return _isFarOrBehind; }

  engine::Event<> Changed;

 private:
  game::legacy::FirebaseParameters* _parameters = nullptr;
  game::Race* _race = nullptr;
  bool _isFarOrBehind = false;
};

/// Shows a billboard while the player is near and has not passed it yet.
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

/// Places billboards along the road where nothing else stands.
class Billboards : public engine::Component, public IRunPart {
 public:
  float first = 350;                   // distance from the start to the first billboard, m
  float every = 700;                   // distance from one billboard to the next, m
  float right = 10.2f, left = -18.2f;  // x of billboards on the right and left, m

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
