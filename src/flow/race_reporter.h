// On every bike of a race: passes on to the Race what its parts tell of it.
#pragma once
#include "engine/scene/scene.h"
#include "race/race.h"

namespace game {

class RaceReporter : public engine::Component {
 public:
  void Constructor(Race& race) { _race = &race; }

 protected:
  void OnStart() override;

 private:
  using BikeEvent = engine::Event<engine::Ref<engine::SceneObject>>;
  /// `happened` to this bike is `told` of it.
  template <class... Values>
  void PassOn(engine::Event<Values...>& happened, const BikeEvent& told);

  Race* _race = nullptr;
};

}  // namespace game
