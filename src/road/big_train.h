// An express train on rails beside the road. It waits far ahead, drives toward the player and roars
// past. Any level can have one, because the train closes no lane and no bike can hit it.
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
    float middle;         // m from the front of the train to the middle of the coach
    float halfWheelbase;  // half the distance between the coach's axles, m
  };
  // --- set by the template
  std::vector<Coach> coaches;
  float length = 0;  // length of the whole train, m
  float speed = 45;  // m/s
  engine::Ref<engine::AudioSource> horn, rolling;

  void Constructor(Race& race) { _race = &race; }
  /// Puts the train at the start of `track`, where it waits for the player.
  void Initialize(const RailTrack& track);

 protected:
  void OnUpdate() override;

 private:
  bool IsTimeToGo(float playerZ) const;
  void Place();

  Race* _race = nullptr;
  RailTrack _track;
  float _drivenDistance = 0;  // m from the start of the track to the front of the train
  bool _isRolling = false, _hasHonked = false;
};

}  // namespace game
