#include "engine/render/finish.h"

#include <fmt/format.h>

#include "engine/render/shaders.h"

namespace engine {

Finish::Finish(const Quality& quality)
    : _bloomSizes(quality.bloomSizes),
      _speedSamples(quality.blurSamples),
      _isSmoothing(quality.samples <= 1),
      _isEnlarging(quality.scale < 1) {
  using namespace shaders;
  if (_speedSamples > 0) {
    const auto make = [&](const char* name, int looks, const char* more) {
      return gl::Program(name, gl::FullScreen, Frame_ + SpeedFragment,
                         fmt::format("SAMPLES={}{}", looks, more));
    };
    // What is not the road moves less, and shorter ways are covered by fewer looks.
    _speed = make("speed", (_speedSamples + 1) / 2, "");
    _roadSpeed = make("speed of the road", _speedSamples, "");
    _enlarge = make("enlarged speed", _speedSamples, " ENLARGED");
  }
  _bright = gl::Program("bright parts", gl::FullScreen, BrightFragment);
  _shrink = gl::Program("smaller bloom", gl::FullScreen, ShrinkFragment);
  _grow = gl::Program("larger bloom", gl::FullScreen, GrowFragment);
  _growWithRays = gl::Program("largest bloom", gl::FullScreen, GrowFragment, "RAYS");
  _firstRays = gl::Program("first rays", gl::FullScreen, RaysFragment, "FIRST");
  _rays = gl::Program("rays", gl::FullScreen, RaysFragment);
}

namespace {

/// Leaves alone what is not between two heights, 0 to 1, of a canvas.
class Strip {
 public:
  Strip(int width, int height, float low, float high) {
    const int from = int(std::lround(Clamp01(low) * height));
    glEnable(GL_SCISSOR_TEST);
    glScissor(0, from, width, int(std::lround(Clamp01(high) * height)) - from);
  }
  ~Strip() { glDisable(GL_SCISSOR_TEST); }
  Strip(const Strip&) = delete;
};

}  // namespace

void Finish::DrawSpeed(gl::Program& program, const gl::Texture& source, const Speed& speed) {
  program.Use();
  program.SetTexture("source", 0, source.Id());
  program.Set("vanishing", Vector4(speed.vanishing, speed.up));
  program.Set("travel", Vector2(speed.travel, float(source.Width()) / source.Height()));
  gl::DrawFullScreen();
}

void Finish::BlurRoad(const gl::Texture& source, const Speed& speed) {
  const int width = std::max(source.Width() / 2, 1), height = std::max(source.Height() / 2, 1);
  if (_blurred.Width() != width || _blurred.Height() != height)
    _blurred = gl::Canvas(width, height, {});
  _blurred.Begin();
  const float border = 2.f / float(height);  // enlarging looks beyond the edge
  const Strip road(width, height, 0, speed.vanishing.y + border);
  DrawSpeed(_roadSpeed, source, speed);
}

void Finish::DrawRoadSpeed(const gl::Texture& source, const Speed& speed) {
  const Strip road(source.Width(), source.Height(), 0, speed.vanishing.y);
  _enlarge.Use();
  _enlarge.SetTexture("blurred", 1, _blurred.Picture().Id());
  DrawSpeed(_enlarge, source, speed);
}

void Finish::DrawSkySpeed(const gl::Texture& source, const Speed& speed) {
  const Strip sky(source.Width(), source.Height(), speed.vanishing.y, 1);
  DrawSpeed(_speed, source, speed);
}

void Finish::DrawSpeed(const gl::Texture& source, const Speed& speed) {
  DrawSpeed(_speed, source, speed);
}

Finish::Bloom& Finish::BloomFor(int width, int height) {
  for (auto& bloom : _blooms)
    if (bloom->down[0].Width() == width && bloom->down[0].Height() == height) return *bloom;
  constexpr size_t Kept = 4;  // the window and a few pictures of the interface
  if (_blooms.size() >= Kept) _blooms.erase(_blooms.begin());
  Bloom& bloom = *_blooms.emplace_back(std::make_unique<Bloom>());
  for (int i = 0; i < _bloomSizes; ++i) {
    const int w = std::max(width >> i, 1), h = std::max(height >> i, 1);
    bloom.down.emplace_back(w, h, gl::Texture::Look{});
    if (i + 1 < _bloomSizes) bloom.up.emplace_back(w, h, gl::Texture::Look{});
  }
  // Drawn out as they are, rays need no fine picture.
  for (gl::Canvas& rays : bloom.rays)
    rays = gl::Canvas(std::max(width / 2, 1), std::max(height / 2, 1), {});
  return bloom;
}

void Finish::MakeRays(Vector2 sun) {
  auto& [down, up, rays] = *_bloom;
  constexpr float Reach = 0.9f;  // of the way to the sun
  const gl::Texture* from = &down[0].Picture();
  float reach = Reach;
  for (const int to : {0, 1, 0}) {
    gl::Program& program = from == &down[0].Picture() ? _firstRays : _rays;
    rays[size_t(to)].Begin();
    program.Use();
    program.SetTexture("source", 0, from->Id());
    program.Set("sun", Vector3(sun, reach));
    program.Set("aspect", float(down[0].Width()) / float(down[0].Height()));
    gl::DrawFullScreen();
    from = &rays[size_t(to)].Picture();
    reach /= 6;
  }
}

void Finish::MakeBloom(const gl::Texture& source, std::optional<Vector2> sun) {
  _bloom = &BloomFor(std::max(source.Width() / 4, 1), std::max(source.Height() / 4, 1));
  auto& [down, up, rays] = *_bloom;
  const auto draw = [](gl::Program& program, const gl::Texture& from, const gl::Canvas& to) {
    to.Begin();
    program.Use();
    program.SetTexture("source", 0, from.Id());
    program.Set("pixel", Vector2(1.f / from.Width(), 1.f / from.Height()));
  };
  for (int i = 0; i < _bloomSizes; ++i) {
    draw(i ? _shrink : _bright, i ? down[i - 1].Picture() : source, down[i]);
    gl::DrawFullScreen();
  }
  if (sun) MakeRays(*sun);
  for (int i = _bloomSizes - 2; i >= 0; --i) {
    gl::Program& grow = i == 0 && sun ? _growWithRays : _grow;
    draw(grow, i == _bloomSizes - 2 ? down[i + 1].Picture() : up[i + 1].Picture(), up[i]);
    grow.SetTexture("larger", 1, down[i].Picture().Id());
    if (i == 0 && sun) grow.SetTexture("rays", 2, rays[0].Picture().Id());
    gl::DrawFullScreen();
  }
}

namespace {

bool HasCurves(const View& view) {
  return view.curves.red != ColorCurves::Straight || view.curves.green != ColorCurves::Straight ||
         view.curves.blue != ColorCurves::Straight;
}
bool HasFringe(const View& view) {
  return view.vignette.chromaticAberration > 0 || view.vignette.axialAberration > 0;
}

}  // namespace

bool Finish::HasSoftEdges(const View& view) const {
  return view.vignette.blur > 0 && _speedSamples > 0;
}

const gl::Texture& Finish::Smooth(const gl::Texture& source, const Shot& shot) {
  _isGraded = false;
  // Where nothing is enlarged the last pass does it all.
  if (!_isSmoothing || !_isEnlarging) return source;
  if (_smoothed.Width() != source.Width() || _smoothed.Height() != source.Height())
    _smoothed = gl::Canvas(source.Width(), source.Height(), {});
  _smoothed.Begin();
  _isGraded = !HasFringe(shot.view) && !HasSoftEdges(shot.view);
  const std::string defines = !_isGraded ? "" : HasCurves(shot.view) ? "GRADED CURVES" : "GRADED";
  SetGrading(SmoothPass(defines), source, shot);
  gl::DrawFullScreen();
  return _smoothed.Picture();
}

gl::Program& Finish::Find(Programs& programs, const char* name, const std::string& fragment,
                          const std::string& defines) {
  for (auto& [known, program] : programs)
    if (known == defines) return program;
  return programs.emplace_back(defines, gl::Program(name, gl::FullScreen, fragment, defines))
      .second;
}

gl::Program& Finish::SmoothPass(const std::string& defines) {
  return Find(_smooths, "soft edges", shaders::Frame_ + shaders::Graded + shaders::SmoothFragment,
              defines);
}

gl::Program& Finish::LastPass(const std::string& defines) {
  return Find(_lastPasses, "last pass", shaders::Frame_ + shaders::Graded + shaders::FinishFragment,
              defines);
}

void Finish::FollowCurves(const ColorCurves& curves) {
  if (_curves && curves == _followed) return;
  std::vector<uint8_t> pixels;
  for (size_t i = 0; i < curves.red.size(); ++i)
    for (const float value : {curves.red[i], curves.green[i], curves.blue[i], 1.f})
      pixels.push_back(uint8_t(std::lround(Clamp01(value) * 255)));
  _curves = gl::Texture(int(curves.red.size()), 1, {}, pixels.data());
  _followed = curves;
}

void Finish::SetGrading(gl::Program& program, const gl::Texture& source, const Shot& shot) {
  const View& view = shot.view;
  FollowCurves(view.curves);
  constexpr float BloomStrength = 0.33f * 6;  // the sizes are stored as sixths
  const float aspect = float(source.Width()) / source.Height();
  program.Use();
  program.SetTexture("source", 0, source.Id());
  program.SetTexture("bloom", 1, _bloom->Result().Id());
  program.SetTexture("curves", 2, _curves.Id());
  program.Set("pixel", Vector2(1.f / source.Width(), 1.f / source.Height()));
  program.Set("vignette",
              Vector4(view.vignette.intensity, view.vignette.blur, view.vignette.blurSpread,
                      BloomStrength * shot.air.Bloom * view.bloom));
  program.Set("apart", Vector4(view.vignette.chromaticAberration, view.vignette.axialAberration,
                               view.curves.saturation, aspect));
}

void Finish::Draw(const gl::Texture& source, const Shot& shot) {
  const View& view = shot.view;
  std::string defines;
  const auto add = [&](bool isWanted, const char* define) {
    if (isWanted) defines += define;
  };
  const bool isSmoothing = _isSmoothing && !_isEnlarging;
  add(isSmoothing, "GRADED LAST");
  add(_isGraded, "IS_GRADED");
  add(!_isGraded && HasFringe(view), " FRINGE");
  add(!_isGraded && HasSoftEdges(view), " SOFT_EDGES");
  add(!_isGraded && HasCurves(view), " CURVES");
  SetGrading(isSmoothing ? SmoothPass(defines) : LastPass(defines), source, shot);
  gl::DrawFullScreen();
}

void Finish::DrawCutOut(const gl::Texture& source, const gl::Texture& depth, const Shot& shot) {
  gl::Program& program = LastPass("CUT_OUT");
  SetGrading(program, source, shot);
  program.SetTexture("depth", 3, depth.Id());
  gl::DrawFullScreen();
}

}  // namespace engine
