#include "engine/ui/interface_painter.h"

#include <algorithm>

#include "engine/content/resources.h"
#include "engine/log.h"
#include "engine/render/gl.h"
#include "engine/render/renderer.h"
#include "engine/render/texture_files.h"

namespace engine {

namespace {

constexpr const char* VertexShader = R"(
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 effect;
uniform vec2 screen;
out vec2 atlasUv;
out vec4 ink;
out vec3 letter;
void main() {
  gl_Position = vec4(place / screen * 2.0 - 1.0, 0.0, 1.0);
  atlasUv = uv;
  ink = color;
  letter = effect.xyz;
})";

// The colours are premultiplied by alpha. A colour with an alpha of 0 adds light.
constexpr const char* FragmentShader = R"(
in vec2 atlasUv;
in vec4 ink;
in vec3 letter;
uniform sampler2D pictures;
uniform sampler2D letters;
out vec4 result;
void main() {
  vec4 color = ink;
#ifndef PLAIN
  // Uses a sharper mipmap than usual. Otherwise images drawn at half their size would look blurred.
  vec4 picture = texture(pictures, atlasUv, -0.7);
  float field = texture(letters, atlasUv).r;
  float cover = clamp((field - letter.x) / (letter.y * 0.25) + 0.5, 0.0, 1.0);
  color *= letter.x > 0.0 ? vec4(cover) : picture;
#endif
  color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), letter.z);
  result = color;
})";

constexpr const char* BlurShader = R"(
in vec2 uv;
uniform sampler2D scene;
uniform vec2 reach;
out vec4 result;
void main() {
  vec3 sum = texture(scene, uv).rgb * 2.0;
  for (int i = 0; i < 4; ++i) {
    vec2 side = vec2(i < 2 ? 1.0 : -1.0, i % 2 == 0 ? 1.0 : -1.0);
    sum += texture(scene, uv + side * reach).rgb;
    sum += texture(scene, uv + vec2(side.x + side.y, side.x - side.y) * 0.7 * reach).rgb;
  }
  result = vec4(sum / 10.0, 1.0);
})";

/// Loads an atlas. If it is missing, logs the error and uses a single white pixel instead.
std::shared_ptr<const gl::Texture> LoadAtlas(const std::filesystem::path& file, int channels,
                                             bool hasSmaller) {
  if (!file.empty()) try {
      return gl::ShareTexture(file, channels, hasSmaller);
    } catch (const std::exception& error) {
      log::Error("{}", error.what());
    }
  constexpr uint8_t White[]{255, 255, 255, 255};
  return std::make_shared<const gl::Texture>(
      1, 1, gl::Texture::Look{.format = GLenum(channels == 1 ? GL_R8 : GL_RGBA8)}, White);
}

/// Returns how many of the next vertices to draw with the same shader program. The second value is
/// true for the fast program, which can only draw plain shapes. The normal program also draws short
/// runs of plain shapes between letters, because changing the program twice would take longer.
std::pair<uint32_t, bool> NextRun(const DrawList& list, uint32_t first, uint32_t end) {
  // Between letters, the fast program is only used for at least this many vertices.
  constexpr uint32_t LeastPlainRun = 3 * 24;
  const auto plainUntil = [&](uint32_t from) {
    while (from < end && list.corners[list.indices[from]].isPlain) from += 3;
    return from;
  };
  const uint32_t plain = plainUntil(first) - first;
  if (plain >= LeastPlainRun || first + plain == end) return {plain, true};
  uint32_t at = first + plain;
  while (at < end) {
    const uint32_t next = plainUntil(at);
    if (next - at >= LeastPlainRun) break;
    at = std::max(next, at + 3);
  }
  return {at - first, false};
}

}  // namespace

struct InterfacePainter::Parts {
  gl::Program program{"interface", VertexShader, FragmentShader};
  /// A faster program for shapes without an image. Most shapes have none.
  gl::Program plain{"plain interface", VertexShader, FragmentShader, "PLAIN"};
  gl::Program blur{"blurred glass", gl::FullScreen, BlurShader};
  gl::VertexArray corners;
  gl::Buffer cornerBuffer, indexBuffer;
  std::shared_ptr<const gl::Texture> sprites, letters;
  std::map<std::string, gl::Texture> photos;
  gl::Canvas window, scene, blurred[2];

  /// Draws an invisible photo. The first photo takes long, because the graphics driver compiles the
  /// shader again for it. This way, no visible photo is late.
  void RehearsePhotos() {
    glEnable(GL_SCISSOR_TEST);
    glScissor(0, 0, 0, 0);
    program.SetTexture("pictures", 0, blurred[1].Picture().Id());
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glDisable(GL_SCISSOR_TEST);
  }
};

InterfacePainter::InterfacePainter() : _parts(std::make_unique<Parts>()) {
  _parts->sprites = LoadAtlas(SpriteAtlas::Shared().PictureFile(), 4, true);
  _parts->letters = LoadAtlas(LetterAtlas::Shared().PictureFile(), 1, false);
  _parts->corners.Bind();
  _parts->cornerBuffer.Bind(GL_ARRAY_BUFFER);
  using Corner = DrawList::Corner;
  gl::VertexArray::Floats(0, 2, sizeof(Corner), offsetof(Corner, place));
  gl::VertexArray::Shares(1, 2, GL_UNSIGNED_SHORT, sizeof(Corner), offsetof(Corner, u));
  gl::VertexArray::Shares(2, 4, GL_UNSIGNED_BYTE, sizeof(Corner), offsetof(Corner, color));
  gl::VertexArray::Shares(3, 4, GL_UNSIGNED_BYTE, sizeof(Corner), offsetof(Corner, edge));
}

InterfacePainter::~InterfacePainter() = default;

void InterfacePainter::Begin() {
  for (const auto& [file, channels] : {std::pair(SpriteAtlas::Shared().PictureFile(), 4),
                                       std::pair(LetterAtlas::Shared().PictureFile(), 1)})
    if (!file.empty()) gl::ReadAhead(file, channels);
}

unsigned InterfacePainter::PhotoTexture(const Photo& photo) {
  if (photo.image) return photo.image->Texture();
  const auto known = _parts->photos.find(photo.file);
  if (known != _parts->photos.end()) return known->second.Id();
  const auto file = Resources::FindFolder() / photo.file;
  if (!waitsForPhotos && !gl::HasRead(file, 4)) return 0;
  gl::Texture& texture = _parts->photos[photo.file];
  try {
    texture = gl::LoadTexture(file, 4, false);
  } catch (const std::exception& error) {
    log::Error("{}", error.what());
  }
  return texture.Id();
}

void InterfacePainter::BlurScene(const PixelArea& area, unsigned framebuffer) {
  Parts& parts = *_parts;
  const int right = area.x + area.width, top = area.y + area.height;
  const int width = std::max(area.width / 4, 1), height = std::max(area.height / 4, 1);
  if (parts.scene.Width() != width || parts.scene.Height() != height) {
    parts.window = gl::Canvas(right, top, {});
    parts.scene = gl::Canvas(width, height, {});
    for (gl::Canvas& canvas : parts.blurred)
      canvas = gl::Canvas(std::max(width / 2, 1), std::max(height / 2, 1), {});
  }
  // First copies the picture in its own size. A window with several samples per pixel can't be
  // copied in another one.
  glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, parts.window.Id());
  glBlitFramebuffer(area.x, area.y, right, top, area.x, area.y, right, top, GL_COLOR_BUFFER_BIT,
                    GL_NEAREST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, parts.window.Id());
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, parts.scene.Id());
  glBlitFramebuffer(area.x, area.y, right, top, 0, 0, width, height, GL_COLOR_BUFFER_BIT,
                    GL_LINEAR);
  glDisable(GL_BLEND);
  const gl::Texture* from = &parts.scene.Picture();
  for (int round = 0; round < 4; ++round) {
    const gl::Canvas& to = parts.blurred[round % 2];
    to.Begin();
    parts.blur.Use();
    parts.blur.SetTexture("scene", 0, from->Id());
    // Blurs only a little, so that the player can still recognise the scene.
    const float reach = 1 + 0.2f * static_cast<float>(round);
    parts.blur.Set("reach", Vector2{reach / static_cast<float>(from->Width()),
                                    reach / static_cast<float>(from->Height())});
    gl::DrawFullScreen();
    from = &to.Picture();
  }
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
}

void InterfacePainter::Draw(const DrawList& list, const PixelArea& area, unsigned framebuffer) {
  Parts& parts = *_parts;
  _drawCalls = 0;
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  using Kind = DrawList::Batch::Kind;
  // Runs the blur in the second frame even without any glass, because the first run is slow.
  // Otherwise the first pane of glass would appear late. In the first frame, the slow run would
  // delay the start of the game.
  const bool isRehearsed = ++_pictures == 2;
  if (isRehearsed || std::ranges::any_of(list.batches, [](const DrawList::Batch& batch) {
        return batch.kind == Kind::Glass && batch.count > 0;
      }))
    BlurScene(area, framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);

  parts.corners.Bind();
  parts.cornerBuffer.Upload(GL_ARRAY_BUFFER, list.corners, GL_STREAM_DRAW);
  parts.indexBuffer.Upload(GL_ELEMENT_ARRAY_BUFFER, list.indices, GL_STREAM_DRAW);

  glViewport(area.x, area.y, area.width, area.height);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  parts.plain.Use();
  parts.plain.Set("screen", list.screen);
  parts.program.Use();
  parts.program.Set("screen", list.screen);
  parts.program.SetTexture("letters", 1, parts.letters->Id());
  if (isRehearsed) parts.RehearsePhotos();
  for (const DrawList::Batch& batch : list.batches) {
    if (batch.count == 0) continue;
    const GLuint picture = batch.kind == Kind::Photo   ? PhotoTexture(batch.photo)
                           : batch.kind == Kind::Glass ? parts.blurred[1].Picture().Id()
                                                       : parts.sprites->Id();
    if (!picture) continue;
    parts.program.Use();
    parts.program.SetTexture("pictures", 0, picture);
    for (uint32_t first = batch.first; first < batch.first + batch.count;) {
      const auto [count, isPlain] = NextRun(list, first, batch.first + batch.count);
      (isPlain ? parts.plain : parts.program).Use();
      glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count), GL_UNSIGNED_INT,
                     reinterpret_cast<const void*>(size_t(first) * sizeof(uint32_t)));
      ++_drawCalls;
      first += count;
    }
  }
  glDisable(GL_BLEND);
}

}  // namespace engine
