// A trailer behind a bike: its wheels roll after the hitch, as trailers do, and cut every corner.
// It pulls at nothing. A level's file may want one (UseTrailer), and testers hang it on with a key.
#pragma once
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace game {

class GameFactory;
class LevelRoadService;

class CarTrailer : public engine::Component {
 public:
  float drawbar = 1.8f;                     // m from the hitch to the axle
  engine::Vector3 hitch{0, 0.45f, -0.95f};  // on the bike, m
  float hitchHeight = 0.45f;                // m, on the trailer

  /// A new one behind this bike; it goes with it.
  static engine::Task<> HangOn(engine::Ref<engine::SceneObject> towing, GameFactory& factory);

  void Constructor(const LevelRoadService& road) { _road = &road; }
  /// It stands straight behind this one.
  void Construct(engine::SceneObject& towing);

 protected:
  void OnLateUpdate() override;
  void OnDisabled() override { SetAttached(false); }

 private:
  /// Whoever films the bike makes room for both.
  void SetAttached(bool isAttached);
  void SetSafePosition();
  /// With its axle there.
  void Place(engine::Vector3 axle);

  const LevelRoadService* _road = nullptr;
  engine::Ref<engine::SceneObject> _towing;
};

}  // namespace game
