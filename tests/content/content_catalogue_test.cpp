/*
 * Loads templates and assets by address from a catalogue and follows them through the handles it
 * returns. Shipped content is ready as soon as Load returns, while content that pretends to be
 * remote advances with each Tick. A failure is kept in the handle and thrown when its result is
 * asked for.
 */
#include "engine/content/content_catalogue.h"

#include <gtest/gtest.h>

#include "engine/content/content_error.h"
#include "engine/scene/scene.h"

namespace engine {
namespace {

struct Flag {
  std::string country;
};
void GateTemplate(SceneObject& gate) {
  gate.Child("Fireworks");
}

struct Catalogue : testing::Test {
  Catalogue() {
    catalogue.Add("Gate", GateTemplate);
    // The loader counts its calls, so a test can tell a second load from a shared one.
    catalogue.AddAsset<Flag>("Flag", [this] {
      ++flagsLoaded;
      return &flag;
    });
  }
  World world;
  ContentCatalogue catalogue;
  Flag flag{"Norway"};
  int flagsLoaded = 0;
};

TEST_F(Catalogue, shipped_content_loads_at_once) {
  EXPECT_EQ(catalogue.DownloadSize("Gate"), 0);
  ContentHandle gate = catalogue.Load("Gate");
  ASSERT_EQ(gate.Status(), ContentStatus::Succeeded);
  EXPECT_TRUE(gate.Completion().HasValue());
  EXPECT_EQ(gate.Progress(), 1);
  SceneObject& object =
      gate.Result<Template>()->Create(world, nullptr, Pose{.position = {0, 0, 300}});
  EXPECT_EQ(object.name, "Gate");
  EXPECT_TRUE(object.Find("Fireworks"));
  EXPECT_EQ(object.transform.Position().z, 300);

  EXPECT_EQ(gate.Result<Flag>(), nullptr) << "a template is no flag";
  gate.Release();
  EXPECT_EQ(gate.Result<Template>(), nullptr);
  // Both loads give the same flag, and the counter below shows that the loader ran once.
  EXPECT_EQ(catalogue.Load("Flag").Result<Flag>(), catalogue.Load("Flag").Result<Flag>());
  EXPECT_EQ(flagsLoaded, 1);
}

TEST_F(Catalogue, remote_content_loads_over_several_frames) {
  catalogue.PretendRemote("Gate", {.bytes = 6000, .seconds = 0.1f});
  EXPECT_EQ(catalogue.DownloadSize("Gate"), 6000);
  ContentHandle download = catalogue.Download("Gate"), load = catalogue.Load("Gate");
  // Three frames of 1/60 second are 0.05 of the 0.1 seconds, so half of the 6000 bytes have
  // arrived. Four more frames make about 0.117 seconds, which is past the end.
  for (int frame = 0; frame < 3; ++frame) catalogue.Tick();
  EXPECT_NEAR(download.Progress(), 0.5, 0.01);
  EXPECT_NEAR(static_cast<double>(download.LoadedBytes()), 3000, 30);
  EXPECT_EQ(load.Result<Template>(), nullptr);
  for (int frame = 0; frame < 4; ++frame) catalogue.Tick();
  EXPECT_TRUE(download.IsDone() && load.IsDone());
  EXPECT_TRUE(load.Result<Template>());
  EXPECT_EQ(catalogue.DownloadSize("Gate"), 0);
}

TEST_F(Catalogue, failed_content_reports_an_error_and_can_be_loaded_again) {
  catalogue.PretendRemote("Gate", {.fails = true});
  ContentHandle failed = catalogue.Load("Gate");
  catalogue.Tick();
  EXPECT_EQ(failed.Status(), ContentStatus::Failed);
  EXPECT_THROW(failed.Completion().Result(), ContentError);
  EXPECT_GT(catalogue.DownloadSize("Gate"), 0) << "the download can be repeated";

  // Breaks once: the first try fails and the second succeeds, without a new setting in between.
  catalogue.PretendRemote("Gate", {.breaks = 1});
  for (const auto status : {ContentStatus::Failed, ContentStatus::Succeeded}) {
    const ContentHandle tried = catalogue.Load("Gate");
    catalogue.Tick();
    EXPECT_EQ(tried.Status(), status);
  }

  // Misspelt on purpose. An unknown address gives a failed handle, not an exception from Load.
  ContentHandle unknown = catalogue.Load("Gaet");
  EXPECT_EQ(unknown.Status(), ContentStatus::Failed);
  EXPECT_THROW(unknown.Completion().Result(), ContentError);
  EXPECT_THROW(catalogue.Add("Gate", GateTemplate), ContentError);
}

}  // namespace
}  // namespace engine
