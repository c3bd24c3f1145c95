// Tests how the shipped game loads content and scenes, and shows its loading screen.
#include <gtest/gtest.h>

#include "app/game.h"
#include "content/asset_preloader.h"
#include "content/asset_provider.h"
#include "content/game_factory.h"
#include "content/loading_curtain.h"
#include "content/loading_warning.h"
#include "content/personage_service.h"
#include "content/preload_list.h"
#include "content/scene_loader.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/log.h"
#include "engine/scene/scene.h"
#include "engine/ui/button.h"
#include "race/race.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {
namespace {

// Marks a loaded road, so that tests can find it in the world. Its data also shows whether the
// services were passed to it.
struct Finish : engine::Component {
  StaticDataService* data = nullptr;
  void Constructor(StaticDataService& staticData) { data = &staticData; }
};
void TestTemplate(engine::SceneObject& object) {
  object.Add<Finish>();
}

// Starts a whole game with its shipped assets, gives it a fresh player and adds one more template,
// "test road". That one can be loaded as content or as a scene, and tests set how its download
// behaves.
struct Content : testing::Test {
  // Stands before the game, so that it is already listening while the game is built.
  engine::log::Capture log;
  app::Game game{{.assets = "assets"}};
  AssetProviderService& assets = game.services.Get<AssetProviderService>();
  SceneLoader& scenes = game.services.Get<SceneLoader>();
  LoadingCurtain& curtain = game.services.Get<LoadingCurtain>();

  Content() {
    game.services.Start();
    game.services.Get<PersistenceProgressService>().SetPlayer(std::make_unique<PlayerData>());
    game.catalogue.Add("test road", TestTemplate);
  }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) game.world.Frame();
  }
  // The curtain counts as covering the screen as long as its object is active, even while it is
  // sliding away.
  bool IsCovered() const { return curtain.object.IsActive(); }
};

TEST_F(Content, stays_loaded_for_the_level_or_the_whole_run_and_can_be_loaded_again) {
  // The first download fails. The later request must start anew and not return the stored failure.
  game.catalogue.PretendRemote("test road", {.seconds = 0.1f, .fails = true});
  const auto failing = assets.LoadPersistence<engine::Template>("test road");
  Frames(10);
  EXPECT_THROW(failing.Result(), engine::ContentError);
  game.catalogue.PretendRemote("test road", {.seconds = 0.1f});
  const auto first = assets.LoadPersistence<engine::Template>("test road");
  // Asks for the same address while the first download is still running. Both requests must end
  // with the same template.
  const auto second = assets.Load<engine::Template>("test road");
  EXPECT_FALSE(first.IsDone());
  Frames(10);
  ASSERT_TRUE(first.Result());
  EXPECT_EQ(first.Result(), second.Result());
  // Cleaning up, even twice, must not drop what was loaded with LoadPersistence. The next line
  // proves it, since the result is there without another frame.
  assets.CleanUp();
  assets.CleanUp();
  EXPECT_EQ(assets.LoadPersistence<engine::Template>("test road").Result(), first.Result());
  // A wrong type gives null, but the unknown address below throws.
  EXPECT_EQ(assets.Load<std::string>("test road").Result(), nullptr)
      << "a road can't be loaded as text";
  EXPECT_THROW(assets.Load<engine::Template>("nowhere").Result(), engine::ContentError);
}

TEST_F(Content, scenes_replace_each_other_and_a_failed_one_offers_to_try_again) {
  EXPECT_TRUE(scenes.Load("Initial").IsDone()) << "a built-in scene may be empty";
  curtain.Show();
  game.catalogue.PretendRemote("test road", {.seconds = 0.1f, .fails = true});
  const auto loading = scenes.LoadForce("test road", &curtain);
  // Three frames are half of the 0.1 seconds, so the bar must have moved before the download
  // fails.
  Frames(3);
  EXPECT_GT(curtain.progressBar->fill, 0.2f) << "the progress bar keeps moving";
  Frames(10);
  EXPECT_TRUE(curtain.warning->IsActive() && curtain.warning->noInternet->IsActive());
  // The failure is held back from the caller: the same loading stays open until a retry succeeds.
  EXPECT_FALSE(loading.IsDone());

  // The download must be repaired before the click, which starts the next try.
  game.catalogue.PretendRemote("test road", {.seconds = 0.1f});
  curtain.warning->retryButton->Click();
  EXPECT_FALSE(curtain.warning->IsActive());
  Frames(10);
  ASSERT_TRUE(loading.HasValue());
  EXPECT_EQ(game.world.ActiveScene().name, "test road");
  EXPECT_EQ(curtain.progressBar->fill, 1);
  // This reference becomes empty when the road is destroyed, which tells a kept scene from a
  // rebuilt one.
  const auto road = game.world.Find<Finish>();
  EXPECT_TRUE(scenes.Load("test road").IsDone());
  // Lets a frame pass, because a destroyed object would only be noticed afterwards.
  Frames(1);
  EXPECT_TRUE(road) << "the road was loaded already";
  // Unlike Load, LoadForce builds the scene again even if it is the active one.
  EXPECT_TRUE(scenes.LoadForce("test road", &curtain).IsDone());
  Frames(1);
  EXPECT_FALSE(road);
  EXPECT_TRUE(game.world.Find<Finish>());
  EXPECT_TRUE(IsCovered()) << "the curtain outlives scenes";
  // Without a curtain there is nobody to offer a retry, so the error reaches the caller.
  EXPECT_THROW(scenes.LoadForce("nowhere", nullptr).Result(), engine::ContentError);
}

TEST_F(Content, the_curtain_opens_slowly_even_in_a_pause_and_closes_at_once) {
  EXPECT_FALSE(IsCovered());
  // Hiding a curtain that isn't shown must do no harm to the calls that follow.
  curtain.Hide();
  curtain.ShowFirst();
  // Game time stands still from here on, so the curtain has to move by real time.
  engine::Time::SetScale(0);
  curtain.Hide();
  Frames(45);
  EXPECT_GT(curtain.container->place.position.y, 0);
  curtain.Show();
  EXPECT_EQ(curtain.container->place.position.y, 0);
  // Far longer than the opening takes. If Show had not stopped the earlier Hide, the curtain would
  // be gone by now.
  Frames(120);
  EXPECT_TRUE(IsCovered());
  curtain.Hide();
  curtain.Hide();
  Frames(65);
  EXPECT_FALSE(IsCovered());
}

TEST_F(Content, a_save_with_an_old_figure_gets_the_present_rider) {
  // A reference into the save, so the assignment in the loop changes what the service reads.
  auto& saved = game.services.Get<PersistenceProgressService>().Player().Personages.Selected;
  auto& figures = game.services.Get<PersonageService>();
  // Goes through each value the enum knows, so a figure added later is tested as well.
  for (const auto& [value, name] : engine::TableOf<PersonageID>().Entries()) {
    saved = static_cast<PersonageID>(value);
    EXPECT_EQ(figures.SelectedID(), PersonageID::CombinedSkin) << name;
    EXPECT_EQ(figures.SelectedPersonageInfo().AssetReference, "Personage/CombinedSkin");
  }
}

TEST_F(Content, the_factory_builds_templates_and_keeps_the_latest_of_each) {
  // A catalogue of its own, in which the three addresses lead to the small test template and not
  // to shipped content.
  engine::ContentCatalogue catalogue;
  for (const char* address : {"Finish", "DragRaceHud", "GameHud"})
    catalogue.Add(address, TestTemplate);
  AssetProviderService provider(catalogue);
  Race& race = game.services.Get<Race>();
  GameFactory factory(race, game.world, provider, game.services.Get<StaticDataService>(),
                      game.services.Get<PersonageService>());
  // Must run before WarmUp, which loads the HUD.
  EXPECT_THROW(factory.CreateDragRaceHud(), engine::ContentError) << "the HUD is not loaded yet";
  EXPECT_TRUE(factory.WarmUp().HasValue());
  // Cleaning up after WarmUp must not take the templates away, as the finish is built from them
  // next.
  factory.CleanUp();
  auto& level = game.world.Create("Level");
  // The distance becomes the z position: 500 gives (0, 0, 500).
  const auto finish = factory.CreateFinish(500, level);
  EXPECT_EQ(finish->transform.Position(), engine::Vector3(0, 0, 500));
  EXPECT_EQ(finish->Parent(), &level);
  EXPECT_EQ(race.gate, finish);
  EXPECT_TRUE(finish->Get<Finish>()->data);

  // The second HUD replaces the first in the race, but doesn't destroy it.
  const auto first = factory.CreateGameHud().Result();
  const auto second = factory.CreateGameHud().Result();
  EXPECT_EQ(race.hud, second);
  EXPECT_TRUE(first);
  second->Destroy();
  Frames(1);
  EXPECT_FALSE(race.hud) << "a reference to a destroyed object is empty";
  EXPECT_THROW(factory.Create("nowhere", nullptr, {}).Result(), engine::ContentError);
}

TEST_F(Content, for_the_next_levels_downloads_in_the_background_and_is_remembered) {
  auto& tables = game.services.Get<StaticDataService>().Tables();
  auto& progress = game.services.Get<PersistenceProgressService>();
  // Removes the shipped entries, so that the lists below contain only what this test adds.
  tables.levelPreloading->Configs.clear();
  for (const char* address : {"here", "remote", "broken", "later"}) {
    game.catalogue.Add(address, TestTemplate);
    // "later" begins with an l and belongs to level 9, the other three to level 3.
    tables.levelPreloading->Configs.push_back({address[0] == 'l' ? 9 : 3, address});
  }
  // "single" is already on the device, like "here". But it is in the other list, assetPreloading,
  // whose entries are only listed as loaded after a download.
  game.catalogue.Add("single", TestTemplate);
  tables.assetPreloading->Configs.push_back({3, "single"});
  game.catalogue.PretendRemote("remote", {.seconds = 0.1f});
  game.catalogue.PretendRemote("broken", {.fails = true});
  auto& list = game.services.Get<PreloadList>();
  // Asks twice. The second request must wait for the downloads of the first one.
  for (int race = 0; race < 2; ++race) list.PreloadDependency(3).Forget();
  Frames(20);
  // A reference, so it also shows the keys added by the request for level 9.
  const auto& loaded = progress.Player().Loading.LoadedKeys;
  // "broken" is missing because its download failed. No key stands twice, although level 3 was
  // requested twice.
  EXPECT_EQ(loaded, (std::vector<std::string>{"here", "remote"}));
  list.PreloadDependency(9).Forget();
  Frames(20);
  EXPECT_EQ(loaded, (std::vector<std::string>{"here", "remote", "later"}));
  int reports = 0;
  for (const auto& line : log.lines) reports += line.text.starts_with("Event: preload_content");
  EXPECT_EQ(reports, 3);
}

}  // namespace
}  // namespace game
