/*
 * Builds the menu's scene and registers what surrounds a run. InstallMenu comes first: it puts the
 * loaders into the services and gives the catalogue a drawing function for each scene or window
 * address. DrawMenu then hangs the pages from one table on a board and draws the shared buttons
 * and notices on a second board above it. The components it adds get references to those parts.
 * The managers added in MakeGameLoader also decide which mode buttons the main page draws.
 */
#include "classic/scenes/menu.h"

#include "classic/endless/endless_manager.h"
#include "classic/heist/heist_manager.h"
#include "classic/levels/cyber_manager.h"
#include "classic/levels/job_manager.h"
#include "classic/levels/level_settings_loader.h"
#include "classic/levels/race_manager.h"
#include "classic/loading/game_loader.h"
#include "classic/loading/level_loader.h"
#include "classic/menu/daily_reward.h"
#include "classic/menu/fade_screen.h"
#include "classic/menu/menu_background.h"
#include "classic/menu/menu_news.h"
#include "classic/menu/menu_pages.h"
#include "classic/menu/mission_news.h"
#include "classic/menu/mode_banners.h"
#include "classic/menu/mode_button.h"
#include "classic/menu/passed_news.h"
#include "classic/menu/shop_page.h"
#include "classic/menu/tourney_initor.h"
#include "classic/menu/zelq_initializer.h"
#include "classic/results/reached_event_checker.h"
#include "classic/rules/scene_list.h"
#include "classic/scenes/missions.h"
#include "classic/scenes/night.h"
#include "classic/scenes/results.h"
#include "classic/scenes/scenes.h"
#include "classic/widgets/menu_notice.h"
#include "engine/content/content_catalogue.h"

namespace classic {

namespace {

// Pairs a page with the function that draws it. DrawMenu hands both to MenuPages and calls none of
// the functions itself.
struct PageRow {
  MenuPage page;
  MenuPages::Draw draw;
};
/// All pages of the menu. To add a page, add a row here.
constexpr PageRow Pages[]{
    {MenuPage::Main, DrawMainPage},       {MenuPage::Map, DrawMapPage},
    {MenuPage::Garage, DrawGaragePage},   {MenuPage::Shop, DrawShopPage},
    {MenuPage::Cyber, DrawCyberPage},     {MenuPage::Missions, DrawMissionsPage},
    {MenuPage::Tourney, DrawTourneyPage}, {MenuPage::EndlessBoard, DrawEndlessBoard}};

void DrawNotice(Rectangle& screen) {
  auto& all = screen.Group("Notice", NoticePlace, Hold::Top);
  auto& view = all.object.Add<MenuNotice>();
  auto& line = NightGlass(all, "Line", NoticePlace);
  line.face = {game::Night.WithAlpha(0.96f), game::Night2.WithAlpha(0.96f)};
  view.line = line;
  view.words = line.Write("", {112, NoticePlace.y + 10, 1216, 130},
                          {.size = 60, .font = engine::Font::Sentence, .wraps = true});
  // Switches off only the line. The group around it stays active, with the MenuNotice and the
  // animation that bring the line back.
  line.object.SetActive(false);
  auto& motion = all.Animate(engine::InRealTime);
  motion.State("Show").From(line, {.y = 60, .alpha = 0}, 0.2f);
  motion.State("Hide").To(line, {.alpha = 0}, 0.25f);
  view.motion = motion;
}

}  // namespace

// The order of drawing sets the layers, from back to front: the night, the pages, the shared
// buttons with the notices, and the blocker. A new part has to be added at the layer where it
// should be seen and touched.
void DrawMenu(engine::SceneObject& scene) {
  auto& screen = engine::Screen(scene);
  auto& pages = scene.Add<MenuPages>();
  DrawNight(screen, 1080);  // visible beside the pages on a wide screen
  auto& board = screen.Put<WholeBoard>("Pages", game::WholeScreen, Hold::Fill);
  board.ChangePivot({0.5f, 0});
  pages.frame = board;
  for (const PageRow& row : Pages) pages.Hang(row.page, row.draw);
  auto& over = screen.Put<WholeBoard>("Over", game::WholeScreen, Hold::Fill);
  over.ChangePivot({0.5f, 0});
  DrawMainMenuButtons(over);
  auto& frame = over.Put<UIBackground>("Frame", game::WholeScreen);
  frame.neon = Neon;
  scene.Add<BackgroundGuide>().background = frame;
  auto& missions = DrawMissionProgress(over);
  DrawNotice(over);  // above the missions' progress, to cover it
  // Fills the whole screen, takes touches and is drawn last, so nothing below it reacts while it
  // is active. MainMenuBlocker gets it as its plate.
  auto& blocker = screen.Group("Blocker", game::WholeScreen, Hold::Fill);
  blocker.touch = true;
  auto& blocking = scene.Add<MainMenuBlocker>();
  blocking.plate = blocker;
  scene.Add<AskedRide>();
  scene.Add<TicketRefill>();
  scene.Add<DailyRewardCheker>();
  scene.Add<TourneyInitor>();
  scene.Add<ModeBanners>();
  scene.Add<MenuNews>();
  scene.Add<ReachedEventChecker>();
  scene.Add<PassedNews>();
  scene.Add<MissionNews>().shower = missions;
}

namespace {

/// Adds the manager of each mode. To add a mode, add its manager here, and the menu shows its
/// button.
std::unique_ptr<GameLoader> MakeGameLoader(engine::Container& services) {
  // The managers must already be in the services here. Race and knockout share the RaceManager. A
  // mode's button also needs a row in the table of DrawModes. Normal has none there, so it gets no
  // button of its own.
  auto loader = services.Make<GameLoader>();
  loader->Add(GameType::Normal, services.Get<JobManager>());
  loader->Add(GameType::Race, services.Get<RaceManager>());
  loader->Add(GameType::RaceKnockout, services.Get<RaceManager>());
  loader->Add(GameType::Cyber, services.Get<CyberManager>());
  loader->Add(GameType::Heist, services.Get<HeistManager>());
  loader->Add(GameType::Endless, services.Get<EndlessManager>());
  return loader;
}

// The world creates the object with its LevelLoader, so this returns a reference and not a new
// pointer to own. DrawLevelLoader has to add that component, because the result of Get is
// dereferenced at once.
LevelLoader& MakeLevelLoader(engine::Container& services) {
  auto& world = services.Get<engine::World>();
  return *world.Create("LevelLoader", DrawLevelLoader).Get<LevelLoader>();
}

}  // namespace

void InstallMenu(engine::Container& services) {
  // Removes the curtain registered so far, so that LevelLoader takes its place under the same
  // interface.
  services.Remove<game::ILoadingCurtain>();
  services.AddFrom(MakeLevelLoader).As<game::ILoadingCurtain>();
  services.Add<ZelqState>();
  services.Add<MenuReturn>();
  services.Add<LevelSettingsLoader>();
  services.Add(MakeGameLoader);
  // The catalogue has to be in the services already. The functions are only stored here under
  // their addresses, and nothing is drawn yet.
  auto& catalogue = services.Get<engine::ContentCatalogue>();
  catalogue.Add(SceneList::NameOf(SceneList::Splash), DrawSplash);
  catalogue.Add(SceneList::NameOf(SceneList::Menu), DrawMenu);
  catalogue.Add(DailyRewardCheker::WindowAddress, DrawDailyReward);
  catalogue.Add(ModeBannerAddress, DrawModeBanner);
  catalogue.Add(ResultWindowAddress, DrawResultWindow);
  catalogue.Add(RewardWindowAddress, DrawRewardWindow);
  catalogue.Add(WinWindowAddress, DrawWinWindow);
}

}  // namespace classic
