// Tests that both games fit on every screen, from a wide tablet (3:4) to a narrow phone (9:21).
// Each button and word must be whole and uncovered.
#include "data/type_ids.h"
#include "engine/device/input.h"
#include "engine/render/graphics.h"
#include "flow/whole_game.h"
#include "garage/tutorials.h"
#include "save/new_player.h"
#include "support/screen_sight.h"
#include "support/staged_windows.h"
#include "ui/spotlight.h"

namespace {

using engine::Interface;

// Heights of screens with 9:16, 3:4 and 9:21, units.
constexpr float Heights[] = {2560, 1920, 3360};

/// A language, and how small its words may become, as a share of their normal size.
struct Reader {
  std::string language = "English";
  float smallest = 0;
};
// Each language name goes to SetLanguage and must match a file in assets/texts. A word may shrink
// to two thirds of its normal size: 60 units may become 40, but not 39.
const Reader Readers[] = {{"English", 2 / 3.f}, {"Bulgarian", 2 / 3.f}};

/// Opens each window, waits until it has appeared, and checks its layout on all screens.
void LookAtWindows(const std::string& scene, const std::vector<std::string>& names,
                   const Reader& reader = {}) {
  engine::log::Capture log;
  for (const std::string& name : names) {
    // A new game for each name keeps the state of one window from reaching the next.
    app::Game game({.assets = "assets", .scene = scene});
    game.texts.SetLanguage(reader.language);
    engine::Input input;
    game.services.AddInstance(input);
    game.services.Get<engine::Graphics>().SetTarget({.width = 64, .height = 64});
    auto player = std::make_unique<game::PlayerData>(game.services.Get<game::NewPlayer>().Create());
    player->Progress.Level = 20;
    player->Progress.Money = 123456;
    // The level and the money must be set before this line, because the service takes over the
    // player and leaves the pointer empty.
    game.services.Get<game::PersistenceProgressService>().SetPlayer(std::move(player));
    engine::World& world = game.world;
    // Staged templates take precedence. Any other name must be the address of a template in the
    // catalogue.
    const auto own = staged::Templates.find(name);
    if (own != staged::Templates.end())
      world.Create("Template", own->second);
    else
      game.catalogue.Load(name).Result<engine::Template>()->Create(world);
    test::ScreenSight sight(world);
    sight.smallest = reader.smallest;
    // The window stays open while the height changes from 2560 to 1920 to 3360, so the later looks
    // also show whether an open window adapts.
    for (const float height : Heights) {
      world.System<Interface>().screenHeight = height;
      // At 60 frames per second this is four seconds, enough for the window to finish appearing or
      // to settle after a new height.
      for (int frame = 0; frame < 240; ++frame) world.Frame(false);
      const auto tell = [&] {
        for (const auto& [fault, where] : sight.Look())
          ADD_FAILURE() << name << " in " << reader.language << " on a screen " << height
                        << " high: " << fault << where;
      };
      tell();
      // Lessons are switched on one at a time and off again afterwards, so that two of them never
      // cover each other.
      for (const auto& lesson : world.FindAll<game::TutorialViewer>(true)) {
        lesson->object.SetActive(true);
        for (const auto& part : lesson->tutorialParts) {
          // The hole is placed around the target, so a part whose target is hidden has nothing to
          // show.
          if (!part->target->object.IsActive()) continue;
          lesson->navigator->SetHole(game::BoxOf(*part->target));
          // The hole has just moved. These frames let the layout follow before the next look.
          for (int frame = 0; frame < 2; ++frame) world.Frame(false);
          tell();
        }
        lesson->object.SetActive(false);
      }
    }
  }
}

TEST(Screens, show_every_window_whole) {
  std::vector<std::string> names{"NoVideo", "WonRace", "LostByANose"};
  // This game only supplies the list of addresses. LookAtWindows builds its own game for each
  // name.
  app::Game game({.assets = "assets"});
  for (const auto& address : game.catalogue.Addresses())
    if (address.starts_with("Window/") || address.ends_with("Hud") || address == "LoadingCurtain")
      names.push_back(address);
  for (const Reader& reader : Readers) LookAtWindows("", names, reader);
}

TEST(Screens, show_every_window_of_the_classic_game_whole) {
  std::vector<std::string> names{"Classic/BoosterShop", "Classic/DailyReward",
                                 "Classic/ModeBanner"};
  for (const auto& [name, draw] : staged::Templates)
    if (name.starts_with("Classic")) names.push_back(name);
  for (const Reader& reader : Readers) LookAtWindows("ClassicSplash", names, reader);
}

/// Lets the pilot play and press buttons, and checks the layout in every frame. Ignores mistakes
/// that last less than a second.
void LookOnTheWay(game::Setup setup, float height, double seconds, const Reader& reader = {}) {
  game::WholeGame whole(std::move(setup));
  whole.game.texts.SetLanguage(reader.language);
  whole.pilot->manner = app::Pilot::Manner::Curious;
  whole.Interface().screenHeight = height;
  test::ScreenSight sight(whole.game.world);
  sight.smallest = reader.smallest;
  // Counts for how many looks in a row each fault has been there.
  std::map<std::string, int> seen;
  for (double time = 0; time < seconds; time += 0.5) {
    whole.Run(0.5);
    const auto faults = sight.Look();
    // A fault that is absent now loses its count. If it shows in looks 1, 2 and 4, look 4 counts
    // as its first again.
    std::erase_if(seen, [&](const auto& fault) { return !faults.contains(fault.first); });
    // Looks are 0.5 s apart, so the third in a row means that the fault has lasted a second.
    // Comparing with exactly 3 reports a lasting fault once, not at every later look.
    for (const auto& [fault, where] : faults)
      if (!fault.ends_with("beside the screen") && ++seen[fault] == 3)
        ADD_FAILURE() << "after " << time << " s in " << reader.language << " on a screen "
                      << height << " high: " << fault << where;
  }
}

TEST(Screens, show_everything_whole_while_a_pilot_plays) {
  // Three heights, two levels and two languages make 12 rides of 80 s.
  for (const float height : Heights)
    for (const int level : {2, 20})
      for (const Reader& reader : Readers)
        LookOnTheWay({.level = level, .hasPilot = true, .hasLobby = true}, height, 80, reader);
}

TEST(Screens, show_everything_whole_while_a_pilot_plays_the_classic_game) {
  for (const float height : Heights)
    for (const char* mode : {"", "/Race", "/RaceKnockout", "/Endless", "/Heist", "/Cyber"})
      for (const Reader& reader : Readers)
        LookOnTheWay({.level = {}, .hasPilot = true, .scene = std::string("ClassicSplash") + mode},
                     height, 45, reader);
}

}  // namespace
