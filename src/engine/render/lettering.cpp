/*
 * Draws all texts of a shot with one call. Each frame, Add turns every letter into two triangles
 * relative to the camera, and Draw uploads and blends them. Letters and sprites share the vertex
 * format and the shader, which tells them apart by the sign of `edge`.
 */
#include "engine/render/lettering.h"

#include <cstddef>

#include "engine/log.h"
#include "engine/render/shaders.h"
#include "engine/render/texture_files.h"
#include "engine/ui/letters.h"
#include "engine/ui/sprite.h"

namespace engine {

namespace {

const std::string LetterVertex = R"(
layout(location = 0) in vec3 inPlace;
layout(location = 1) in vec2 inUv;
layout(location = 2) in vec4 inColor;
layout(location = 3) in float inEdge;
out vec2 uv;
out vec4 color;
flat out float edge;
void main() {
  gl_Position = projection * vec4(Bend(inPlace), 1.0);
  uv = inUv;
  color = inColor;
  edge = inEdge;
}
)";
const std::string LetterFragment = R"(
in vec2 uv;
in vec4 color;
flat in float edge;
out vec4 result;
uniform sampler2D atlas;
uniform sampler2D sprites;
void main() {
  float field = texture(atlas, uv).r;
  float soft = max(0.7 * fwidth(field), 0.01);
  vec4 letter = vec4(color.rgb, color.a * smoothstep(edge - soft, edge + soft, field));
  vec4 sprite = texture(sprites, uv);
  sprite.rgb /= max(sprite.a, 0.01);
  result = edge < 0.0 ? color * sprite : letter;
}
)";
// Returns null if the path is empty or loading throws. Draw then shows no text at all.
std::shared_ptr<const gl::Texture> LoadAtlas(const std::filesystem::path& file, int channels,
                                             bool hasSmaller) {
  try {
    if (!file.empty()) return gl::ShareTexture(file, channels, hasSmaller);
  } catch (const std::exception& error) {
    log::Error("{}", error.what());
  }
  return nullptr;
}
}  // namespace

/// Loads the letters in the first frame, because loading them during a race would cause a delay.
void Lettering::Prepare() {
  // The program also marks that this work is done, so an atlas that failed to load is not tried
  // again here.
  if (_program) return;
  _program = gl::Program("letters in the world", shaders::Common + LetterVertex, LetterFragment);
  _atlas = LoadAtlas(LetterAtlas::Shared().PictureFile(), 1, false);
  _sprites = LoadAtlas(SpriteAtlas::Shared().PictureFile(), 4, true);
  _array.Bind();
  _vertices.Bind(GL_ARRAY_BUFFER);
  gl::VertexArray::Floats(0, 3, sizeof(Corner), offsetof(Corner, place));
  gl::VertexArray::Floats(1, 2, sizeof(Corner), offsetof(Corner, uv));
  gl::VertexArray::Shares(2, 4, GL_UNSIGNED_BYTE, sizeof(Corner), offsetof(Corner, color));
  gl::VertexArray::Floats(3, 1, sizeof(Corner), offsetof(Corner, edge));
}

void Lettering::Add(const WorldLetters& text, const View& view) {
  const Quaternion turn = text.facesEye ? view.eye.rotation : text.turn;
  // In a mirrored view, the letters run the other way, so that the swapped picture shows them
  // readable.
  const Vector3 across = turn * (view.isMirrored ? -Right : Right), up = turn * Up,
                place = text.place - view.eye.position;
  for (const WorldLetters::One& letter : text.letters) {
    const Vector2 low = letter.low, high = letter.high, from = letter.lowUv, to = letter.highUv;
    std::array<Corner, 4> corners{
        {{{}, {from.x, from.y}}, {{}, {to.x, from.y}}, {{}, {to.x, to.y}}, {{}, {from.x, to.y}}}};
    // Same order as the uv corners above: counterclockwise from the lower left.
    const Vector2 ends[] = {low, {high.x, low.y}, high, {low.x, high.y}};
    const float color[] = {letter.color.r, letter.color.g, letter.color.b, letter.color.a};
    for (int i = 0; i < 4; ++i) {
      corners[i].place = place + across * ends[i].x + up * ends[i].y;
      corners[i].edge = letter.edge;
      // Clamping keeps values above 1 from wrapping around in a byte. 0.5 becomes 128.
      for (int k = 0; k < 4; ++k)
        corners[i].color[k] = uint8_t(std::lround(Clamp01(color[k]) * 255));
    }
    for (const int corner : {0, 1, 2, 0, 2, 3}) _corners.push_back(corners[corner]);
  }
}

// Returns the number of triangles: 10 letters give 60 corners, so 20.
int Lettering::Draw(const Shot& shot) {
  // Comes before the check for texts, so that loading also happens in a frame without any.
  Prepare();
  if (shot.texts.empty()) return 0;
  _corners.clear();
  for (const WorldLetters& text : shot.texts) Add(text, shot.view);
  if (!_atlas || !_sprites || _corners.empty()) return 0;

  _array.Bind();
  _vertices.Upload(GL_ARRAY_BUFFER, _corners, GL_STREAM_DRAW);
  _program.Use();
  _program.SetTexture("atlas", 0, _atlas->Id());
  _program.SetTexture("sprites", 1, _sprites->Id());
  glEnable(GL_BLEND);
  // Letters do not write depth, or their transparent corners would hide what is drawn behind them
  // later.
  glDepthMask(GL_FALSE);
  // Text can be seen from behind, and mirroring reverses the order of the corners.
  glDisable(GL_CULL_FACE);
  // Colour is blended as usual, but the target's alpha only shrinks: 1 under a letter with alpha
  // 0.25 becomes 0.75.
  glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE_MINUS_SRC_ALPHA);
  glDrawArrays(GL_TRIANGLES, 0, GLsizei(_corners.size()));
  // Leaves blending off, and depth writing and culling on, whatever was set before.
  glDisable(GL_BLEND);
  glDepthMask(GL_TRUE);
  glEnable(GL_CULL_FACE);
  return int(_corners.size() / 3);
}

}  // namespace engine
