// Draws the scene. In each frame, this class checks which objects the cameras see, even if nothing
// is drawn. If the frame is drawn, it collects the objects and passes them to the Renderer. Without
// a screen, it never uses OpenGL.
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
  /// The player's rider, whom a warm light follows. If empty, the light follows the first bike or
  /// rider that is drawn.
  Ref<SceneObject> hero;
  /// The bike that has thrown the player off. Empty while the player rides.
  Ref<SceneObject> emptyBike;
  /// Sparks after a crash, or null. While they are set, their light replaces the light that follows
  /// the player.
  Ref<SceneObject> sparks;
  /// Swaps left and right in everything that is drawn.
  bool isMirrored = false;

  /// Sets where cameras draw, such as the window. Cameras with an image of their own ignore it. The
  /// shape of the target also decides which objects are in view. Nothing is drawn before the first
  /// call. Do not call this if there is no screen.
  void SetTarget(DrawTarget target) {
    _target = target;
    _hasTarget = true;
  }
  DrawTarget Target() const { return _target; }
  /// True if there is a screen. Without a screen, code can skip all purely visible effects.
  bool CanDraw() const { return _hasTarget; }

  /// Returns the camera that draws into the window, or none. If there are several, returns the one
  /// with the highest order.
  Ref<Camera> MainCamera() const;

  /// Collects everything that a picture of this camera needs. Call this once for each picture.
  Shot Gather(Camera& camera);
  /// Tells `shot` where the player is.
  void ShowHero(Shot& shot) const;

  /// Prepares all shaders, so that the race does not stutter later. Call this while a loading
  /// screen covers the scene. `within` is the number of seconds for which the loading screen stays.
  /// The scene is not drawn before all shaders are ready. Only the first call has an effect.
  void MakeReady(float within = 0);

  /// Returns the statistics of the main camera's last frame. All values are 0 if nothing was drawn.
  const DrawStatistics& Statistics() const { return _statistics; }
  /// Frees everything that belongs to the window. The next frame creates these things again.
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
  std::unique_ptr<Rehearsal> _rehearsal;  // exists while the shaders are being prepared
  double _rehearsalEnd = 0;               // s of real time at which the preparation must end
  bool _isReady = false;
  DrawStatistics _statistics;
};

}  // namespace engine
