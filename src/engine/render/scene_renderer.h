// The base of everything in the scene that can be seen: it knows where it is.
#pragma once
#include "engine/bounds.h"
#include "engine/render/shot.h"
#include "engine/scene/scene.h"

namespace engine {

/// The bike or rider that something is part of: see DrawnMesh.
const void* WholeOf(const SceneObject& part);

class SceneRenderer : public Component {
 public:
  /// How much of it is seen: below 1 one looks through it. For meshes and flames.
  float share = 1;

  virtual Bounds WorldBounds() const = 0;
  /// Adds what it shows to a picture. `shot` is used up before the next frame.
  virtual void Gather(Shot& shot) = 0;
};

/// Tells when it comes into view of a camera and when it leaves. That is computed from the cameras'
/// poses, so it also happens when nobody draws. Nobody looks for the others: there are hundreds.
class WatchedRenderer : public SceneRenderer {
 public:
  /// Told once a frame at most. What is switched off while it is seen leaves silently, and comes
  /// into view anew when it is back.
  Event<> BecameVisible, BecameInvisible;
  bool IsVisible() const { return _isVisible; }

 private:
  friend class Graphics;
  void Look(bool isSeen);
  bool _isVisible = false;
};

}  // namespace engine
