// The base class of all components that draw something in the scene.
#pragma once
#include "engine/bounds.h"
#include "engine/render/shot.h"
#include "engine/scene/scene.h"

namespace engine {

/// Returns the topmost parent of an object, for example the bike to which a lamp belongs. All parts
/// with the same topmost parent fade together.
const void* WholeOf(const SceneObject& part);

class SceneRenderer : public Component {
 public:
  /// Opacity, from 0 (invisible) to 1 (solid). Only works for meshes and exhaust flames.
  float share = 1;

  virtual Bounds WorldBounds() const = 0;
  /// Adds the object to the frame. `shot` is only valid during this frame.
  virtual void Gather(Shot& shot) = 0;
};

/// Reports when the object comes into view of a camera or leaves it. This also works if nothing is
/// drawn. Only objects with this class are checked, because checking all of them would take too
/// long.
class WatchedRenderer : public SceneRenderer {
 public:
  /// Raised at most once a frame. An object that is switched off leaves the view without an event.
  /// When the object is back in view, BecameVisible is raised again.
  Event<> BecameVisible, BecameInvisible;
  bool IsVisible() const { return _isVisible; }

 private:
  friend class Graphics;
  void Look(bool isSeen);
  bool _isVisible = false;
};

}  // namespace engine
