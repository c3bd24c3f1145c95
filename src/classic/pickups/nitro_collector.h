// Adds nitro to the tank after each overtake, near miss and landing on a car. In the main game,
// popups over the race do this, but the classic game does not have them.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class Race;
class StaticDataService;
}  // namespace game

namespace classic {

class NitroCollector final : public engine::Component, public IRunPart {
 public:
  void Constructor(game::Race& race, game::StaticDataService& staticData);

  void Begin() override;

 protected:
 private:
  using Object = engine::Ref<engine::SceneObject>;
  void Overtaken(Object bike, Object) { Collect(bike, _perOvertake); }
  void NearMissed(Object bike) { Collect(bike, _perNearMiss); }
  void TouchedDown(Object bike) { Collect(bike, _perTouchDown); }
  void Collect(Object bike, float points);

  game::Race* _race = nullptr;
  float _perOvertake = 1, _perNearMiss = 1, _perTouchDown = 2.5f;  // points added to the tank
};

}  // namespace classic
