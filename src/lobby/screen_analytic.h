// Counts how often the player has opened this screen, and reports it to analytics.
#pragma once
#include "data/type_ids.h"
#include "engine/scene/scene.h"

namespace game {

class PersistenceProgressService;
class SendAnalyticService;

class ScreenAnalytic : public engine::Component {
 public:
  ScreenType screenType = ScreenType::Garage;  // set by the template

  void Constructor(SendAnalyticService& analytics, PersistenceProgressService& progress);
  /// Counts and reports one more visit to this screen. Does not save the count at once.
  void RecordScreen();

 protected:
  void OnStart() override { RecordScreen(); }

 private:
  SendAnalyticService* _send = nullptr;
  PersistenceProgressService* _progress = nullptr;
};

}  // namespace game
