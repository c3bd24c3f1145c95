// Drawing in the scene. Every frame it looks who is in view of a camera, also when nobody draws;
// and when the frame is drawn it gathers what is there and hands it to the Renderer. Without a
// screen no graphics are ever touched.
//
//   World world{&services};
//   services.AddInstance(world);
//   services.Add<Graphics>();
//   …
//   graphics.SetTarget({.width = area.width, .height = area.height});  // before the world's frame
//   graphics.air = level.air;                                          // light, sky, fog
//
// In the scene: Camera, MeshRenderer, SkinnedRenderer, GroundGlow, ParticleSystem, TrailRenderer,
// WorldText.
#pragma once
#include <memory>

#include "engine/container/container.h"
#include "engine/render/atmosphere.h"
#include "engine/render/camera.h"
#include "engine/render/quality.h"
#include "engine/render/renderer.h"
#include "engine/scene/world.h"

namespace engine {

class Rehearsal;

class Graphics : public FrameSystem, public IDisposable {
 public:
  explicit Graphics(World& world);
  ~Graphics() override;

  Atmosphere air;
  Quality quality;
  /// The rider whom a warm light accompanies; none: the first MeshRenderer that is sharp.
  Ref<SceneObject> hero;
  /// He flies: nothing may ride before him.
  bool isHeroThrown = false;
  /// Left and right are exchanged in all pictures.
  bool isMirrored = false;

  /// Where cameras without an image of their own draw. Its shape also counts for who is in view.
  /// Nothing is drawn before there is one: without a screen, leave it out.
  void SetTarget(DrawTarget target) {
    _target = target;
    _hasTarget = true;
  }
  DrawTarget Target() const { return _target; }
  /// False without a screen: whoever only makes things to look at may save the work.
  bool CanDraw() const { return _hasTarget; }

  /// The one that draws into the window; of several the last in their order. May be none.
  Ref<Camera> MainCamera() const;

  /// Afterwards no picture waits for a driver: to be called while a curtain covers the scene, and
  /// for how long it still will, in real seconds. Until all is ready the scene is not drawn. Does
  /// nothing the second time.
  void MakeReady(float within = 0);

  /// Of the main camera's last picture; zeros if none was drawn.
  const DrawStatistics& Statistics() const { return _statistics; }
  /// Frees everything that belongs to the window. The next drawn frame makes it anew.
  void Release();

  void Look() override;
  void Draw() override;
  void Dispose() override;

 private:
  void Draw(Camera& camera);
  void FollowQuality();
  void Rehearse();
  float WidthToHeight(const Camera& camera) const;
  View ViewOf(const Camera& camera) const;

  World* _world;
  DrawTarget _target{.width = 720, .height = 1280};
  bool _hasTarget = false;
  std::unique_ptr<Renderer> _renderer;
  std::unique_ptr<Rehearsal> _rehearsal;  // while it goes on
  double _rehearsalEnd = 0;               // real time
  bool _isReady = false;
  DrawStatistics _statistics;
};

}  // namespace engine
