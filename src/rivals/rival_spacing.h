// Keeps rivals from riding through each other. Rivals cannot collide with each other, because at
// high speed both bikes would fly into the air. Instead, they move aside for each other and for the
// player. A rival only comes closer to the player to push or to fight.
//
// In three cases, a rival has a fixed place near the player and does not steer: in a blow, in the
// fall after a knockout, and beside the winner. FindPlace chooses the place, and GoTo moves the
// rival.
#pragma once
#include <optional>

#include "bike/car_control.h"
#include "engine/scene/scene.h"
#include "rivals/rival_mind.h"

namespace game {

class Race;
class RivalRage;
class SteerTargetSetter;

class RivalSpacing : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<RivalMind> mind;
  engine::Ref<RivalRage> rage;
  engine::Ref<SteerTargetSetter> steerTarget;
  float room = 1.3f;  // sideways distance that two rivals keep from each other, m
  // Sideways distance that a rival keeps from the player, m. With less, the rival would hide the
  // player from the camera.
  float besidePlayer = 1.6f;
  // The rival begins to make room when the other bike is this many metres ahead or behind.
  float nearby = 9;
  // The rival must have finished making room when the other bike is this many metres ahead or
  // behind.
  float beside = 3;
  // A faster rival who comes from behind begins to make room this many seconds earlier.
  float lookAhead = 0.5f;
  float mostAside = 1.5f;  // farthest that the rival moves aside to make room, m

  void Constructor(Race& race) { _race = &race; }

  /// Brings the rival beside the player before a blow between the two lands. `aside`: where the
  /// rival is then, m to the right of the player. `seconds`: until the blow lands. `fastest`: how
  /// fast the rival may move to the side, m/s. 0 seconds end this.
  void MeetBlow(float aside, float seconds, float fastest);
  /// Lets the bike of a rival who was knocked out slide beside the player and fall back for some
  /// seconds. Otherwise a fast player would pass the bike at once and see nothing. The bike begins
  /// `behind` metres behind the player. If `behind` is negative, it begins ahead of the player.
  void SlidePast(float seconds, float behind);

  /// Call this after the finish. The rival then passes the winner at a distance and does not hide
  /// the winner from the camera.
  void PassAtADistance();
  /// Keeps the rival at this place, measured from the winner in metres, so that the camera shows
  /// both. Can be called again with another place. Does nothing if the winner is slow.
  void RideAlong(engine::Vector3 fromWinner);

 protected:
  void OnUpdate() override;
  void OnPhysicsStep() override;

 private:
  /// A place near the player to which the rival is moved without steering.
  struct Place {
    engine::Vector3 fromPlayer;  // m
    float seconds = 0.2f;        // time to get there, s
    float fastest = 12;          // how fast the rival may move to the side, m/s
  };
  std::optional<Place> FindPlace(const CarControl& player) const;
  void GoTo(const Place& place, const CarControl& player);
  void PassWinner(const CarControl& winner);
  void KeepOffOthers(const CarControl& player);
  void KeepOff(const CarControl& other, float length, float aside);
  /// Returns how far to move aside for the other bike, m. If that bike is near, also adds it to
  /// `mind->Neighbours`.
  float ShiftFor(const CarControl& other, float room);

  Race* _race = nullptr;
  std::optional<engine::Vector3> _fromWinner;
  // The next blow between the player and this rival, see MeetBlow.
  struct {
    float aside = 0, fastest = 0;
    double landsAt = 0;  // game time, s
  } _blow;
  // The fall of this rival, see SlidePast.
  struct {
    float seconds = 0, behind = 0;
    double endsAt = 0;  // game time, s
  } _slide;
  // Side on which the rival passes the winner: 1 is right, -1 is left. 0 before the finish.
  float _side = 0;
};

}  // namespace game
