// Tests the screens of the classic game between two runs: splash screen, menu, map and windows. The
// test presses buttons and sets the clock.
#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include <fstream>
#include <set>

#include "ads_analytics/ads_service.h"
#include "app/game.h"
#include "classic/bikes/car_storage.h"
#include "classic/levels/cyber_manager.h"
#include "classic/levels/job_manager.h"
#include "classic/levels/level_book.h"
#include "classic/levels/played_level.h"
#include "classic/map/cyber_page.h"
#include "classic/map/map_page.h"
#include "classic/map/map_road.h"
#include "classic/menu/daily_reward.h"
#include "classic/menu/garage_page.h"
#include "classic/menu/menu_pages.h"
#include "classic/menu/mode_banners.h"
#include "classic/menu/url_opener.h"
#include "classic/missions/mission_displays.h"
#include "classic/missions/mission_manager.h"
#include "classic/purse/player_stats.h"
#include "classic/results/loose_window_hints.h"
#include "classic/results/result_window.h"
#include "classic/rivals/rivals.h"
#include "classic/run/run.h"
#include "classic/scenes/results.h"
#include "classic/tourney/leagues.h"
#include "classic/widgets/currency_renderer.h"
#include "classic/widgets/menu_notice.h"
#include "data/firebase_parameters.h"
#include "engine/content/resources.h"
#include "engine/device/input.h"
#include "engine/log.h"
#include "engine/sdk/ads.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/interface.h"
#include "garage/moto_preview_service.h"
#include "race/timer_service.h"
#include "sound/settings_service.h"
#include "support/folder.h"

namespace classic {
namespace {

// Plays the whole game in a test, as a player would from one launch to the next. A visit starts
// the game on a data folder, then feeds taps and keys through the input, and time passes only when
// a test asks for frames. Buttons are found by the end of their path among the things that the
// interface can touch. Two visits to one folder share the saved settings, which is how tests
// prepare a save or check what survives a restart. Services can also be changed directly between
// frames.
struct Visit {
  app::Game game;
  engine::Input input;

  // The input has to be registered before the game starts, so that the first scene already finds
  // it. The second path names a file with remote values and may stay empty.
  explicit Visit(const std::filesystem::path& folder, const std::filesystem::path& fromAfar = {})
      : game({.assets = "assets",
              .data = folder,
              .scene = "ClassicSplash",
              .remoteValues = fromAfar}) {
    game.services.AddInstance(input);
    game.Start();
  }

  // One picture: the input moves on, the interface reads it, and then the world reacts. A press
  // made before this call is therefore handled within the same frame.
  void Frame() {
    input.NextFrame();
    Screen().TakeInput(input);
    game.world.Frame(false);
  }
  // Counts down by the length of a frame, so the number of frames follows the frame rate: half a
  // second takes about 30 at 60 pictures a second.
  void Run(float seconds) {
    for (; seconds > 0; seconds -= engine::Time::RealDelta()) Frame();
  }
  engine::Interface& Screen() { return game.world.System<engine::Interface>(); }
  std::string Scene() { return game.world.ActiveScene().name; }
  bool Sees(std::string_view button) { return Find(button).has_value(); }
  // Taps a button as a patient player would: it clears today's gift out of the way, waits until
  // the button takes a tap and then gives the game 0.3 s to react.
  void Press(std::string_view button) {
    // The gift window can cover the other buttons. The check against the gift's own name ends the
    // recursion.
    if (constexpr std::string_view Gift = "/COLLECT"; button != Gift && Sees(Gift)) {
      Press(Gift);
      Run(0.5f);
    }
    const auto at = Find(button);
    // A failed assertion leaves only this method, and the test itself goes on.
    ASSERT_TRUE(at) << "the menu does not show " << button;
    // A button can be found while a page is still moving or something covers it. After 120 frames
    // the tap is made anyway, at the place found before the wait.
    for (int frame = 0; frame < 120 && !TakesTap(button); ++frame) Frame();
    Tap(*at);
    Run(0.3f);
  }
  // Press and release need a frame each, otherwise the interface would not see them as two events.
  void Tap(engine::Vector2 at) {
    input.Press(at);
    Frame();
    input.Release();
    Frame();
  }
  void Tap(engine::Key key) {
    input.Press(key);
    Frame();
    input.Release(key);
    Frame();
  }
  /// Presses arrow keys until each button was selected once. Returns the buttons that were never
  /// selected.
  std::string LeftOutByArrows() {
    // Buttons are remembered by path and crossed off when they get the focus. Whatever remains at
    // the end can't be reached with the keys.
    std::set<std::string> left;
    for (const auto& button : game.world.FindAll<engine::Button>())
      if (button->interactable && button->touch) left.insert(button->object.Path());
    for (const auto& field : game.world.FindAll<engine::InputField>())
      left.insert(field->object.Path());
    // Counts for each focused element how often each arrow was pressed there. Without any focus,
    // the null pointer has its own counts.
    std::map<const engine::Rectangle*, std::array<int, 4>> tried;
    constexpr std::array Arrows{engine::Key::Up, engine::Key::Down, engine::Key::Left,
                                engine::Key::Right};
    // The limit stops the search when a button is out of reach, as the set would then never become
    // empty.
    for (int i = 0; i < 1000 && !left.empty(); ++i) {
      const auto on = Screen().Focus().Focused();
      if (on) left.erase(on->object.Path());
      auto& arrows = tried[on.Get()];
      // Takes the arrow used least here, and the first of equals. A button visited for the first
      // time gets Up, on the next visits Down, Left and Right, then Up again. This keeps the walk
      // from circling between the same buttons.
      const auto arrow = std::ranges::min_element(arrows);
      ++*arrow;
      Tap(Arrows[static_cast<size_t>(arrow - arrows.begin())]);
    }
    return fmt::format("{}", fmt::join(left, " "));
  }
  // Asks the interface whether a tap would really arrive, while Find only tells where an
  // interactable button is.
  bool TakesTap(std::string_view button) {
    return std::ranges::any_of(Screen().Touchables(), [&](const auto& thing) {
      return thing.path.ends_with(button) && Screen().TakesTap(thing);
    });
  }
  std::optional<engine::Vector2> Find(std::string_view button) {
    for (const auto& thing : Screen().Touchables())
      if (thing.isInteractable && thing.path.ends_with(button)) return thing.at;
    return std::nullopt;
  }
};

// Gives each test a folder for its saved data, which outlives the visits made in it. An error in
// the log fails the test, even if each expectation holds.
struct ClassicMenu : testing::Test {
  engine::log::Capture log;
  const ::test::Folder place;
  void TearDown() override { EXPECT_EQ(log.Errors(), ""); }
};

TEST_F(ClassicMenu, the_first_start_begins_a_ride_and_the_next_one_opens_the_menu) {
  {
    // The inner block closes the first game before the second one opens the same folder.
    Visit first(place.path);
    first.Run(5);
    EXPECT_EQ(first.Scene(), "pier_sunset");
    EXPECT_EQ(first.game.settings.GetInt("LaunchCount"), 1);
    EXPECT_EQ(first.game.services.Get<PlayedLevel>().CurrentJob.LevelLength,
              first.game.services.Get<game::legacy::FirebaseParameters>().ZeroLevel.Length());
  }
  Visit second(place.path);
  // The splash screen waits up to 5 s for services. They must be ready sooner.
  second.Run(4);
  EXPECT_EQ(second.Scene(), "ClassicMenu");
  EXPECT_EQ(second.game.settings.GetInt("LaunchCount"), 2);
}

TEST_F(ClassicMenu, the_map_starts_the_next_level_and_returns_after_the_ride) {
  // One launch is already on record, so the game counts this visit as the second and opens the
  // menu instead of a ride. The setting must be written before the visit starts. Most tests below
  // begin this way.
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  visit.Run(4);
  visit.Press("/MAP");
  visit.Run(0.5f);
  const auto pages = visit.game.world.Find<MenuPages>();
  EXPECT_EQ(pages->Current(), MenuPage::Map);
  visit.Press("/HOME");
  EXPECT_EQ(pages->Current(), MenuPage::Main);
  visit.Run(0.6f);  // waits until the page has moved in
  visit.Press("/MAP");
  visit.Run(0.5f);
  visit.Press("/RIDE");
  visit.Run(4);
  EXPECT_EQ(visit.Scene(), visit.game.services.Get<PlayedLevel>().CurrentJob.SceneName);
  // Nothing has been won in this folder, so the next level is the first one, number 0.
  EXPECT_EQ(visit.game.services.Get<PlayedLevel>().CurrentJob.number, 0);
  EXPECT_EQ(visit.game.services.Get<MenuReturn>().page, MenuPage::Map);
}

TEST_F(ClassicMenu, each_button_can_be_reached_by_finger_and_arrows_and_back_leads_home) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  // The player has won enough levels for every mode.
  engine::SettingsStore(place.path).SetInt("Progress", 20);
  Visit visit(place.path);
  visit.Run(4);
  // Windows with news come one after another, the gift first. Each is closed only if it shows, and
  // 2 s leave time for the next one.
  for (const char* news : {"/COLLECT", "/LATER", "/LATER", "/LATER", "/LATER"}) {
    if (visit.Sees(news)) visit.Press(news);
    visit.Run(2);
  }
  const auto pages = visit.game.world.Find<MenuPages>();
  using enum MenuPage;
  // Main comes last and checks that Back on the main page does not lead anywhere else.
  for (const MenuPage page : {Map, Garage, Shop, Missions, Cyber, Tourney, EndlessBoard, Main}) {
    pages->Open(page);
    visit.Run(2);
    ASSERT_EQ(pages->Current(), page);
    EXPECT_EQ(visit.LeftOutByArrows(), "") << engine::NameOf(page);
    const auto seen = visit.Screen().Touchables();
    // The reverse check: a button that is meant for touch but is missing among the touchable
    // things could be seen and not pressed.
    for (const auto& button : visit.game.world.FindAll<engine::Button>())
      EXPECT_TRUE(
          !button->interactable || !button->touch ||
          std::ranges::any_of(seen, [&](const auto& thing) { return thing.element == button; }))
          << button->object.Path();
    visit.Tap(engine::Key::Back);
    visit.Run(0.1f);
    EXPECT_EQ(pages->Current(), Main) << "no way back from " << engine::NameOf(page);
  }
}

TEST_F(ClassicMenu, the_publishers_button_needs_a_web_address) {
  // An empty address and one that leads to a local file must both hide the button. Only the https
  // address may show it.
  for (const char* address : {"", "file:///etc/passwd", "https://corvanta.example/"}) {
    engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
    engine::SettingsStore(place.path).SetText(URLOpener::AddressSetting, address);
    Visit visit(place.path);
    visit.Run(4);
    if (visit.Sees("/COLLECT")) visit.Press("/COLLECT");
    visit.Run(1);
    EXPECT_EQ(visit.Sees("/WEBSITE"), std::string_view(address).starts_with("https")) << address;
  }
}

TEST_F(ClassicMenu, the_endless_button_comes_after_the_first_endless_ride_if_enabled) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  for (const bool isEnabled : {false, true})
    for (const float ridden : {0.f, 3000.f}) {
      Visit visit(place.path);
      // Both values are set before the first frame runs, because the menu decides on the button
      // when it opens.
      visit.game.services.Get<game::legacy::FirebaseParameters>().Endless.IsEnabled = isEnabled;
      visit.game.services.Get<PlayerStats>().SetEndlessRecord(ridden, 0);
      visit.Run(4);
      if (visit.Sees("/COLLECT")) visit.Press("/COLLECT");
      visit.Run(1);
      // Of the four combinations, only an enabled mode with a ride of 3000 shows the button. The
      // record is set in each visit, since the visits share one folder.
      EXPECT_EQ(visit.Sees("/EndlessPlate"), isEnabled && ridden > 0) << isEnabled << ridden;
    }
}

TEST_F(ClassicMenu, a_part_that_is_too_dear_is_sometimes_offered_for_a_video) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  int offers = 0;
  constexpr int Visits = 24;  // enough visits: on average, every second one has an offer
  // Stops at the first visit with an offer. With an even chance each time, 24 visits without one
  // would happen about once in 17 million runs.
  for (int i = 0; i < Visits && offers == 0; ++i) {
    Visit visit(place.path);
    visit.Run(4);
    auto& stats = visit.game.services.Get<PlayerStats>();
    if (visit.Sees("/COLLECT")) visit.Press("/COLLECT");
    visit.Run(1);
    // Goes through the main page first, so that the garage opens anew and decides again about its
    // offer.
    const auto hasOffer = [&] {
      visit.game.world.Find<MenuPages>()->Open(MenuPage::Main);
      visit.Run(1);
      visit.game.world.Find<MenuPages>()->Open(MenuPage::Garage);
      visit.Run(1);
      return std::ranges::any_of(visit.game.world.Find<GaragePage>()->parts,
                                 [](const auto& part) { return part.forVideo->object.IsActive(); });
    };
    stats.AddCurrency(5000, Currency::Regular);
    EXPECT_FALSE(hasOffer()) << "the player can pay for each part";
    // With an empty purse each part is too dear, so a video is the only way to an upgrade.
    stats.RemoveCurrency(stats.RegularCurrency(), Currency::Regular);
    auto& storage = visit.game.services.Get<CarStorage>();
    const CarProps& car = storage.Selected();
    // Adds up the three upgrade levels, so that the difference before and after counts the parts
    // gained, whichever they were.
    const auto steps = [&] {
      return storage.Level(car, CarParametr::Speed) + storage.Level(car, CarParametr::Handling) +
             storage.Level(car, CarParametr::Armor);
    };
    const int before = steps();
    const bool isSeen = hasOffer();
    // Presses each part, with or without an offer. Only the offered one may rise, so the sum grows
    // by 1 or stays the same.
    for (const char* part : {"/SPEED", "/HANDLING", "/ARMOUR"}) {
      visit.Press(part);
      visit.Run(engine::Ads::RewardedLength + 1);  // waits until a video would be over
    }
    offers = steps() - before;
    EXPECT_EQ(isSeen, offers == 1);
    // The purse stays at 0, which shows that the part was neither paid for nor refunded.
    EXPECT_EQ(stats.RegularCurrency(), 0);
  }
  EXPECT_EQ(offers, 1) << "one offer for each visit";
}

TEST_F(ClassicMenu, the_garage_keeps_the_bike_turned_and_a_double_tap_buys_nothing) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  visit.Run(4);
  if (visit.Sees("/COLLECT")) visit.Press("/COLLECT");
  visit.game.services.Get<PlayerStats>().AddCurrency(100'000, Currency::Regular);
  visit.game.world.Find<MenuPages>()->Open(MenuPage::Garage);
  visit.Run(1);
  // A drag of 180 to the right across the bike turns it. The frame between press and drag lets the
  // page notice where the finger started.
  visit.input.Press(engine::Vector2{720, 1500});
  visit.Frame();
  visit.input.Drag(engine::Vector2{900, 1500});
  visit.Frame();
  visit.input.Release();
  const auto turned = [&] {
    return visit.game.world.Find<game::MotoPreviewService>()->motoPosition->transform.Rotation();
  };
  const auto before = turned();
  EXPECT_NE(before, engine::NoRotation);
  visit.Press("/SPEED");
  visit.Run(1);
  // An upgrade must not turn the bike back to its first position.
  EXPECT_EQ(turned(), before);

  visit.Press("/NEXT");
  const auto& bikes = visit.game.services.Get<CarStorage>();
  // The place is kept, because the taps below have to be faster than Press, which waits after each
  // tap.
  const auto price = *visit.Find("/BUY");
  // Two taps take only four frames. The first one asks for confirmation, and the second follows
  // too soon to count as the answer.
  for (int tap = 0; tap < 2; ++tap) visit.Tap(price);
  EXPECT_FALSE(bikes.HasSeveral());
  visit.Run(0.5f);
  // After half a second the same tap is taken as the confirmation and buys the bike.
  visit.Tap(price);
  EXPECT_TRUE(bikes.HasSeveral());
}

TEST_F(ClassicMenu, a_finger_turns_the_bike_equally_far_on_each_screen) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  std::vector<float> turned;
  for (const double picturesASecond : {60, 144}) {
    Visit visit(place.path);
    engine::Time::SetFrameRate(picturesASecond);
    visit.Run(4);
    if (visit.Sees("/COLLECT")) visit.Press("/COLLECT");
    visit.Run(1);
    visit.input.Press(engine::Vector2{600, 1500});
    visit.Frame();
    // The finger moves at 800 a second over a way of 200, in steps of about 13.3 at 60 pictures a
    // second and 5.6 at 144. The last step may fall just short of 200, which the tolerance of 5
    // degrees allows for.
    for (float way = 0; way <= 200; way += 800 * engine::Time::RealDelta()) {
      visit.input.Drag(engine::Vector2{600 + way, 1500});
      visit.Frame();
    }
    const auto stand = visit.game.world.Find<game::MotoPreviewService>()->motoPosition;
    turned.push_back(glm::degrees(glm::angle(stand->transform.Rotation())));
  }
  // Without this, two bikes that never turned would pass as equal.
  EXPECT_GT(turned[0], 30);
  EXPECT_NEAR(turned[0], turned[1], 5);
}

TEST_F(ClassicMenu, the_map_still_scrolls_after_leaving_it_in_the_middle_of_a_drag) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  visit.Run(4);
  visit.game.services.Get<JobManager>().SetProgress(3);
  visit.Press("/MAP");
  visit.input.Press(engine::Vector2{720, 1000});
  visit.Frame();
  visit.input.Drag(engine::Vector2{720, 940});
  visit.Frame();
  // Leaves the map while the finger is still down and lifts it only afterwards, so the map never
  // sees the end of the drag on its own page.
  visit.Tap(engine::Key::Back);
  visit.input.Release();
  visit.Run(1);
  visit.Press("/MAP");
  const auto map = visit.game.world.Find<ZoneRenderer>();
  // The position of the road counts in levels. A drag that was still held would keep the road from
  // moving to the selected one.
  for (const int level : {0, 3}) {
    map->Select(level);
    visit.Run(2);
    EXPECT_NEAR(map->road->position, static_cast<float>(level), 0.1f);
  }
}

TEST_F(ClassicMenu, the_cyber_road_follows_the_finger_and_returns_to_the_next_level) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  visit.Run(4);
  if (visit.Sees("/COLLECT")) visit.Press("/COLLECT");
  visit.game.world.Find<MenuPages>()->Open(MenuPage::Cyber);
  visit.Run(2);
  const auto road = visit.game.world.Find<CyberPage>()->road;
  visit.input.Press(engine::Vector2{720, 1400});
  visit.Frame();
  visit.input.Drag(engine::Vector2{720, 740});
  visit.Frame();
  // The finger moved up by 660 and the road by two levels, so one level is 330 long.
  EXPECT_NEAR(road->position, 2, 0.1f);
  visit.input.Release();
  visit.Run(2);
  // Once released, the road goes back to the next level to play, number 0 in a fresh save.
  EXPECT_NEAR(road->position, 0, 0.1f);
}

TEST_F(ClassicMenu, a_remote_level_order_holds_from_the_start) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  std::string pairs;  // the order of the levels; the first and the fifth one have changed places
  engine::Resources resources("assets");
  const size_t levels = resources.Load<LevelRows>("StaticData/Classic/Campaign")->Levels.size();
  for (size_t i = 0; i < levels; ++i)
    pairs += fmt::format(R"({}{{\"RawIndex\": {}, \"Order\": {}}})", i ? ", " : "", i, i ? i : 4);
  const auto file = place.path / "values.json";
  // The value is itself JSON inside a JSON string. That is why its inner quotes carry backslashes,
  // which the raw string literals keep as they are.
  std::ofstream(file) << R"({"level_orders": "{\"_levelOrderPairs\": [)" << pairs << R"(]}"})";
  Visit visit(place.path, file);
  visit.Run(4);
  EXPECT_EQ(visit.game.services.Get<JobManager>().GetLevel(0).Type, LevelType::Bonus);
  EXPECT_EQ(visit.game.services.Get<JobManager>().GetLevel(4).Type, LevelType::Regular);
}

TEST_F(ClassicMenu, looking_at_a_bike_in_the_garage_does_not_select_it) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  visit.Run(4);
  auto& storage = visit.game.services.Get<CarStorage>();
  const CarProps &own = *storage.InGarage().at(0), &other = *storage.InGarage().at(1);
  // Adds the exact price, so the other bike can be paid for whatever else is in the purse.
  visit.game.services.Get<PlayerStats>().AddCurrency(other.carCost, Currency::Regular);
  visit.Press("/GARAGE");
  visit.Press("/NEXT");
  visit.Press("/BUY");
  EXPECT_EQ(&storage.Selected(), &own) << "the first tap only asks";
  visit.Press("/BUY");
  EXPECT_EQ(&storage.Selected(), &other) << "a new bike is selected at once";
  // The own bike is in view again, but the selection stays until the bike itself is tapped.
  visit.Press("/PREVIOUS");
  EXPECT_EQ(&storage.Selected(), &other);
  visit.Press("Garage/Bike");
  EXPECT_EQ(&storage.Selected(), &own);
  visit.Press("/NEXT");
  // Starting a ride takes the bike in view, provided the player owns it, so this selects the other
  // one again.
  visit.Press("/PLAY");
  visit.Run(4);
  EXPECT_EQ(&storage.Selected(), &other);
  EXPECT_EQ(&storage.Ridden(), &other);
}

TEST_F(ClassicMenu, the_garage_badge_shows_when_the_player_can_buy_something) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  visit.Run(4);
  if (visit.Sees("/COLLECT")) visit.Press("/COLLECT");
  auto& stats = visit.game.services.Get<PlayerStats>();
  // Removes whatever the purse holds, including today's gift, so that the badge starts out hidden.
  stats.RemoveCurrency(stats.RegularCurrency(), Currency::Regular);
  visit.Press("/SHOP");
  // Looks the badge up on each call and so reads its state at that moment.
  const auto isSeen = [&] { return visit.game.world.Find<GarageBadge>()->sign->IsActive(); };
  EXPECT_FALSE(isSeen());
  visit.Press("/Day1");
  EXPECT_TRUE(isSeen()) << "500 gems are enough for an upgrade";
  visit.Press("/Tickets/Buy");
  // The tickets cost 400 of the 500 gems, and the 100 left are not enough for an upgrade.
  EXPECT_FALSE(isSeen());
}

TEST_F(ClassicMenu, a_new_name_is_saved_or_refused_with_a_reason) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  visit.Run(4);
  visit.Press("/TOURNEY");
  // Types into the name field and ends with a line break, which finishes the entry. Returns the
  // name that is stored afterwards, whether it is the new or the old one.
  const auto write = [&](const std::string& name) {
    visit.Press("/NickName/Name");
    visit.input.Type(name + "\n");
    visit.Run(0.2f);
    return visit.game.services.Get<PlayerStats>().NickName();
  };
  const auto& notice = *visit.game.world.Find<MenuNotice>();
  const std::string rival = visit.game.services.Get<Rivals>().All().front().Name;
  EXPECT_EQ(write("  Mira "), "Mira");
  EXPECT_EQ(write(""), "Mira") << "an empty name changes nothing";
  // This has to be checked before the refusals below, which make the notice appear.
  EXPECT_FALSE(notice.line->object.IsActive());
  EXPECT_EQ(write("ab"), "Mira");
  EXPECT_EQ(notice.words->text, "Use at least three letters");
  // The added space must not get around the check, since names are trimmed before they are
  // compared.
  EXPECT_EQ(write(rival + " "), "Mira");
  EXPECT_EQ(notice.words->text, "That name is taken");
}

TEST_F(ClassicMenu, a_gift_is_not_lost_if_the_game_closes_before_it_is_collected) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  // Neither visit presses the button. The 500 are in the purse as soon as the gift is shown, so
  // the second visit has the same amount and no window.
  for (const bool isFirst : {true, false}) {
    Visit visit(place.path);
    visit.Run(5);
    EXPECT_EQ(visit.Sees("/COLLECT"), isFirst);
    EXPECT_EQ(visit.game.services.Get<PlayerStats>().RegularCurrency(), 500);
  }
  Visit visit(place.path);
  visit.Run(5);
  visit.Press("/SHOP");
  visit.Press("/Day1");
  EXPECT_EQ(visit.game.services.Get<PlayerStats>().RegularCurrency(), 1000);
  visit.Press("/Tickets/Buy");
  // 400 gems go and 20 gold come in exchange, which leaves 600 of the 1000.
  EXPECT_EQ(visit.game.services.Get<PlayerStats>().RegularCurrency(), 600);
  EXPECT_EQ(visit.game.services.Get<PlayerStats>().GoldCurrency(), 20);
}

TEST_F(ClassicMenu, todays_gift_counts_up_in_sight_of_the_player) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  // Gives null until the window exists, so the loop below can ask in each frame.
  const auto amount = [&] {
    const auto window = visit.game.world.Find<DailyRewardWindow>();
    return window ? window->amount->currencyText : nullptr;
  };
  // Goes frame by frame to catch the first moment the amount is in sight. A longer wait could miss
  // the 0 at the start of the count.
  for (int frame = 0; frame < 600 && !(amount() && amount()->IsSeen()); ++frame) visit.Frame();
  ASSERT_TRUE(amount());
  EXPECT_EQ(amount()->text, "0");
  visit.Run(4);
  EXPECT_EQ(amount()->text, "500");
}

TEST_F(ClassicMenu, sound_switched_off_in_the_menu_stays_off_in_a_ride) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  visit.Run(5);
  visit.Press("/Settings");
  visit.Run(1);
  visit.Press("/SOUNDSwitch");
  visit.Press("/DONE");
  visit.Run(1);
  visit.Press("/PLAY");
  visit.Run(3);
  EXPECT_NE(visit.Scene(), "ClassicMenu");
  // The ride must not load or set the sound anew, so the service is asked after the scene has
  // changed.
  EXPECT_FALSE(visit.game.services.Get<game::SettingsService>().IsVolume());
}

TEST_F(ClassicMenu, a_tester_can_type_the_level_to_play) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  // Has to be set before the menu opens, as the field for the level is only for testers.
  visit.input.isDebugMode = true;
  visit.Run(5);
  visit.Press("/Progress");
  visit.input.Type("7");
  visit.Run(0.1f);
  visit.Press("/PLAY");
  visit.Run(3);
  // The typed figure is the job's own number, which counts from 0.
  EXPECT_EQ(visit.game.services.Get<PlayedLevel>().CurrentJob.number, 7);
}

TEST_F(ClassicMenu, leaving_a_run_right_after_its_start_shows_no_ad) {
  Visit visit(place.path);
  auto& services = visit.game.services;
  // Switches off the time without ads for new players, so that only the length of the ride
  // decides.
  services.Get<game::legacy::FirebaseParameters>().MinutesWithoutAds = 0;
  auto& ride = services.Get<game::TimerService>();
  ride.Play();
  // Lets the rest before the first ad pass, otherwise neither ride could show one.
  visit.Run(engine::Ads::FirstRest);
  // The short ride comes first, because an ad from the long one could still be running during the
  // next check.
  for (const auto& [seconds, isShown] : {std::pair{5.f, false}, {30.f, true}}) {
    ride.Reset();
    // The ride's clock is advanced by hand after each frame, until it reaches the wanted length.
    for (; ride.RawValue() < seconds; ride.UpdateTime()) visit.Frame();
    services.Get<game::IAdsService>().ShowInterstitial("level_leave");
    visit.Frame();
    EXPECT_EQ(services.Get<engine::Ads>().Running() != nullptr, isShown) << seconds;
  }
}

TEST_F(ClassicMenu, a_double_tap_on_the_way_home_does_not_start_a_ride) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  visit.Run(5);
  visit.Press("/MAP");
  const auto home = visit.Find("/HOME");
  ASSERT_TRUE(home);
  // Each tap takes two frames, so the second one lands while the main page is still coming in.
  // Press would wait and hide the problem.
  visit.Tap(*home);
  visit.Tap(*home);  // presses PLAY by accident, which is now where HOME was
  visit.Run(4);
  EXPECT_EQ(visit.Scene(), "ClassicMenu");
  EXPECT_TRUE(visit.Sees("/PLAY"));
}

TEST_F(ClassicMenu, the_progress_of_missions_shows_on_one_page_and_disappears_with_it) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  auto& missions = visit.game.services.Get<MissionManager>();
  // Tracking begins before the conditions grow by one, so that the menu finds progress to tell.
  missions.SetTrackingMission();
  for (Mission* mission : missions.List().ActiveMissions()) ++mission->Condition().Current;
  const auto isTold = [&] {
    const auto shower = visit.game.world.Find<MissionProgressShower>();
    return shower && shower->infoObject->object.IsActive();
  };
  visit.Run(4);
  visit.Press("/COLLECT");  // closes the window with today's gift
  for (int frame = 0; frame < 300 && !isTold(); ++frame) visit.Frame();
  ASSERT_TRUE(isTold());
  visit.Run(0.5f);
  visit.game.world.Find<MenuPages>()->Open(MenuPage::Map);
  // The first check comes before any further frame, so the message has to vanish with the page at
  // once and stay away for 300 frames.
  for (int frame = 0; frame < 300; ++frame, visit.Frame()) ASSERT_FALSE(isTold()) << frame;
}

TEST_F(ClassicMenu, a_new_mode_is_announced_once) {
  engine::SettingsStore store;
  Visit visit(place.path);
  const auto& parameters = visit.game.services.Get<game::legacy::FirebaseParameters>();
  // The new mode is announced when the player reaches the level that unlocks it.
  auto info = BannersStartupInfo::Load(store, parameters.CyberUnlockLevel, 0, parameters);
  EXPECT_FALSE(info.CyberBanerShowed);
  // Gives access to the stored flag itself, so the assignment changes what is saved next.
  info.ShownOf(GameType::Cyber) = true;
  info.Save(store);
  // Level 0 lies below the unlock level, so the flag can only come from the save.
  EXPECT_TRUE(BannersStartupInfo::Load(store, 0, 0, parameters).CyberBanerShowed);

  engine::SettingsStore other;
  // Without a save, a player who is already past the unlock level is treated as having seen the
  // announcement.
  EXPECT_TRUE(BannersStartupInfo::Load(other, parameters.CyberUnlockLevel + 1, 0, parameters)
                  .CyberBanerShowed);
  other.SetText("BannersStartupInfo", "{broken");
  // A text that can't be read counts as not announced, even at level 99.
  EXPECT_FALSE(BannersStartupInfo::Load(other, 99, 0, parameters).CyberBanerShowed);
}

TEST_F(ClassicMenu, the_result_shows_what_was_reached_and_what_was_missed) {
  Visit visit(place.path);
  auto& window = *visit.game.world.Create("Result", DrawResultWindow).Get<ResultWindow>();
  // The measured values miss the targets slightly, 95 s of 90 and 5190 m of 5200, to tell them
  // apart from what the window shows.
  RunReport report{.status = "WELL DONE",
                   .isFinish = true,
                   .seconds = 95,
                   .allSeconds = 90,
                   .metres = 5190,
                   .allMetres = 5200};
  window.Initialize(report);
  // After a finish both targets count as reached: the window shows 1:30 and 5200 instead of the
  // measured 1:35 and 5190.
  EXPECT_EQ(window.time->text, ResultWindow::ColorText("1:30", true) + " / 1:30");
  EXPECT_EQ(window.distance->text, ResultWindow::ColorText("5200", true) + " / 5200");
  report.isFinish = false;
  window.Initialize(report);
  // Without a finish there is no valid time, while the distance shows what was really ridden.
  EXPECT_EQ(window.time->text, ResultWindow::ColorText("-:--", false) + " / 1:30");
  EXPECT_EQ(window.distance->text, ResultWindow::ColorText("5190", false) + " / 5200");
  // Targets of 0 stand for an endless ride. The measured values then appear alone, without a slash
  // and in the colour for success.
  report.allSeconds = report.allMetres = 0;
  window.Initialize(report);
  EXPECT_EQ(window.time->text, ResultWindow::ColorText("1:35", true))
      << "an endless ride has no target to miss";
  EXPECT_EQ(window.distance->text, ResultWindow::ColorText("5190", true));
}

TEST_F(ClassicMenu, a_defeat_shows_a_hint_for_its_level) {
  PlayedLevel level;
  // The last argument tells whether the player has or can buy another bike. If not, a hint must
  // not advise one.
  const std::string_view withoutChoice = HintAfter(GameResult::CarTrashed, level, false);
  EXPECT_FALSE(withoutChoice.empty());
  EXPECT_EQ(withoutChoice.find("bike"), std::string_view::npos)
      << "the player has no other bike and can't buy one";
  EXPECT_FALSE(HintAfter(GameResult::CarTrashed, level, true).empty());
  level.CurrentJob.Type = LevelType::Time;
  EXPECT_EQ(HintAfter(GameResult::Timeout, level, true),
            "A faster bike or a SPEED upgrade saves seconds");
  // The result decides, not only the kind of level: a wreck on a level against time still leads to
  // advice about armour.
  EXPECT_EQ(HintAfter(GameResult::CarTrashed, level, true), "More ARMOUR makes hits hurt less");
  level.GameType = GameType::Race;
  EXPECT_TRUE(HintAfter(GameResult::RivalWin, level, true).empty())
      << "the rival was simply faster";
}

TEST_F(ClassicMenu, a_lost_run_restarts_quickly_with_one_tap) {
  engine::SettingsStore(place.path).SetInt("LaunchCount", 1);
  Visit visit(place.path);
  visit.Run(4);
  auto& jobs = visit.game.services.Get<JobManager>();
  jobs.SetProgress(6);  // the player has won enough levels to use boosters
  visit.Press("/PLAY");
  // Runs frames until the button shows and returns the seconds this took. A result of 20 or more
  // means that it never came.
  const auto until = [&](std::string_view button) {
    float seconds = 0;
    for (; seconds < 20 && !visit.Sees(button); seconds += engine::Time::RealDelta()) visit.Frame();
    return seconds;
  };
  ASSERT_LT(until("/START"), 20) << "the boosters of a new run";
  visit.Press("/START");
  ASSERT_LT(until("RunHud/Pause"), 20);
  // Ends the run directly, as a crash would take an unknown time to ride.
  visit.game.services.Get<classic::Run>().End(GameResult::CarTrashed);
  EXPECT_LT(until("/RESTART"), 4);
  // Taps at once instead of using Press, which would wait for the button and hide that it does not
  // react yet.
  visit.Tap(*visit.Find("/RESTART"));
  EXPECT_LT(until("RunHud/Pause"), 5);
  EXPECT_EQ(visit.game.services.Get<PlayedLevel>().CurrentJob.number, 6);
}

TEST_F(ClassicMenu, each_locked_colour_is_a_prize_somewhere) {
  Visit visit(place.path);
  auto& services = visit.game.services;
  // Holds pairs of bike and colour, collected from the leagues and the cyber maps.
  std::set<std::pair<int, int>> prizes;
  for (const LeagueType type : {LeagueType::Gold, LeagueType::Silver, LeagueType::Bronze})
    for (const RewardList& list : services.Get<Leagues>().Of(type).Rewards)
      for (const LeagueReward& reward : list.Places)
        prizes.emplace(reward.Colour.CarID, reward.Colour.SkinID);
  for (const CyberManager::Map& map : services.Get<CyberManager>().Maps())
    if (map.winBonus.Type == BonusType::Skin)
      prizes.emplace(map.winBonus.CarID, map.winBonus.SkinID);
  for (const CarProps* bike : services.Get<CarStorage>().InGarage())
    for (int i = 0; i < static_cast<int>(bike->Patterns.size()); ++i)
      EXPECT_TRUE(!bike->Patterns[static_cast<size_t>(i)].isBonus ||
                  prizes.contains({bike->carID, i}))
          << "bike " << bike->carID << ", colour " << i;
}

TEST_F(ClassicMenu, figures_count_up_in_steps_and_end_on_the_right_value) {
  Visit visit(place.path);
  engine::Text* text = nullptr;
  auto& counter = *visit.game.world
                       .Create("Figure",
                               [&](engine::SceneObject& object) {
                                 auto& screen = engine::Screen(object);
                                 text = &screen.Write("0", {0, 0, 100, 100});
                                 object.Add<CurrencyRenderer>().currencyText = *text;
                               })
                       .Get<CurrencyRenderer>();
  // Counts to 250, starting from 100. The text keeps its "0" until the first frame.
  counter.Show(250, 100);
  std::string seen;
  for (int i = 0; i < 60; ++i) {
    // Adds a figure only when it differs from the last one, so frames without a change leave no
    // trace.
    if (!seen.ends_with(text->text + " ")) seen += text->text + " ";
    visit.Frame();
  }
  // The steps shrink towards the end: 50 up to 200, 10 up to 230, 5 up to 245 and 1 up to 248. The
  // last one goes straight to 250.
  EXPECT_EQ(seen, "0 150 200 210 220 230 235 240 245 246 247 248 250 ");
  EXPECT_EQ(MinutesAndSeconds(65), "01:05");
  EXPECT_EQ(GetK(1000, engine::Texts()), "1000");
  // A thousand stays written out, and 1050 becomes 1.05K. The decimal sign comes from the texts of
  // the language, a comma in Bulgarian.
  EXPECT_EQ(GetK(1050, engine::Texts()), "1.05K");
  EXPECT_EQ(GetK(1050, engine::Texts("assets/texts", "Bulgarian")), "1,05K");
}

}  // namespace
}  // namespace classic
