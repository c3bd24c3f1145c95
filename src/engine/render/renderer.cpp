#include "engine/render/renderer.h"

#include <algorithm>
#include <chrono>
#include <utility>

#include "engine/render/batches.h"
#include "engine/render/bloom.h"
#include "engine/render/canvases.h"
#include "engine/render/cards.h"
#include "engine/render/finish.h"
#include "engine/render/grain.h"
#include "engine/render/lettering.h"
#include "engine/render/shadow_map.h"
#include "engine/render/sky.h"
#include "engine/render/speed_blur.h"

namespace engine {

// --- images to draw into

struct DrawnImage::Parts {
  gl::Canvas canvas;
};

DrawnImage::DrawnImage(int width, int height) : _width(width), _height(height) {}
DrawnImage::~DrawnImage() = default;

void DrawnImage::Resize(int width, int height) {
  if (width == _width && height == _height) return;
  _parts.reset();
  _width = width;
  _height = height;
}

unsigned DrawnImage::Framebuffer() {
  if (!_parts) _parts = std::make_unique<Parts>(gl::Canvas(_width, _height, {}));
  return _parts->canvas.Id();
}
unsigned DrawnImage::Texture() {
  Framebuffer();
  return _parts->canvas.Picture().Id();
}

// --- drawing a frame, pass by pass

class Renderer::Work {
 public:
  explicit Work(const Quality& first);

  void Draw(const Shot& shot, DrawTarget target);
  /// Changes to a quality with the same shaders.
  void ChangeTo(const Quality& other) {
    quality = other;
    _canvases = {};
  }

  Quality quality;
  DrawStatistics statistics;
  bool isMeasuring = false;

 private:
  using Layer = Cards::Layer;
  /// Everything to draw in a frame, as batches for each pass, nearest first.
  struct Things {
    std::vector<Batch> solid, ground, sharp, seeThrough, fading, mirrored, casters;
  };

  void DrawOnce(const Shot& shot, DrawTarget target);
  Things Gather(const Shot& shot, const Canvases& canvases, int lastCalls);
  void DrawPicture(const Shot& shot, const Things& things, Canvases& canvases, DrawTarget target);
  void DrawMirror(const Shot& shot, const std::vector<Batch>& mirrored, Canvases& canvases);
  void FinishPicture(const Shot& shot, Canvases& canvases, DrawTarget target);
  void DrawCutOut(const Shot& shot, const Things& things, const Canvases& canvases,
                  DrawTarget target);

  void BeginWorld(const Atmosphere& air, const Canvases& canvases);
  void DrawNearestFirst(const std::vector<Batch>& solid);
  void DrawLights(const Shot& shot, const std::vector<Batch>& seeThrough, int height);
  void DrawFading(const std::vector<Batch>& fading);
  void DrawGroundCards();
  void DrawCards(Layer layer) { Count(_cards.Draw(layer)); }
  static void Begin(DrawTarget target);

  /// Draws a pass. While measuring is on, also measures its time.
  void Pass(const char* name, const auto& draw);
  void Count(int triangles);
  /// Lets a software renderer start drawing while the game prepares the rest. Does nothing with a
  /// graphics chip, which this would slow down.
  void HandOver() const {
    if (_isDrawnByProcessor) glFlush();
  }

  const bool _isDrawnByProcessor = IsDrawnByProcessor();
  std::chrono::steady_clock::time_point _passStart;

  gl::Texture _grain;
  CanvasesBySize _canvases;
  Frame _frame;
  ClearView _clearView;
  ThingsInSight _inSight;
  Batches _batches;
  ShadowMap _shadows;
  RoadMirror _mirror;
  Sky _sky;
  // Reflected sky for images in the user interface. These images have their own light.
  SkyRamp _cutOutRamp;
  Cards _cards;
  Lettering _lettering;
  SpeedBlur _speed;
  Bloom _bloom;
  Finish _finish;
};

Renderer::Work::Work(const Quality& first)
    : quality(first),
      _grain(MakeGrain()),
      _inSight(quality),
      _batches(quality, _frame, statistics),
      _shadows(quality.hasShadowMap),
      _mirror(quality.mirror),
      _speed(quality.blurSamples),
      _finish(quality) {
  if (!quality.hasLightPerPixel || _isDrawnByProcessor) _grain.PickOneSize();
}

void Renderer::Work::Draw(const Shot& shot, DrawTarget target) {
  if (target.width <= 0 || target.height <= 0) return;
  // Draws the first picture after a cut twice. The first time, the road still has the light and the
  // reflections of the old view. If it reflects no last picture, only the light has to be found
  // out. A small picture is enough for that.
  if (shot.isCut) {
    constexpr int EnoughWidth = 180;  // pixels; shows even a small part of the sun
    DrawTarget first = target;
    if (quality.mirror != Quality::Mirror::LastPicture)
      first.width = std::min(target.width, EnoughWidth);
    first.height = std::max(target.height * first.width / target.width, 1);
    DrawOnce(shot, first);
  }
  DrawOnce(shot, target);
}

void Renderer::Work::DrawOnce(const Shot& shot, DrawTarget target) {
  _passStart = std::chrono::steady_clock::now();
  _canvases.NextFrame();
  Canvases& canvases = _canvases.Get(target.width, target.height, shot.isCutOut, quality);
  const int lastCalls = std::exchange(statistics, {}).calls;
  const Things things = Gather(shot, canvases, lastCalls);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glDepthMask(GL_TRUE);
  glEnable(GL_CULL_FACE);
  glCullFace(GL_BACK);
  if (quality.hasShadowMap) Pass("shadows", [&] { _shadows.Draw(things.casters, _batches); });
  if (shot.isCutOut)
    DrawCutOut(shot, things, canvases, target);
  else
    DrawPicture(shot, things, canvases, target);
  glDisable(GL_CULL_FACE);
  glBindVertexArray(0);
}

void Renderer::Work::DrawPicture(const Shot& shot, const Things& things, Canvases& canvases,
                                 DrawTarget target) {
  DrawMirror(shot, things.mirrored, canvases);
  // Everything drawn from here up to the pass "speed" is blurred when the camera moves fast.
  // Otherwise, bikes and riders are drawn before the ground, because they hide much of it.
  const bool isBlurred = _speed.IsSeen(_frame, shot.view);
  const auto drawPlayer = [&] { Pass("player", [&] { _batches.Draw(things.sharp); }); };
  BeginWorld(shot.air, canvases);
  Pass("things", [&] {
    DrawNearestFirst(things.solid);
    glStencilFunc(GL_ALWAYS, Batches::Standing, 0xFF);
    _sky.LookForSun(shot.air, _frame.IsSunOnScreen(shot.air), shot.isCut);
  });
  if (!isBlurred) drawPlayer();
  Pass("ground", [&] { _batches.Draw(things.ground); });
  Pass("sky", [&] { _sky.Draw(shot.air, false); });
  Pass("ground cards", [&] { DrawGroundCards(); });
  if (isBlurred) {
    Pass("speed", [&] {
      _speed.Draw(canvases, _frame, shot.view);
      HandOver();
    });
    drawPlayer();
  }
  // Everything drawn from here on stays sharp, too: flames and stars.
  Pass("lights and stars", [&] {
    DrawLights(shot, things.seeThrough, canvases.height);
    Count(_lettering.Draw(shot));
    DrawCards(Layer::Covering);
    DrawCards(Layer::Added);
  });
  if (!things.fading.empty()) Pass("what fades", [&] { DrawFading(things.fading); });
  FinishPicture(shot, canvases, target);
}

/// Draws what the wet road reflects. With Mirror::LastPicture, FinishPicture has drawn all of it
/// but the bikes.
void Renderer::Work::DrawMirror(const Shot& shot, const std::vector<Batch>& mirrored,
                                Canvases& canvases) {
  if (quality.mirror == Quality::Mirror::World) {
    Pass("mirrored world",
         [&] { _mirror.DrawWorld(canvases.mirror, mirrored, _batches, _sky, shot.air); });
    Pass("smear", [&] { _mirror.Smear(canvases.mirror, _frame, shot.view); });
  }
  if (quality.mirror == Quality::Mirror::LastPicture && !mirrored.empty())
    Pass("bikes in the mirror", [&] { _mirror.DrawBikes(canvases.mirror, mirrored, _batches); });
}

/// Changes the picture as a whole: adds the bloom, smooths edges and grades the colours.
void Renderer::Work::FinishPicture(const Shot& shot, Canvases& canvases, DrawTarget target) {
  if (canvases.resolved) canvases.world.ResolveTo(canvases.resolved);
  glDisable(GL_DEPTH_TEST);
  const gl::Texture* picture = &canvases.Picture();
  const gl::Texture* bloom = nullptr;
  if (quality.mirror == Quality::Mirror::LastPicture)
    Pass("picture turned over",
         [&] { _mirror.TurnOver(*picture, canvases.mirror, _frame, shot.view); });
  Pass("bloom", [&] {
    constexpr float Halo = 0.2f;
    bloom = &_bloom.Make(
        *picture, canvases.bloom, _frame.SunOnScreen(shot.air),
        ToLinear(shot.air.SunPath) * (Halo * _sky.SunShare() * std::min(shot.air.SunRadius, 1.f)));
  });
  Pass("soft edges", [&] { picture = &_finish.Smooth(*picture, *bloom, shot); });
  Pass("last pass", [&] {
    Begin(target);
    _finish.Draw(*picture, *bloom, shot);
  });
}

void Renderer::Work::DrawCutOut(const Shot& shot, const Things& things, const Canvases& canvases,
                                DrawTarget target) {
  canvases.world.Begin();
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  _batches.Draw(things.solid);
  _batches.Draw(things.sharp);
  glDisable(GL_DEPTH_TEST);
  const gl::Texture& picture = canvases.world.Picture();
  const gl::Texture& bloom = _bloom.Make(picture, canvases.bloom);
  Begin(target);
  _finish.DrawCutOut(picture, canvases.world.DepthPicture(), bloom, shot);
}

// --- functions that the passes use

Renderer::Work::Things Renderer::Work::Gather(const Shot& shot, const Canvases& canvases,
                                              int lastCalls) {
  Things things;
  Pass("gathering", [&] {
    _shadows.Fit(shot);
    _frame.Follow(shot, canvases.width, canvases.height, quality, _shadows,
                  shot.isCutOut ? 1 : _sky.SunShare());
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    if (shot.isCutOut)
      _cutOutRamp.Follow(shot.air);
    else
      _sky.Follow(shot.air, _grain.Id(), shot.view.eye.rotation * Forward, shot.isCut);

    _clearView.Look(shot);
    _inSight.Choose(shot, canvases.Aspect(), lastCalls, _clearView, _shadows, _mirror);
    _cards.Gather(shot, _clearView, quality.hasShadowMap);
    _batches.Begin();
    things.solid = _batches.Gather(_inSight.solid);
    things.ground = _batches.Gather(_inSight.ground);
    things.sharp = _batches.Gather(_inSight.sharp);
    things.seeThrough = _batches.GatherInOrder(_inSight.seeThrough);
    things.fading = _batches.Gather(_inSight.fading);
    if (!shot.isCutOut) things.mirrored = _batches.Gather(_inSight.mirrored);
    things.casters = _batches.Gather(_inSight.casters);
    _batches.Upload({.skyRamp = shot.isCutOut ? _cutOutRamp.Id() : _sky.Ramp(),
                     .grain = _grain.Id(),
                     .shadows = _shadows.Depths(),
                     .nearestCasters = _shadows.NearestCasters(),
                     .mirror = canvases.mirror.smeared.Picture().Id()});
  });
  return things;
}

void Renderer::Work::BeginWorld(const Atmosphere& air, const Canvases& canvases) {
  canvases.world.Begin();
  const Vector4 fog(glm::sqrt(ToLinear(air.Fog)), 0);
  glClearColor(fog.r, fog.g, fog.b, 0);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  glEnable(GL_STENCIL_TEST);  // see Batches::Mark
  glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
}

/// Draws near objects first, because they hide most of the others.
void Renderer::Work::DrawNearestFirst(const std::vector<Batch>& solid) {
  const auto all = std::span(solid);
  const size_t nearCount = solid.size() / 3;
  _batches.Draw(all.first(nearCount));
  // Near objects with detailed lighting take long to draw. So a software renderer starts to draw
  // them before it gets the other objects.
  if (quality.hasLightPerPixel) HandOver();
  _batches.Draw(all.subspan(nearCount));
  HandOver();
}

/// Draws shadows and reflections of lights on the ground, but not over bikes and riders.
void Renderer::Work::DrawGroundCards() {
  glStencilFunc(GL_NOTEQUAL, Batches::Sharp, 0xFF);
  glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
  DrawCards(Layer::GroundShade);
  DrawCards(Layer::GroundLight);
  glDisable(GL_STENCIL_TEST);
  HandOver();
}

/// Draws stars and everything transparent.
void Renderer::Work::DrawLights(const Shot& shot, const std::vector<Batch>& seeThrough,
                                int height) {
  glEnable(GL_BLEND);
  glDepthMask(GL_FALSE);
  glBlendFuncSeparate(GL_ONE_MINUS_DST_COLOR, GL_ONE, GL_ZERO, GL_ONE);
  _sky.DrawStars(shot.air, std::max(height / 480.f, 1.5f));
  for (const Batch& batch : seeThrough) {
    if (batch.thing->material->kind == Material::Kind::Light)
      glBlendFuncSeparate(GL_ONE_MINUS_DST_COLOR, GL_ONE, GL_ONE, GL_ONE);
    else
      glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE_MINUS_SRC_ALPHA);
    _batches.Draw({&batch, 1});
  }
  glDisable(GL_BLEND);
  glDepthMask(GL_TRUE);
}

/// Draws vehicles that fade close to the camera, over everything else. First draws only their
/// depth, so that their inner faces do not show through.
void Renderer::Work::DrawFading(const std::vector<Batch>& fading) {
  glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
  _batches.Draw(fading, Batches::Pass::Fading);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glEnable(GL_BLEND);
  glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE_MINUS_SRC_ALPHA);
  _batches.Draw(fading, Batches::Pass::Fading);
  glDisable(GL_BLEND);
}

void Renderer::Work::Begin(DrawTarget target) {
  glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
  glViewport(target.x, target.y, target.width, target.height);
}

void Renderer::Work::Pass(const char* name, const auto& draw) {
  draw();
  if (!isMeasuring) return;
  glFinish();
  const auto now = std::chrono::steady_clock::now();
  statistics.passes.push_back(
      {name, std::chrono::duration<float, std::milli>(now - _passStart).count()});
  _passStart = now;
}

void Renderer::Work::Count(int triangles) {
  statistics.triangles += triangles;
  statistics.allTriangles += triangles;
  statistics.calls += triangles > 0;
}

// --- public interface

bool IsDrawnByProcessor() {
  const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  const std::string_view driver = name ? name : "";
  for (const char* software : {"llvmpipe", "softpipe", "swrast", "SwiftShader", "Software"})
    if (driver.find(software) != std::string_view::npos) return true;
  return false;
}

Renderer::Renderer(Quality quality) : _work(std::make_unique<Work>(quality)) {}
Renderer::~Renderer() = default;

void Renderer::Begin() {
  BeginGrain();
}

bool Renderer::SetQuality(const Quality& quality) {
  if (quality == _work->quality) return false;
  // Making the shaders anew would stop the game for up to a third of a second.
  if (quality.HasShadersOf(_work->quality)) {
    _work->ChangeTo(quality);
    return false;
  }
  const bool isMeasuring = _work->isMeasuring;
  _work = std::make_unique<Work>(quality);
  _work->isMeasuring = isMeasuring;
  return true;
}
void Renderer::Draw(const Shot& shot, DrawTarget target) {
  _work->Draw(shot, target);
}
const DrawStatistics& Renderer::Statistics() const {
  return _work->statistics;
}
void Renderer::SetMeasuring(bool isMeasuring) {
  _work->isMeasuring = isMeasuring;
}

}  // namespace engine
