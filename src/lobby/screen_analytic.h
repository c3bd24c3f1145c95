// Counts how often the player has seen this screen, and tells the publisher.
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
  /// Saved with whatever is saved next.
  void RecordScreen();

 protected:
  void OnStart() override { RecordScreen(); }

 private:
  SendAnalyticService* _send = nullptr;
  PersistenceProgressService* _progress = nullptr;
};

}  // namespace game
