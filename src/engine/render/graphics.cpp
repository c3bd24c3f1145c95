#include "engine/render/graphics.h"

#include <algorithm>

#include "engine/render/gl.h"
#include "engine/render/rehearsal.h"
#include "engine/render/scene_renderer.h"

namespace engine {

namespace {
void Clear(const DrawTarget& target) {
  glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
}
}  // namespace

Graphics::Graphics(World& world) : _world(&world) {
  world.AddSystem(*this);
}

Graphics::~Graphics() {
  Dispose();
}

void Graphics::Dispose() {
  if (_world) _world->RemoveSystem(*this);
  _world = nullptr;
  Release();
}

float Graphics::WidthToHeight(const Camera& camera) const {
  const int width = camera.image ? camera.image->Width() : _target.width;
  const int height = camera.image ? camera.image->Height() : _target.height;
  return float(std::max(width, 1)) / float(std::max(height, 1));
}

Ref<Camera> Graphics::MainCamera() const {
  Ref<Camera> main;
  if (!_world) return main;
  for (const auto& camera : _world->FindAll<Camera>())
    if (!camera->image && (!main || camera->order >= main->order)) main = camera;
  return main;
}

View Graphics::ViewOf(const Camera& camera) const {
  View view = camera.GetView();
  view.isMirrored = isMirrored;
  return view;
}

void Graphics::Look() {
  struct Eye {
    Frustum frustum;
    uint32_t layers;
  };
  std::vector<Eye> eyes;
  for (const auto& camera : _world->FindAll<Camera>()) {
    camera->MeasureVelocity();
    camera->BeforeCulling();
    if (camera) eyes.push_back({Frustum(ViewOf(*camera), WidthToHeight(*camera)), camera->layers});
  }
  // Also checks objects that are switched off. They count as not visible.
  for (const auto& thing : _world->FindAll<WatchedRenderer>(true)) {
    if (!thing) continue;  // an event of an earlier object has destroyed this one
    if (!thing->IsActive()) {
      thing->_isVisible = false;
      continue;
    }
    const Bounds bounds = thing->WorldBounds();
    const uint32_t layer = 1u << (thing->object.layer & 31);
    thing->Look(std::any_of(eyes.begin(), eyes.end(), [&](const Eye& eye) {
      return (eye.layers & layer) && eye.frustum.MaySee(bounds);
    }));
  }
}

void Graphics::Draw() {
  if (!_hasTarget) return;
  if (_rehearsal) {
    FollowQuality();
    Rehearse();
    if (_rehearsal) return;
  }
  std::vector<Ref<Camera>> cameras = _world->FindAll<Camera>();
  std::sort(cameras.begin(), cameras.end(),
            [](const auto& a, const auto& b) { return a->order < b->order; });
  for (const auto& camera : cameras)
    if (camera) Draw(*camera);
}

void Graphics::Release() {
  _renderer.reset();
  _rehearsal.reset();
  _isReady = false;
}

void Graphics::MakeReady(float within) {
  if (_isReady) return;
  _isReady = true;
  _rehearsal = std::make_unique<Rehearsal>();
  _rehearsalEnd = Time::RealNow() + within;
}

/// Prepares the shaders. Draws only a few steps in each frame, so that sound and touches are not
/// delayed.
void Graphics::Rehearse() {
  // Size of the tiny images, in pixels. This size, its half and its quarter must not be powers of
  // two. For such textures, drivers compile special shaders that a real screen never uses.
  constexpr int Width = 120, Height = 216;
  constexpr double LongestFrame = 0.1;  // s that a slow machine may need for a frame
  const int pictures = std::max(int((_rehearsalEnd - Time::RealNow()) / LongestFrame), 1);
  for (int steps = (_rehearsal->StepsLeft() + pictures - 1) / pictures; steps > 0; --steps) {
    const Shot& shot = _rehearsal->Next();
    if (shot.isCutOut)
      _renderer->Draw(shot, DrawnImage(Width, Height).Target());
    else
      _renderer->Draw(shot, {_target.framebuffer, Width, Height, _target.x, _target.y});
  }
  if (_rehearsal->StepsLeft() == 0) _rehearsal.reset();
}

/// Creates the renderer when first needed. If the quality changed, prepares its shaders at once.
/// Otherwise the next race would stutter.
void Graphics::FollowQuality() {
  if (!_renderer)
    _renderer = std::make_unique<Renderer>(quality);
  else if (_renderer->SetQuality(quality))
    _rehearsal = std::make_unique<Rehearsal>();
}

namespace {

/// Draws scenery lower or farther away if it is more than `slope` metres higher than the camera for
/// each metre ahead. Vehicles, riders and the ground always stay where they are.
void Lower(DrawnMesh& thing, Vector3 eye, float slope) {
  if (!thing.mesh || thing.material || !thing.bones.empty() || thing.shade != Shade::None) return;
  constexpr float Nearest = 1;  // m; closer things count as this far away
  const Bounds bounds = thing.WorldBounds();
  const Vector3 low = bounds.min - eye, high = bounds.max - eye;
  const float away = std::max((low.z + high.z) / 2, Nearest), tooHigh = high.y - slope * away;
  if (high.z < Nearest || tooHigh <= 0) return;
  // Bridges and balloons would look wrong if they sank into the ground. They stand farther away
  // instead. They keep a share of their distance, and so their order.
  constexpr float KeptDistance = 0.25f;
  constexpr float HighestBridge = 20;  // m above the camera
  const bool isFloating = low.y > slope * away / 2;
  const bool isOnRoad = low.x < 0 && high.x > 0 && high.y < HighestBridge;
  const bool isBridge = isOnRoad && high.z - low.z < (high.x - low.x) / 2;
  Vector3 move = Zero;
  if (!isFloating && !isOnRoad)
    move.y = -tooHigh;
  else if (isFloating || isBridge)
    move.z = high.y / slope - (1 - KeptDistance) * away;
  thing.pose[3] += Vector4(move, 0);
  if (!thing.reach.IsEmpty()) thing.reach = {thing.reach.min + move, thing.reach.max + move};
}

}  // namespace

void Graphics::ShowHero(Shot& shot) const {
  if (!hero) return;
  shot.hero = hero->transform.Position();
  shot.heroWhole = WholeOf(*hero);
  if (emptyBike) shot.emptyBike = WholeOf(*emptyBike);
}

Shot Graphics::Gather(Camera& camera) {
  Shot shot;
  shot.view = ViewOf(camera);
  shot.air = camera.air ? *camera.air : air;
  shot.time = Time::Now();
  shot.realTime = Time::RealNow();
  shot.isCutOut = camera.image != nullptr;
  shot.isCut = std::exchange(camera._isNewView, false) && !shot.isCutOut;
  // Also collects objects out of view, because their shadows or reflections may be visible.
  for (const auto& thing : _world->FindAll<SceneRenderer>())
    if (camera.layers & (1u << (thing->object.layer & 31))) thing->Gather(shot);
  if (camera.highestScenery < 90) {
    const float slope = std::tan(camera.highestScenery * DegreesToRadians);
    for (DrawnMesh& thing : shot.meshes) Lower(thing, shot.view.eye.position, slope);
  }
  if (hero && !camera.image) {
    ShowHero(shot);
    if (sparks) shot.sparks = sparks->transform.Position();
  } else {
    // Looks for the body of a bike. Skips bikes out of sight, such as the one in the lobby behind a
    // window.
    for (const DrawnMesh& mesh : shot.meshes) {
      const Vector3 place(mesh.pose[3]);
      if (!mesh.isSharp || mesh.shade != Shade::Cast ||
          Length(place - shot.view.eye.position) > camera.farthest)
        continue;
      shot.hero = place;
      shot.heroWhole = mesh.whole;
      break;
    }
  }
  return shot;
}

void Graphics::Draw(Camera& camera) {
  FollowQuality();
  if (camera.layers == 0) return Clear(_target);
  camera.BeforeDrawing();
  _renderer->Draw(Gather(camera), camera.image ? camera.image->Target() : _target);
  if (!camera.image) _statistics = _renderer->Statistics();
  camera.AfterDrawing();
}

}  // namespace engine
