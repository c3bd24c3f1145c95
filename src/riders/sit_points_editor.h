// Lets developers adjust how the rider sits on a new bike. With --debug, F5 saves the pose of the
// player's rider to a file, and F6 loads it. So you can change the numbers in the file while the
// game runs.
#pragma once
#include "engine/content/record.h"
#include "engine/scene/scene.h"

namespace engine {
class Input;
}
namespace game {

class MotoBikerSitPosition;
class PersonageOnGameMotoSpawner;

struct PointTransform {
  RECORD(PointTransform);
  // Position of the pelvis, a hand or a foot, measured from a part of the bike, m.
  FIELD(engine::Vector3, Position) = {0, 0, 0};
  FIELD(engine::Vector3, Euler) = {0, 0, 0};  // degrees
};

struct PersonageSavedSitPosition {
  RECORD(PersonageSavedSitPosition);
  FIELD(PointTransform, Pelvis);   // measured from the seat
  FIELD(PointTransform, LeftArm);  // measured from the grips
  FIELD(PointTransform, RightArm);
  FIELD(PointTransform, LeftLeg);  // where the ankles are, measured from the pegs
  FIELD(PointTransform, RightLeg);
  FIELD(float, ArmStretch) = 0.9f;  // length of the seated arms as a share of straight arms
  FIELD(float, SpineBend) = 20;     // how much the back bends from seat to neck, degrees
  FIELD(float, LegStretch) = 0.9f;  // longest that a leg may get, as a share of a straight leg
  // How far a ducked rider leans forward, degrees from upright; 0 keeps the usual lean.
  FIELD(float, TuckedLean) = 0;
};

class SitPointsEditor : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageOnGameMotoSpawner> spawner;
  std::string file = "out/pose.json";

  void Constructor(engine::Input& input) { _input = &input; }

  void CopyPosition() const;
  /// Loads the pose from the file. A value that the file lacks stays as it is.
  void PastePosition();

 protected:
  void OnUpdate() override;

 private:
  PersonageSavedSitPosition Read() const;

  engine::Input* _input = nullptr;
};

}  // namespace game
