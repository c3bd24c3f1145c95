// A trailer that follows a bike and cuts corners like a real one. It does not slow the bike down.
// Levels with UseTrailer have one, and testers can attach one with a key.
#pragma once
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace game {

class GameFactory;
class LevelRoadService;

class CarTrailer : public engine::Component {
 public:
  float drawbar = 1.8f;  // metres from the hitch to the axle
  // Where the trailer is attached, measured from the bike's origin, m.
  engine::Vector3 hitch{0, 0.45f, -0.95f};
  float hitchHeight = 0.45f;  // height of the hitch above the road, m

  /// Creates a trailer behind `towing`. The trailer disappears together with the bike.
  static engine::Task<> HangOn(engine::Ref<engine::SceneObject> towing, GameFactory& factory);

  void Constructor(const LevelRoadService& road) { _road = &road; }
  /// Attaches the trailer to `towing`, straight behind it.
  void Begin(engine::SceneObject& towing);

 protected:
  void OnLateUpdate() override;
  void OnDisabled() override { SetAttached(false); }

 private:
  /// Tells the bike that it has a trailer, so that the camera makes room for the trailer.
  void SetAttached(bool isAttached);
  void SetSafePosition();
  /// Puts the trailer's axle at this position and turns the trailer toward the bike.
  void Place(engine::Vector3 axle);

  const LevelRoadService* _road = nullptr;
  engine::Ref<engine::SceneObject> _towing;
};

}  // namespace game
