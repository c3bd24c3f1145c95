// Mirrors a level for players who are used to driving on the left. This mirrors the image, the
// sound and the steering, but not the text. The rest of the game does not change.
//
// The player chooses the side in the settings, for all levels. Until then UseRHD in
// data/firebase_parameters.h decides. By default, cars drive on the right.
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

  /// Mirrors the level if the player has chosen to drive on the left. Call this before the scene is
  /// loaded, because models with texts have a special version for mirrored levels.
  void EnableRhdIfNeed();
  /// Shows the picture without mirroring, for menus without a road.
  void ShowAsItIs() { Mirror(false); }
  bool IsFlipped() const;
  /// Returns -1 if the image is mirrored, otherwise 1. Multiply x by this to find out on which side
  /// of the screen something appears.
  float Hand() const { return IsFlipped() ? -1.f : 1.f; }

  /// True if players may choose the side of the road.
  bool IsEnableFeature() const;
  bool DrivesOnLeft() const;
  /// Saves the player's choice. The choice applies from the next level that is loaded.
  void DriveOnLeft(bool isLeft);

 private:
  void Mirror(bool isMirrored);

  engine::Graphics& _graphics;
  engine::ModelLibrary& _models;
  const legacy::FirebaseParameters& _parameters;
  engine::SettingsStore& _settings;
};

}  // namespace game
