#include "engine/render/sky.h"

#include "engine/render/shaders.h"

namespace engine {
namespace {

constexpr int Width = 2048, Height = 512;
constexpr int RampWidth = 64, RampHeight = 16;
constexpr int Strips = 8;
constexpr int StarCount = 260;

/// Everything the baked picture depends on.
std::vector<float> Numbers(const Atmosphere& air) {
  std::vector<float> all;
  const auto add = [&](Color c) { all.insert(all.end(), {c.r, c.g, c.b}); };
  for (const SkyStop& stop : air.Sky) {
    all.push_back(stop.Height);
    add(stop.Tint);
  }
  add(air.AwayFromSun);
  add(air.CloudLight);
  add(air.HillTint);
  all.insert(all.end(),
             {air.AwayShare, air.Clouds, air.Hills, air.SunHeight, air.SunDisc.x, air.SunDisc.y,
              air.SunDisc.z, air.Exposure, air.CloudsAt.x, air.CloudsAt.y});
  return all;
}

}  // namespace

Sky::Sky() {
  using namespace shaders;
  _bake = gl::Program("sky picture", gl::FullScreen, Frame_ + Light + SkyBake);
  const auto make = [](const char* name, const char* defines) {
    return gl::Program(name, Frame_ + SkyVertex, Frame_ + SkyFragment, defines);
  };
  _draw = make("sky", "");
  _drawMirrored = make("mirrored sky", "MIRRORED");
  _drawMoon = make("sky with a moon", "MOON");
  _drawMoonMirrored = make("mirrored sky with a moon", "MOON MIRRORED");
  _drawStars = gl::Program("stars", Frame_ + StarVertex, StarFragment);
  _picture = gl::Canvas(Width, Height, {.format = GL_RGB10_A2});
  // It goes round: the left edge meets the right one.
  glBindTexture(GL_TEXTURE_2D, _picture.Picture().Id());
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_REPEAT);
  MakeDome();
  MakeStars();
}

void Sky::MakeDome() {
  constexpr int Across = 32, Rows = 17, Below = 2;
  std::vector<Vector2> vertices;
  std::vector<uint16_t> indices;
  for (int row = 0; row <= Rows; ++row)
    for (int i = 0; i <= Across; ++i)
      vertices.push_back({float(i) / Across, row < Below ? (row - Below) * 0.2f
                                                         : float(row - Below) / (Rows - Below)});
  for (int row = 0; row < Rows; ++row)
    for (int i = 0; i < Across; ++i) {
      const uint16_t a = uint16_t(row * (Across + 1) + i), b = uint16_t(a + Across + 1);
      for (const int index : {a + 0, a + 1, b + 1, a + 0, b + 1, b + 0})
        indices.push_back(uint16_t(index));
    }
  _dome.Bind();
  _domeVertices.Upload(GL_ARRAY_BUFFER, vertices);
  gl::VertexArray::Floats(0, 2, sizeof(Vector2), 0);
  _domeIndices.Upload(GL_ELEMENT_ARRAY_BUFFER, indices);
  _domeCount = int(indices.size());
}

void Sky::MakeStars() {
  std::vector<Vector4> stars;
  uint32_t state = 12345;
  const auto chance = [&] {
    state = state * 1664525 + 1013904223;
    return float(state >> 8) / float(1 << 24);
  };
  // Evenly over the upper sky, most of them faint. 260 in the half that one picture can show.
  for (int i = 0; i < StarCount * 4; ++i) {
    const float up = 0.2f + 0.8f * chance(), turn = chance() * 2 * Pi,
                flat = std::sqrt(1 - up * up);
    const float brightness = 0.35f + 0.65f * std::pow(chance(), 2.f);
    stars.push_back({flat * std::sin(turn), up, flat * std::cos(turn), brightness});
  }
  _stars.Bind();
  _starVertices.Upload(GL_ARRAY_BUFFER, stars);
  gl::VertexArray::Floats(0, 4, sizeof(Vector4), 0);
}

void SkyRamp::Follow(const Atmosphere& air) {
  auto numbers = Numbers(air);
  if (numbers == _followed) return;
  std::vector<uint8_t> pixels;
  for (int y = 0; y < RampHeight; ++y)
    for (int x = 0; x < RampWidth; ++x) {
      const float up = std::pow((x + 0.5f) / RampWidth, 2.f), flat = std::sqrt(1 - up * up);
      const float toward = 2 * (y + 0.5f) / RampHeight - 1;
      const Vector3 sun = air.SunDirection();
      const float turn = std::atan2(sun.x, sun.z) + std::acos(toward);
      const Vector3 c = air.SkyAt({flat * std::sin(turn), up, flat * std::cos(turn)});
      for (int i = 0; i < 3; ++i)
        pixels.push_back(uint8_t(std::lround(std::sqrt(Clamp01(c[i])) * 255)));
      pixels.push_back(255);
    }
  _picture = gl::Texture(RampWidth, RampHeight, {}, pixels.data());
  _followed = std::move(numbers);
}

void Sky::Follow(const Atmosphere& air, GLuint grain) {
  _grain = grain;
  _ramp.Follow(air);
  if (auto numbers = Numbers(air); numbers != _followed) {
    const bool isFirst = _followed.empty();
    _followed = std::move(numbers);
    if (isFirst) return Bake(air, grain, 0, Height);
    if (_strips == 0) _strip = 0;
    _strips = Strips;
  }
  if (_strips == 0) return;
  Bake(air, grain, _strip * Height / Strips, Height / Strips);
  _strip = (_strip + 1) % Strips;
  --_strips;
}

void Sky::Bake(const Atmosphere& air, GLuint grain, int fromRow, int rows) {
  _picture.Begin();
  glEnable(GL_SCISSOR_TEST);
  glScissor(0, fromRow, Width, rows);
  _bake.Use();
  _bake.SetTexture("skyRamp", 0, _ramp.Id());
  _bake.SetTexture("grain", 1, grain);
  _bake.Set("clouds", Vector4(ToLinear(air.CloudLight), air.Clouds));
  _bake.Set("cloudsAt", air.CloudsAt);
  _bake.Set("hills", Vector4(ToLinear(air.HillTint), air.Hills));
  _bake.Set("disc", air.SunRadius > 0 ? air.SunDisc : Zero);
  gl::DrawFullScreen();
  glDisable(GL_SCISSOR_TEST);
}

void Sky::Draw(const Atmosphere& air, bool isMirrored) {
  const bool isMoon = air.SunRadius > 0 && air.SunDisc.y > air.SunDisc.x * 0.8f;
  gl::Program& program = isMoon       ? isMirrored ? _drawMoonMirrored : _drawMoon
                         : isMirrored ? _drawMirrored
                                      : _draw;
  program.Use();
  program.SetTexture("sky", 0, _picture.Picture().Id());
  program.SetTexture("grain", 1, _grain);
  // A radius of 0 means no disc: the shader's edge has to keep some width all the same.
  const float radius = std::max(air.SunRadius, 0.01f);
  program.Set("disc", Vector4(air.SunRadius > 0 ? air.SunDisc : Zero,
                              2 * std::sin(radius * DegreesToRadians / 2)));
  glDisable(GL_CULL_FACE);
  glDepthMask(GL_FALSE);
  _dome.Bind();
  glDrawElements(GL_TRIANGLES, _domeCount, GL_UNSIGNED_SHORT, nullptr);
  glDepthMask(GL_TRUE);
  glEnable(GL_CULL_FACE);
}

void Sky::DrawStars(const Atmosphere& air, float size) {
  if (air.Stars <= 0) return;
  _drawStars.Use();
  _drawStars.Set("stars", air.Stars);
  _drawStars.Set("size", size);
  if (epoxy_is_desktop_gl()) glEnable(GL_PROGRAM_POINT_SIZE);
  _stars.Bind();
  glDrawArrays(GL_POINTS, 0, StarCount * 4);
}

}  // namespace engine
