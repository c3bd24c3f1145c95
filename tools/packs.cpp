// Makes sure that the player gets all clothes and helmets. Each of them is in a pack, and a level
// gives this pack. Creates the missing packs in assets/StaticData/Pack. Every fourth level after
// the last pack gives a new one (ItemPackProgression.json). If the name of a pack is missing in
// PackTypeId, tells you to add it.
//
//   build/tool_packs          creates the missing packs
//   build/tool_packs each 1   lets every level give a pack, to see all of them in the shop
#include <fmt/format.h>

#include <algorithm>
#include <fstream>
#include <iostream>

#include "data/static_data_check.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/content/resources.h"

namespace {

using namespace game;

constexpr int LevelsPerPack = 4;  // every fourth level gives a pack
const std::string Folder = CORVANTA_SOURCE_DIR "/assets/StaticData/";

struct Garment {
  std::string pack;             // name of the pack, such as "Cloth_Top_RetroTopAnime"
  std::string_view list, name;  // kind and name of the item, such as "Clothes" and "RetroTopAnime"
};

std::vector<Garment> AllGarments(const StaticDataTables& data) {
  std::vector<Garment> all;
  for (const HelmetStaticData* helmet : data.helmets.All()) {
    const auto name = engine::NameOf(helmet->HelmetTypeId);
    all.push_back({fmt::format("Helmet_{}", name), "Helmets", name});
  }
  for (const ClothStaticData* cloth : data.clothes.All()) {
    const auto name = engine::NameOf(cloth->ClothTypeID);
    all.push_back(
        {fmt::format("Cloth_{}_{}", engine::NameOf(cloth->ClothCategory), name), "Clothes", name});
  }
  return all;
}

void Write(const std::string& file, const std::string& text) {
  std::ofstream(Folder + file) << text;
  std::cout << "  wrote " << file << "\n";
}

void WriteProgression(const std::vector<ItemPackProgressPreset>& presets) {
  std::string lines;
  for (const auto& preset : presets)
    lines +=
        fmt::format("{}    {{\"_packTypeId\": \"{}\", \"_levelID\": {}}}",
                    lines.empty() ? "" : ",\n", engine::NameOf(preset.PackTypeId), preset.Level);
  Write("ItemPackProgression.json",
        fmt::format("{{\n  \"_itemPackProgressPresets\": [\n{}\n  ]\n}}\n", lines));
}

/// Makes sure that a level gives this garment to the player. Returns false if the name of the
/// garment's pack is missing in PackTypeId.
bool Complete(const Garment& garment, const StaticDataTables& data,
              std::vector<ItemPackProgressPreset>& presets) {
  const auto type = engine::TableOf<PackTypeId>().ValueOf(garment.pack);
  if (!type) {
    std::cout << garment.pack << ": add this name at the end of PackTypeId in "
              << "src/data/type_ids.h, build, and run this tool again\n";
    return false;
  }
  const auto pack = static_cast<PackTypeId>(*type);
  if (IsOnlyForRivals(garment.name)) return true;
  if (!data.packs.Find(pack))
    Write(fmt::format("Pack/{}.json", garment.pack),
          fmt::format("{{\n  \"Asset\": \"ItemsPack\",\n  \"PackTypeId\": \"{}\",\n  \"{}\": "
                      "[\"{}\"]\n}}\n",
                      garment.pack, garment.list, garment.name));
  if (std::ranges::count(presets, pack, &ItemPackProgressPreset::PackTypeId)) return true;
  std::cout << garment.pack << ": no level gave this garment\n";
  presets.push_back({pack, presets.empty() ? 0 : presets.back().Level + LevelsPerPack});
  return true;
}

}  // namespace

int main(int count, char** arguments) try {
  engine::Resources resources(CORVANTA_SOURCE_DIR "/assets");
  StaticDataService service(resources);
  const StaticDataTables& data = service.Tables();
  auto presets = data.itemPackProgress->ItemPackProgressPresets;
  const size_t before = presets.size();

  bool isComplete = true;
  for (const Garment& garment : AllGarments(data)) isComplete &= Complete(garment, data, presets);
  const bool isAnew = count == 3 && arguments[1] == std::string_view("each");
  if (isAnew) {
    int level = 0;
    for (auto& preset : presets)
      if (preset.Level > 0) preset.Level = level += std::max(1, std::atoi(arguments[2]));
  }
  if (isAnew || presets.size() > before) WriteProgression(presets);
  if (isComplete) std::cout << presets.size() << " garments, and a level gives each of them\n";
  return isComplete ? 0 : 1;
} catch (const std::exception& error) {
  std::cerr << error.what() << "\n";  // a mistake in the data, with its file
  return 1;
}
