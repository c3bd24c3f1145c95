#include "templates/loading_curtain.h"

#include "core/content/loading_curtain.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/shapes.h"
#include "engine/ui/text.h"

namespace templates {

using namespace engine;

namespace {

constexpr int AboveAll = 200;
constexpr Box WholeScreen{0, 0, 1440, 2560};

constexpr Color Night = Color::Hex(0x060A16), Dusk = Color::Hex(0x18203A);
constexpr Color SunTop = Color::Hex(0x6A2C4C), SunLow = Color::Hex(0xFF8F50);
constexpr Color Horizon = Color::Hex(0xFFC07C);
constexpr Color Accent = Color::Hex(0xAAFA14), AccentInk = Color::Hex(0x0E1606);
constexpr Color Second = Color::Hex(0xB4BCD2);

Slab& Sky(Rectangle& parent, const char* name, const Color& low, const Color& high) {
  auto& sky = parent.Put<Slab>(name, WholeScreen, Hold::Fill);
  sky.cut = 0;
  sky.face = {low, high};
  return sky;
}

/// The half sun on its horizon: a fan of straight pieces.
void LowSun(Rectangle& parent, Vector2 center, float radius) {
  auto& half = parent.Group("Sun", {center.x - radius, center.y, 2 * radius, radius}, Hold::Share);
  half.horizon = true;
  for (int i = 0; i < 4; ++i) {
    const float outer = radius * (1 - 0.22f * static_cast<float>(i));
    auto& ring = half.Put<Ring>("Ring", {center.x - outer, center.y - outer, 2 * outer, 2 * outer});
    ring.width = i == 3 ? outer : 0.2f * radius;
    ring.gap = 8;
    ring.color = Lerp(SunTop, SunLow, static_cast<float>(i) / 3);
  }
  auto& line = parent.Put<Slab>("Horizon", {120, center.y - 5, 1200, 10}, Hold::Share);
  line.cut = 4;
  line.color = Horizon;
}

}  // namespace

void LoadingCurtain(SceneObject& object) {
  auto& screen = Screen(object, AboveAll);
  auto& curtain = object.Add<core::LoadingCurtain>();
  auto& all = screen.Group("Container", WholeScreen, Hold::Fill);
  all.touch = true;  // nothing behind it can be pressed
  curtain.container = all;

  auto& plain = Sky(all, "Background", Night, Dusk);
  curtain.background = plain.object;
  auto& first = Sky(all, "FirstLoadBackground", Night, Dusk);
  LowSun(first, {720, 1180}, 560);
  curtain.firstLoadBackground = first.object;

  auto& logo = all.Group("Logo", {72, 700, 1296, 360}, Hold::Share);
  logo.Write("CORVANTA", {72, 800, 1296, 260}, {.size = 340});
  logo.Write("3D", {72, 700, 1296, 120}, {.size = 130, .color = Accent});
  curtain.logo = logo.object;

  auto& bar = all.Put<Dashes>("Progress", {272, 480, 896, 20}, Hold::Bottom);
  bar.color = Accent;
  curtain.progressBar = bar;

  auto& offline = all.Group("NoInternet", {72, 560, 1296, 700}, Hold::Share);
  offline.Write("NO CONNECTION", {72, 1060, 1296, 180}, {.size = 180});
  offline.Write("This road has to be fetched first.", {72, 960, 1296, 80},
                {.size = 60, .color = Second, .font = Font::Sentence});
  auto& retry = offline.Put<Button>("Retry", {72, 620, 1296, 236});
  auto& face = retry.Put<Slab>("Face", {72, 620, 1296, 236});
  face.color = Accent;
  face.bevel = 14;
  face.Write("TRY AGAIN", {72, 620, 1296, 236}, {.size = 170, .color = AccentInk});
  curtain.noInternetWarning = offline.object;
  curtain.retryButton = retry;
}

}  // namespace templates
