// Draws the scene. Each frame it checks which objects the cameras see, even if nothing is drawn. If
// the frame is drawn, it collects the objects and passes them to the Renderer. Without a screen it
// never uses OpenGL.
//
//   World world{&services};
//   services.AddInstance(world);
//   services.Add<Graphics>();
//   …
//   graphics.SetTarget({.width = area.width, .height = area.height});  // before the world's frame
//   graphics.air = level.air;                                          // light, sky, fog
//
// Components that can be drawn: MeshRenderer, SkinnedRenderer, GroundGlow, ParticleSystem,
// TrailRenderer, WorldText. They are seen through a Camera.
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
  /// The player's rider, who is followed by a warm light. If empty, the first MeshRenderer with
  /// `isSharp` counts.
  Ref<SceneObject> hero;
  /// True while the player is thrown off the bike in a crash. Riders in front of the player then
  /// disappear.
  bool isHeroThrown = false;
  /// Swaps left and right in everything that is drawn.
  bool isMirrored = false;

  /// Sets where cameras without their own image draw. Its shape also decides what is in view.
  /// Nothing is drawn before this call, so leave it out without a screen.
  void SetTarget(DrawTarget target) {
    _target = target;
    _hasTarget = true;
  }
  DrawTarget Target() const { return _target; }
  /// False without a screen. Code that only creates visible effects can then skip its work.
  bool CanDraw() const { return _hasTarget; }

  /// Returns the camera that draws into the window, or none. If there are several, the one with the
  /// highest order.
  Ref<Camera> MainCamera() const;

  /// Prepares all shaders, so that the race does not stutter later. Call it while a loading screen
  /// covers the scene. `within` is how many more seconds it will do so. The scene is not
  /// drawn until all is ready. Only the first call has an effect.
  void MakeReady(float within = 0);

  /// Statistics of the last frame of the main camera, or zeros if none was drawn.
  const DrawStatistics& Statistics() const { return _statistics; }
  /// Frees everything that belongs to the window. The next frame creates it again.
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
  std::unique_ptr<Rehearsal> _rehearsal;  // set while shaders are being prepared
  double _rehearsalEnd = 0;               // real time
  bool _isReady = false;
  DrawStatistics _statistics;
};

}  // namespace engine
