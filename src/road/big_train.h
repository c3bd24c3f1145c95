// An express on its own rails beside the road. It waits far out in the land, comes toward the
// player and roars past, on any level: it closes no lane, and nobody can ride into it.
#pragma once
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"
#include "road/rail_track.h"

namespace game {

class Race;

class BigTrain : public engine::Component {
 public:
  struct Coach {
    engine::Ref<engine::SceneObject> object;
    float middle;         // m behind the front of the train
    float halfWheelbase;  // m
  };
  // --- set by the template
  std::vector<Coach> coaches;
  float length = 0;  // m
  float speed = 45;  // m/s
  engine::Ref<engine::AudioSource> horn, rolling;

  void Constructor(Race& race) { _race = &race; }
  /// Where it waits, and goes.
  void Initialize(const RailTrack& track);

 protected:
  void OnUpdate() override;

 private:
  bool IsTimeToGo(float playerZ) const;
  void Place();

  Race* _race = nullptr;
  RailTrack _track;
  float _way = 0;  // m, of its front along the track
  bool _isRolling = false, _hasHonked = false;
};

}  // namespace game
