// Shows a level as in a mirror, as if one drove on the left: its picture, its sound, and where a
// drag leads. Words stay readable. In truth nothing is exchanged: cars, lanes and bikes ride as
// ever.
//
// Whoever wants to drive on the left says it in the settings, for all levels. Until then UseRHD in
// data/firebase_parameters.h holds: he drives on the right.
#pragma once

namespace engine {
class Graphics;
class ModelLibrary;
class SettingsStore;
}  // namespace engine

namespace game {

namespace legacy {
struct FirebaseParameters;
}

class RHDFlipper {
 public:
  RHDFlipper(engine::Graphics& graphics, engine::ModelLibrary& models,
             const legacy::FirebaseParameters& parameters, engine::SettingsStore& settings)
      : _graphics(graphics), _models(models), _parameters(parameters), _settings(settings) {}

  /// Before the level's scene is loaded: its models depend on it.
  void EnableRhdIfNeed();
  /// Where there is no road: in a menu of its own.
  void ShowAsItIs() { Mirror(false); }
  bool IsFlipped() const;
  /// What is on the left of the road and on the right of the picture: -1, else 1.
  float Hand() const { return IsFlipped() ? -1.f : 1.f; }

  /// Players may choose.
  bool IsEnableFeature() const;
  bool DrivesOnLeft() const;
  /// Kept for the next time. It counts from the next level that is loaded.
  void DriveOnLeft(bool isLeft);

 private:
  void Mirror(bool isMirrored);

  engine::Graphics& _graphics;
  engine::ModelLibrary& _models;
  const legacy::FirebaseParameters& _parameters;
  engine::SettingsStore& _settings;
};

}  // namespace game
