/*
 * Copies the rider's pose between the live bike and a JSON file when a key is pressed. One table
 * pairs each point on the bike with its field in the saved record, and both saving and loading
 * loop over it, so the two directions cover the same points. Loading also seats the rider anew,
 * because moving the points alone does not call the code that puts him on the bike.
 */
#include "riders/sit_points_editor.h"

#include "engine/device/files.h"
#include "engine/device/input.h"
#include "engine/log.h"
#include "riders/personage_control.h"
#include "riders/personage_ik_visualizer.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/rig_transforms.h"

namespace game {

namespace {

struct SavedPoint {
  MotoRigTransforms::Point MotoRigTransforms::*point;
  PointTransform PersonageSavedSitPosition::*saved;
};
// The Head point is not listed, so it is neither saved nor changed by loading. A new entry needs a
// field in PersonageSavedSitPosition too.
constexpr SavedPoint SavedPoints[] = {
    {&MotoRigTransforms::Pelvis, &PersonageSavedSitPosition::Pelvis},
    {&MotoRigTransforms::LeftArm, &PersonageSavedSitPosition::LeftArm},
    {&MotoRigTransforms::RightArm, &PersonageSavedSitPosition::RightArm},
    {&MotoRigTransforms::LeftLeg, &PersonageSavedSitPosition::LeftLeg},
    {&MotoRigTransforms::RightLeg, &PersonageSavedSitPosition::RightLeg}};

}  // namespace

void SitPointsEditor::OnUpdate() {
  if (_input->WasPressed(engine::Key::CopyPose)) CopyPosition();
  if (_input->WasPressed(engine::Key::PastePose)) PastePosition();
}

PersonageSavedSitPosition SitPointsEditor::Read() const {
  const MotoRigTransforms& points = spawner->motoBikerSitPosition->Points;
  const Seating& seating = points.Seating;
  PersonageSavedSitPosition pose;
  for (const auto& [point, saved] : SavedPoints) {
    // Local values keep the pose independent of where the bike stands in the world.
    const auto& place = (points.*point)->transform;
    pose.*saved = {.Position = place.LocalPosition(), .Euler = place.LocalEuler()};
  }
  pose.ArmStretch = seating.armStretch;
  pose.SpineBend = seating.spineBend;
  pose.LegStretch = seating.legStretch;
  pose.TuckedLean = seating.tuckedLean;
  return pose;
}

void SitPointsEditor::CopyPosition() const {
  const std::filesystem::path path = file;
  if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
  engine::WriteWholeFile(path, engine::ToJson(Read(), engine::JsonStyle::Pretty) + "\n");
  engine::log::Info("how he sits on this bike stands in {}", file);
}

void SitPointsEditor::PastePosition() {
  const auto text = engine::ReadWholeFile(file);
  if (!text) return engine::log::Info("there is no {}: write one first", file);
  // The live pose fills the record first, so fields absent from the file write back their current
  // values.
  PersonageSavedSitPosition pose = Read();
  engine::ReadJson(pose, *text, file, engine::UnknownKeys::Refuse);
  MotoRigTransforms& points = spawner->motoBikerSitPosition->Points;
  for (const auto& [point, saved] : SavedPoints) {
    auto& place = (points.*point)->transform;
    place.SetLocalPosition((pose.*saved).Position);
    place.SetLocalEuler((pose.*saved).Euler);
  }
  // These go by position, and all four are floats, so a wrong order would still compile.
  points.Seating = {pose.ArmStretch, pose.SpineBend, pose.LegStretch, pose.TuckedLean};
  if (const auto rider = spawner->Personage())
    rider->PersonageIK->PutBikerToMoto(spawner->motoBikerSitPosition, spawner->carControl);
}

}  // namespace game
