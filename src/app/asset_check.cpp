#include "app/asset_check.h"

#include <fmt/format.h>

#include "app/game.h"
#include "classic/menu/all_lists.h"
#include "data/item_static_data.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data_check.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/content/content_error.h"
#include "engine/log.h"
#include "engine/ui/sprite.h"
#include "road/level_check.h"
#include "templates/bike.h"

namespace app {

namespace {

using Problems = std::vector<std::string>;

void Add(const Problems& found, Problems& problems) {
  for (const std::string& problem : found) problems.push_back(problem);
}

/// Finds models and images that the data files use but that are missing in the folder.
Problems FindMissingPictures(Game& game) {
  Problems problems;
  auto& data = game.services.Get<game::StaticDataService>();
  for (const auto* moto : data.Tables().motos.All()) {
    const std::string model = templates::LookOf(moto->MotoTypeId, data).model;
    if (!std::filesystem::exists(game.resources.Folder() / "models" / (model + ".glb")))
      problems.push_back(fmt::format("Items/Car/{}.MotoName: there is no model {}",
                                     data.Tables().motos.FileOf(moto->MotoTypeId), model));
  }
  const engine::SpriteAtlas icons(game.resources.Folder() / "interface");
  for (const auto& [address, place] : FindMissingContent(data.Tables(), game.catalogue))
    // The addresses of flags, clothes and helmets are names of icons.
    if (!icons.Find(engine::Sprite::Named(address)))
      problems.push_back(fmt::format(
          "{}: there is no {} in src/templates or interface/sprites.json", place, address));
  return problems;
}

Problems FindTrialProblems(Game& game) {
  Problems problems;
  const auto& tables = game.services.Get<game::StaticDataService>().Tables();
  for (const auto* level : game::LoadTrials(game.resources)) {
    const auto place = fmt::format("levels/trials/{}", game.resources.NameOf(level));
    Add(FindLevelProblems(*level, place, tables), problems);
    Add(FindRoadProblems(*level, place, game.resources), problems);
  }
  return problems;
}

}  // namespace

Problems FindAssetProblems(const std::filesystem::path& assets) {
  Problems problems;
  const engine::log::Capture log;
  try {
    // Creates a game but does not start it. This reads all data files in the same way as the real
    // game.
    Game game({.assets = assets, .hasNetwork = false, .scene = "ClassicSplash"});
    auto& tables = game.services.Get<game::StaticDataService>().Tables();
    Add(FindProblems(tables), problems);
    Add(FindRoadProblems(tables, game.resources), problems);
    Add(game::FindSceneProblems(game.resources), problems);
    Add(game::FindDecorProblems(game.resources, game.catalogue), problems);
    Add(FindTrialProblems(game), problems);
    Add(FindMissingPictures(game), problems);
    Add(classic::FindProblems(game.services), problems);
  } catch (const std::exception& error) {
    problems.emplace_back(error.what());
  }
  return problems;
}

void RefuseBrokenAssets(const std::filesystem::path& assets) {
  const Problems problems = FindAssetProblems(assets);
  if (problems.empty()) return;
  std::string message = assets.string() + " cannot be played";
  for (const std::string& problem : problems) message += "\n  " + problem;
  throw engine::ContentError(message);
}

}  // namespace app
