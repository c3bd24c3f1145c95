// Asks the player once how he likes the game, when the publisher's kit wants to know. The answer is
// a report like any other; "not now" is none.
#pragma once
#include <vector>

#include "engine/async/routine.h"
#include "engine/ui/ui.h"

namespace engine {
class Analytics;
class PublisherSdk;
}  // namespace engine

namespace game {

class RatingQuestion final : public engine::Component {
 public:
  static constexpr double ThanksTime = 0.9;  // s, for the stars to be seen

  // Set by the template.
  engine::Ref<engine::SceneObject> screen;
  std::vector<engine::Ref<engine::Button>> stars;  // from 1
  std::vector<engine::Ref<engine::Image>> lights;  // one in each star
  engine::Color lit;
  engine::Color unlit;
  engine::Ref<engine::Button> notNow;
  engine::Animation<"Open", "Close"> motion;

  void Constructor(engine::PublisherSdk& sdk, engine::Analytics& analytics) {
    _sdk = &sdk;
    _analytics = &analytics;
  }

 protected:
  void OnCreated() override;

 private:
  void Ask();
  void Rate(int count);
  void Leave();
  void Light(int count);
  engine::Routine CloseLater(double seconds);

  engine::PublisherSdk* _sdk = nullptr;
  engine::Analytics* _analytics = nullptr;
  bool _isAsking = false;
};

}  // namespace game
