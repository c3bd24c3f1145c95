// Keeps a rival out of the others. Rivals pass through each other, for at great speed both would
// fly; so that nobody sees it, each leaves the other half of the room that is missing, and nobody
// changes lanes through his neighbour.
#pragma once
#include <optional>

#include "bike/car_control.h"
#include "engine/scene/scene.h"
#include "rivals/rival_mind.h"

namespace game {

class Race;

class RivalSpacing : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<RivalMind> mind;
  // m
  float room = 1.3f;          // from rival to rival, across the road
  float besidePlayer = 0.8f;  // who makes no way; near enough to push him
  float behindPlayer = 1.6f;  // there he would hide him from the eye
  float nearby = 9;           // along the road; from there on he makes way,
  float beside = 3;           // and here he has made it
  float lookAhead = 0.5f;     // s more, of the speed by which they close
  float mostAside = 1.5f;

  void Constructor(Race& race) { _race = &race; }

  /// The race is over, and the winner is filmed: nobody rides through the picture of him.
  void PassAtADistance();
  /// From now on he rolls out so far from the winner (m), in the picture of him; it may change. One
  /// who is slow is passed all the same.
  void RideAlong(engine::Vector3 fromWinner);

 protected:
  void OnUpdate() override;
  void OnPhysicsStep() override;

 private:
  void KeepPlace(const engine::RigidBody& winner);
  /// How far to the side for the other, m; he also counts as somebody beside him.
  float WayFor(const CarControl& other, float room);

  Race* _race = nullptr;
  bool _isRaceOver = false;
  std::optional<engine::Vector3> _fromWinner;
  float _side = 0;  // of the winner, on which he passes him: -1 or 1
};

}  // namespace game
