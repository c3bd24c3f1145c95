// For whoever makes bikes, on the player's bike with --debug: F5 writes how the rider sits on it
// into a file, F6 reads it back, so the numbers can be tried while the game runs.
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
  FIELD(engine::Vector3, Position) = {0, 0, 0};  // m, from the place on the bike that it goes with
  FIELD(engine::Vector3, Euler) = {0, 0, 0};     // degrees
};

struct PersonageSavedSitPosition {
  RECORD(PersonageSavedSitPosition);
  FIELD(PointTransform, Pelvis);   // from the seat
  FIELD(PointTransform, LeftArm);  // from the grips
  FIELD(PointTransform, RightArm);
  FIELD(PointTransform, LeftLeg);  // from the pegs, to the ankles
  FIELD(PointTransform, RightLeg);
  FIELD(float, ArmStretch) = 0.9f;  // from here on: see Seating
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
  /// What the file leaves out stays as it is.
  void PastePosition();

 protected:
  void OnUpdate() override;

 private:
  PersonageSavedSitPosition Read() const;

  engine::Input* _input = nullptr;
};

}  // namespace game
