// Shows a level as in a mirror, as if one drove on the left: its picture, its sound, and where a
// drag leads. Words stay readable. In truth nothing is exchanged: cars, lanes and bikes ride as
// ever.
//
// A level's file says so (IsMirrored). Where players drive on the left at home, the remote value
// UseRHD turns it round: all levels are mirrored then but those.
#pragma once

namespace engine {
class Graphics;
class ModelLibrary;
}  // namespace engine

namespace game {

struct ScriptableAccident;
namespace legacy {
struct FirebaseParameters;
}

class RHDFlipper {
 public:
  RHDFlipper(engine::Graphics& graphics, engine::ModelLibrary& models,
             const legacy::FirebaseParameters& parameters)
      : _graphics(graphics), _models(models), _parameters(parameters) {}

  /// Before the level's scene is loaded: its models depend on it.
  void EnableRhdIfNeed(const ScriptableAccident& level);
  bool IsFlipped() const;
  /// What is on the left of the road and on the right of the picture: -1, else 1.
  float Hand() const { return IsFlipped() ? -1.f : 1.f; }

 private:
  engine::Graphics& _graphics;
  engine::ModelLibrary& _models;
  const legacy::FirebaseParameters& _parameters;
};

}  // namespace game
