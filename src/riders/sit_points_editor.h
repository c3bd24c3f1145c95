// Helps developers to adjust how the rider sits on a new bike. With --debug, F5 saves the player's
// pose to a file, and F6 loads the file. So you can edit the numbers while the game runs.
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
  // Relative to the part of the bike that is named below, m.
  FIELD(engine::Vector3, Position) = {0, 0, 0};
  FIELD(engine::Vector3, Euler) = {0, 0, 0};  // degrees
};

struct PersonageSavedSitPosition {
  RECORD(PersonageSavedSitPosition);
  FIELD(PointTransform, Pelvis);   // position relative to the seat
  FIELD(PointTransform, LeftArm);  // position relative to the grips
  FIELD(PointTransform, RightArm);
  FIELD(PointTransform, LeftLeg);  // position of the ankles, relative to the pegs
  FIELD(PointTransform, RightLeg);
  FIELD(float, ArmStretch) = 0.9f;  // Seating explains this field and the next three
  FIELD(float, SpineBend) = 20;
  FIELD(float, LegStretch) = 0.9f;
  FIELD(float, TuckedLean) = 0;
};

class SitPointsEditor : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageOnGameMotoSpawner> spawner;
  std::string file = "out/pose.json";

  void Constructor(engine::Input& input) { _input = &input; }

  void CopyPosition() const;
  /// Loads the pose from the file. Values that are missing in the file do not change.
  void PastePosition();

 protected:
  void OnUpdate() override;

 private:
  PersonageSavedSitPosition Read() const;

  engine::Input* _input = nullptr;
};

}  // namespace game
