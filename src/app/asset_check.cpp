#include "app/asset_check.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <set>

#include "app/game.h"
#include "classic/boosters/booster_info.h"
#include "classic/install.h"
#include "classic/menu/all_lists.h"
#include "data/item_static_data.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/odd_values.h"
#include "data/static_data_check.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/audio/sound_file.h"
#include "engine/content/content_error.h"
#include "engine/content/json.h"
#include "engine/device/files.h"
#include "engine/log.h"
#include "engine/render/texture_files.h"
#include "engine/sdk/texts.h"
#include "engine/ui/sprite.h"
#include "road/level_check.h"
#include "templates/bike.h"

namespace app {

namespace {

using Problems = std::vector<std::string>;

void Add(const Problems& found, Problems& problems) {
  for (const std::string& problem : found)
    if (!std::ranges::count(problems, problem)) problems.push_back(problem);
}

/// Finds models and images that the data files use but that are missing in the folder.
Problems FindMissingPictures(Game& game) {
  Problems problems;
  // Hides the game's own messages about missing icons, because they do not name the data file.
  const engine::log::Capture log;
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
  for (const auto& booster : game.resources.Get<classic::GameBoosters>("GameBoosters").BoostersInfo)
    if (!icons.Find(engine::Sprite::Named(booster.Image)))
      problems.push_back(fmt::format("GameBoosters: {}.Image: there is no icon {}",
                                     booster.BoosterName, booster.Image));
  return problems;
}

Problems FindTrialProblems(Game& game) {
  Problems problems;
  const auto& tables = game.services.Get<game::StaticDataService>().Tables();
  for (const auto* level : game::LoadTrials(game.resources)) {
    const auto place = fmt::format("levels/trials/{}", game.resources.NameOf(level));
    Add(FindLevelProblems(*level, place, tables), problems);
    Add(FindRoadProblems(*level, place, game.resources), problems);
    Add(FindHazardProblems(*level, place, game.resources), problems);
  }
  return problems;
}

Problems FindHazardProblems(const game::StaticDataTables& tables, engine::Resources& resources) {
  Problems problems;
  for (const auto* level : tables.levels.All())
    Add(FindHazardProblems(*level, fmt::format("Levels/{}", tables.levels.FileOf(level->ID)),
                           resources),
        problems);
  return problems;
}

/// True for files from which the game creates many things as soon as it reads them. With wrong
/// numbers, this could take forever.
bool IsWorkedOutAtOnce(std::string_view path) {
  return path.starts_with("levels/roads/") || path == "StaticData/Classic/SimulatedRiders";
}

/// Checks the texts of all languages, because the game itself reads only one of them.
Problems FindTextProblems(Game& game) {
  Problems problems;
  const auto folder = game.resources.Folder() / "texts";
  const engine::Texts english(folder, "English");
  for (const auto& file : std::filesystem::directory_iterator(folder)) {
    if (file.path().extension() != ".json") continue;
    const std::string language = file.path().stem().string();
    engine::Texts(folder, language);  // throws if the file has errors
    const auto groups = engine::ParseJson(*engine::ReadWholeFile(file.path()), language);
    for (const auto& [heading, texts] : groups.AsObject())
      for (const auto& [key, text] : texts.AsObject())
        if (!english.Has(key))
          problems.push_back(
              fmt::format("texts/{}.json: English.json has no text '{}'", language, key));
  }
  for (const auto& club : game.services.Get<game::StaticDataService>().AllClubs())
    if (!english.Has(club.NameKey))
      problems.push_back(fmt::format("ClubsStaticData: {}.NameKey: English.json has no text '{}'",
                                     club.Name, club.NameKey));
  return problems;
}

/// Finds data files that are in the wrong folder or have a wrong name, so that nothing reads them.
Problems FindUnreadFiles(const std::filesystem::path& assets,
                         const std::set<std::string, std::less<>>& read) {
  Problems problems;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(assets)) {
    auto file = entry.path().lexically_relative(assets);
    const std::string folder = file.has_parent_path() ? *file.begin() : "";
    const bool isData = folder.empty() || folder == "StaticData" || folder == "levels";
    if (isData && file.extension() == ".json" && !read.contains(file.replace_extension().string()))
      problems.push_back(fmt::format("{}.json: the game reads no such file", file.string()));
  }
  return problems;
}

/// Opens all sounds, music and pictures. The code names them, so the folder must have each that the
/// game's own folder has.
Problems FindDamagedFiles(const std::filesystem::path& assets) {
  Problems problems;
  const auto own = engine::Resources::OwnFolder();
  std::error_code absent;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(own, absent)) {
    const auto file = assets / entry.path().lexically_relative(own);
    const auto kind = file.extension();
    try {
      if (kind == ".ogg") engine::SoundFile(file.string());
      if (kind == ".png" || kind == ".jpg") engine::gl::CheckImage(file);
    } catch (const std::exception& error) {
      problems.push_back(error.what());
    }
  }
  return problems;
}

Problems FindLostGarments(const game::StaticDataTables& tables) {
  Problems lost = FindGarmentsNobodyGets(tables);
  for (std::string& garment : lost)
    garment = fmt::format("ItemPackProgression: no level gives {}", garment);
  return lost;
}

/// Checks that the file has every field. For a missing field, the game would use the default value
/// from the code.
Problems CheckBalance(Game& game, const game::StaticDataTables& tables) {
  NeedWhole(game.resources, "StaticData/Balance/Balance", game::BalanceStaticData::Fields(),
            tables.balance);
  return {};
}

/// Runs a check. If it throws, adds the error to the list, so that the other checks still run.
void Check(Problems& problems, engine::FunctionRef<Problems()> find) {
  try {
    Add(find(), problems);
  } catch (const std::exception& error) {
    Add({error.what()}, problems);
  }
}

/// Checks what both games read.
void CheckGame(Game& game, Problems& problems) {
  auto& resources = game.resources;
  auto& tables = game.services.Get<game::StaticDataService>().Tables();
  const auto check = [&](engine::FunctionRef<Problems()> find) { Check(problems, find); };
  check([&] { return FindProblems(tables); });
  check([&] { return CheckBalance(game, tables); });
  check([&] { return FindLostGarments(tables); });
  check([&] { return game::FindSceneProblems(resources, game.catalogue); });
  check([&] { return FindRoadProblems(tables, resources); });
  check([&] { return FindHazardProblems(tables, resources); });
  check([&] { return game::FindDecorProblems(resources, game.catalogue); });
  check([&] { return FindTrialProblems(game); });
  check([&] { return FindMissingPictures(game); });
  check([&] { return FindTextProblems(game); });
  classic::Install(game.services, "");
  check([&] { return classic::FindProblems(game.services); });
}

}  // namespace

Problems FindAssetProblems(const std::filesystem::path& assets) {
  Problems problems;
  const engine::log::Capture log;
  std::set<std::string, std::less<>> read;
  Check(problems, [&] {
    // Creates a game but does not start it. This reads all data files in the same way as the real
    // game.
    Game game({.assets = assets, .hasNetwork = false});
    auto& resources = game.resources;
    resources.check = [&](std::string_view path, const auto& type, const void* record) {
      read.emplace(path);
      const Problems odd = game::FindOddValues(type, record, fmt::format("{}: ", path));
      Add(odd, problems);
      if (!odd.empty() && IsWorkedOutAtOnce(path)) throw engine::ContentError(odd.front());
    };
    CheckGame(game, problems);
    if (!problems.empty()) return Problems();
    Add(FindDamagedFiles(resources.Folder()), problems);
    return FindUnreadFiles(resources.Folder(), read);
  });
  for (const auto& line : log.lines)
    if (line.level == engine::LogLevel::Error) Add({line.text}, problems);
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
