// Draws the window that announces a new mode, with a button to start it.
#include "classic/scenes/scenes.h"

#include "classic/menu/mode_banners.h"
#include "classic/scenes/night.h"
#include "ui/button_actions.h"
#include "ui/kit/kit.h"

namespace classic {

void DrawModeBanner(engine::SceneObject& object) {
  auto& window = engine::Screen(object, game::WindowOrder);
  auto& view = object.Add<ModeBanner>();
  const auto [page, moon, motion] = AddMoonlitPage(window, 560, "NEW", {72, 2000, 1296, 160},
                                                   {.size = 150, .color = game::Accent});
  // A child of the moon, so it rises with it. Its upper corners are about 555 units from the
  // moon's middle at {720, 1330}, just inside the radius of 560; a larger icon would stick out.
  view.icon = moon.Draw(game::Icon::Knock, {480, 1350, 480, 480}, game::Night3);
  view.name = page.Write("", {72, 1030, 1296, 260}, {.size = 260});
  view.sentence = page.Write("", {72, 920, 1296, 90}, {.size = 60, .font = engine::Font::Sentence});
  view.sentence->color = game::Second;
  auto& play = game::MainButton(page, "RIDE", {72, 400, 1296, 236}, {}, 190);
  play.object.Add<game::PlaySoundButton>();
  view.playButton = play;
  auto& later = game::QuietButton(page, "LATER", {420, 170, 600, 160});
  later.answersBack = true;
  later.object.Add<game::PlaySoundButton>();
  view.closeButton = later;

  // Extends the "Open" state that AddMoonlitPage began. The moon is still rising until 0.6 s when
  // the name starts at 0.4 s; the sentence follows 0.1 s later and ends at 0.74 s.
  motion.State("Open")
      .At(0.4f)
      .From(*view.name, game::Below, 0.24f)
      .At(0.5f)
      .From(*view.sentence, game::Below, 0.24f);
  view.motion = motion;
}

}  // namespace classic
