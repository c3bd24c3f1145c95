// The way of an endless ride: the player's plate runs to the middle and stays there; his own
// record, the leader's and the next gate come toward it.
#pragma once
#include "classic/endless/endless.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class Race;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class EndlessProgressBar final : public engine::Component {
 public:
  // --- set by the template; they stand in a bar of this width
  float width = 1160;
  engine::Ref<engine::Rectangle> user, best, leader;
  engine::Ref<engine::Image> gate;        // the next one
  engine::Color timeColor, gemsColor;     // by what it gives
  engine::Ref<engine::Rectangle> passed;  // fills up to the player
  engine::Ref<engine::Text> distance, bestScore, leaderScore;
  int gateDistance = 5000;  // m from one to the next
  float view = 5000;        // m that the bar is long

  void Constructor(game::Race& race, Endless& endless,
                   game::legacy::FirebaseParameters& parameters);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Show(engine::Rectangle& mark, float at, float ridden) const;

  game::Race* _race = nullptr;
  Endless* _endless = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
  LeaderboardData _best, _leader;
};

}  // namespace classic
