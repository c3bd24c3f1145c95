#include "engine/render/bloom.h"

#include <algorithm>

namespace engine {
namespace {

/// Draws one texture of the glow. Without a define, the result is a smaller copy of `source`.
/// BRIGHT: keeps only the bright parts of the frame. GROW: enlarges `source` and adds it to
/// `larger`. RAYS: also adds the sun's rays, and a soft halo over everything near the sun.
const std::string GlowFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D source;
uniform sampler2D larger;
uniform sampler2D rays;
uniform vec2 pixel;
uniform vec2 sun;  // position on the screen
uniform vec3 halo;
void main() {
  vec3 sum = vec3(0.0);
  for (int i = 0; i < 4; ++i) {
    vec4 s = texture(source, uv + (vec2(float(i & 1), float(i >> 1)) * 2.0 - 1.0) * pixel);
#ifdef BRIGHT
    // The colours are cubed to restore the saturation that tone mapping has reduced.
    sum += s.rgb * s.rgb * s.rgb * min(s.a * s.a * 25.0, 6.0) / 6.0;
#else
    sum += s.rgb * s.rgb;
#endif
  }
  sum /= 4.0;
#ifdef GROW
  vec3 own = texture(larger, uv).rgb;
  sum = own * own + sum * 0.75;
#endif
#ifdef RAYS
  vec3 ray = texture(rays, uv).rgb;
  vec2 off = (uv - sun) * vec2(pixel.y / pixel.x, 1.0) / 0.07;
  float near = 1.0 / (1.0 + dot(off, off));
  sum += ray * ray * 0.3 + halo * near * near;
#endif
  result = vec4(sqrt(min(sum, 1.0)), 1.0);
}
)";

/// Blurs bright parts in the direction away from the sun. Three passes with 6 samples each look
/// like 216 samples, because each pass uses shorter distances.
const std::string RaysFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D source;
// xy: position of the sun on the screen. z: how far the samples reach toward the sun; 1 is all the
// way.
uniform vec3 sun;
uniform float aspect;
void main() {
  vec3 sum = vec3(0.0);
  for (int i = 0; i < 6; ++i) {
    vec2 at = mix(uv, sun.xy, float(i) / 6.0 * sun.z);
    vec3 s = texture(source, at).rgb;
#ifdef FIRST
    vec2 off = (at - sun.xy) * vec2(aspect, 1.0);
    // Keeps the light of the sun and drops that of lamps.
    s *= clamp(2.0 - length(off) * 16.0, 0.0, 1.0);
#endif
    sum += s * s;
  }
  result = vec4(sqrt(sum / 6.0), 1.0);
}
)";

}  // namespace

Bloom::Canvases::Canvases(int sizes, int frameWidth, int frameHeight) {
  const int width = std::max(frameWidth / 4, 1), height = std::max(frameHeight / 4, 1);
  for (int i = 0; i < sizes; ++i) {
    const int w = std::max(width >> i, 1), h = std::max(height >> i, 1);
    down.emplace_back(w, h, gl::Texture::Look{});
    if (i + 1 < sizes) up.emplace_back(w, h, gl::Texture::Look{});
  }
  // Rays are blurred anyway, so half the size is enough.
  for (gl::Canvas& canvas : rays)
    canvas = gl::Canvas(std::max(width / 2, 1), std::max(height / 2, 1), {});
}

Bloom::Bloom()
    : _bright("bright parts", gl::FullScreen, GlowFragment, "BRIGHT"),
      _shrink("smaller bloom", gl::FullScreen, GlowFragment),
      _grow("larger bloom", gl::FullScreen, GlowFragment, "GROW"),
      _growWithRays("largest bloom", gl::FullScreen, GlowFragment, "GROW RAYS"),
      _firstRays("first rays", gl::FullScreen, RaysFragment, "FIRST"),
      _rays("rays", gl::FullScreen, RaysFragment) {}

void Bloom::MakeRays(const Canvases& canvases, Vector2 sun) {
  const auto& [down, up, rays] = canvases;
  // Each pixel gets light from this share of the line between the pixel and the sun.
  constexpr float RayLength = 0.9f;
  const gl::Texture* from = &down[0].Picture();
  float reach = RayLength;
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

const gl::Texture& Bloom::Make(const gl::Texture& source, const Canvases& canvases,
                               std::optional<Vector2> sun, Vector3 halo) {
  const auto& [down, up, rays] = canvases;
  const int sizes = int(down.size());
  const auto draw = [](gl::Program& program, const gl::Texture& from, const gl::Canvas& to) {
    to.Begin();
    program.Use();
    program.SetTexture("source", 0, from.Id());
    program.Set("pixel", Vector2(1.f / from.Width(), 1.f / from.Height()));
  };
  for (int i = 0; i < sizes; ++i) {
    draw(i ? _shrink : _bright, i ? down[i - 1].Picture() : source, down[i]);
    gl::DrawFullScreen();
  }
  if (sun) MakeRays(canvases, *sun);
  for (int i = sizes - 2; i >= 0; --i) {
    gl::Program& grow = i == 0 && sun ? _growWithRays : _grow;
    draw(grow, i == sizes - 2 ? down[i + 1].Picture() : up[i + 1].Picture(), up[i]);
    grow.SetTexture("larger", 1, down[i].Picture().Id());
    if (i == 0 && sun) {
      grow.SetTexture("rays", 2, rays[0].Picture().Id());
      grow.Set("sun", *sun);
      grow.Set("halo", halo);
    }
    gl::DrawFullScreen();
  }
  return (up.empty() ? down[0] : up[0]).Picture();
}

}  // namespace engine
