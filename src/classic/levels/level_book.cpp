/*
 * Turns rows of the JSON files into playable levels. A row first gets its gaps filled, which
 * happens only for the campaign, and is then laid over a copy of the main game's level that `Like`
 * names. The list version of Make checks `Like` and numbers the levels; the version for a single
 * row does neither. Loaded rows are shared, so changes are made to copies of them.
 */
#include "classic/levels/level_book.h"

#include <fmt/format.h>

#include "classic/rules/scene_list.h"
#include "data/firebase_parameters.h"
#include "data/static_data_service.h"
#include "engine/content/content_error.h"
#include "engine/content/resources.h"
#include "road/level_hazards.h"

namespace classic {

namespace {

/// Returns the map for a road. The classic game has one map for each kind of road.
Map MapOf(std::string_view scene) {
  // Only the start of the name counts. A road that matches neither prefix gets the last map.
  if (scene.starts_with("coast")) return Map::MeridianAvenue;
  if (scene.starts_with("city")) return Map::City2077;
  return Map::MonumentValley;
}

game::TrafficType TrafficOf(LevelType type, game::TrafficType like) {
  // Only these two types force a direction. All others keep that of the copied level.
  if (type == LevelType::Highway) return game::TrafficType::Forward;
  if (type == LevelType::Opposite) return game::TrafficType::Backward;
  return like;
}

/// True if there is room for road works before the finish. Road works are copied from a level of
/// the main game, which may be longer.
bool HasRoomForWorks(int start, float length) {
  // The function passed on is 0 everywhere, so the answer depends only on start and length.
  const auto flat = [](float) { return 0.f; };
  return game::PlaceForWorks(flat, static_cast<float>(start), length).has_value();
}

}  // namespace

void LevelRow::Convert() {
  // This makes a second call harmless: -3 becomes 3 and a bonus level, and then stays so. A
  // negative ID overrides the type in the row.
  if (ID >= 0) return;
  ID = -ID;
  Type = LevelType::Bonus;
}

void FillIn(std::vector<LevelRow>& levels, const std::vector<float>& lengths,
            const std::vector<int>& bonusRewards) {
  size_t bonus = 0;
  for (size_t i = 0; i < levels.size(); ++i) {
    LevelRow& row = levels[i];
    // A value in the row wins, and 0 means that it is missing. Lengths are matched by the position
    // among all levels.
    if (row.LevelLength == 0 && i < lengths.size()) row.LevelLength = lengths[i];
    if (row.LevelLength == 0)
      throw engine::ContentError(fmt::format(
          "StaticData/Classic/Campaign.json: Levels[{}] has no LevelLength, and LevelLengths.json "
          "has {} Lenghts",
          i, lengths.size()));
    // Convert has not run on these rows yet, so a bonus level may still be marked by its negative
    // ID alone.
    if (row.Type != LevelType::Bonus && row.ID >= 0) continue;
    if (row.Reward == 0 && bonus < bonusRewards.size()) row.Reward = bonusRewards[bonus];
    // Rewards are matched by the position among bonus levels, and a level with its own reward uses
    // up its place too. With rewards 50 and 80, the second bonus level gets 80 even if the first
    // one brought its own 70.
    ++bonus;
  }
}

void LevelRows::SetPoliceLevelsID() {
  constexpr int FirstPoliceID = -1000;
  int next = FirstPoliceID;
  for (LevelRow& level : Levels) level.ID = next--;
}

void LevelRows::ConvertToExplicitType() {
  for (LevelRow& level : Levels) level.Convert();
}

const LevelRows& LevelBook::Load(std::string_view mode) const {
  return _resources.Get<LevelRows>(fmt::format("StaticData/Classic/{}", mode));
}

std::vector<Accident> LevelBook::Read(std::string_view mode) const {
  return Make(Load(mode).Levels, fmt::format("{}.json: Levels", mode));
}

std::vector<Accident> LevelBook::ReadCampaign(
    const game::legacy::FirebaseParameters& parameters) const {
  std::vector<float> lengths;
  for (const auto& settings : parameters.LevelSettings._settings)
    lengths.push_back(settings.Length());
  std::vector<int> rewards;
  for (const auto& settings : parameters.BonusLevelSettings._settings)
    rewards.push_back(settings.Reward());
  // Copies the rows, because FillIn writes into them.
  std::vector<LevelRow> rows = Load("Campaign").Levels;
  FillIn(rows, lengths, rewards);
  return Make(rows, "Campaign.json: Levels");
}

std::vector<std::vector<Accident>> LevelBook::ReadHeists() const {
  constexpr const char* Path = "StaticData/Classic/Heists";
  const auto* chain = _resources.Load<HeistLevelChain>(Path);
  if (!chain || chain->Heists.empty())
    throw engine::ContentError(std::string(Path) + ".json: there is no heist");
  std::vector<std::vector<Accident>> heists;
  for (const HeistRow& row : chain->Heists) {
    // The current heist is not in the list yet, so the size is its index.
    const auto place = fmt::format("Heists.json: Heists[{}].Stages", heists.size());
    if (row.Stages.empty())
      throw engine::ContentError(fmt::format("StaticData/Classic/{} is empty", place));
    heists.push_back(Make(row.Stages, place));
    for (Accident& stage : heists.back()) stage.bike = chain->Bike;
  }
  return heists;
}

std::vector<Accident> LevelBook::Make(const std::vector<LevelRow>& rows,
                                      std::string_view place) const {
  std::vector<Accident> levels;
  for (const LevelRow& row : rows) {
    // Checked here because the call below looks up the level without a check of its own.
    // `levels.size()` is the index of the row in the message.
    if (row.Like < 0 || row.Like >= _staticData.LevelDescriptorsCount())
      throw engine::ContentError(fmt::format("StaticData/Classic/{}[{}].Like: there is no level {}",
                                             place, levels.size(), row.Like));
    Accident& level = levels.emplace_back(Make(row));
    level.number = static_cast<int>(levels.size()) - 1;
    // `row` still has its original sign, since Make converted a copy. At index 4, an ID of -2
    // gives number 4 and ID 2, while an ID of 0 gives 4 for both.
    level.ID = row.ID ? std::abs(row.ID) : level.number;
  }
  return levels;
}

Accident LevelBook::Make(LevelRow row) const {
  // Has to come before `Type` is read, because it may change it.
  row.Convert();
  Accident level(_staticData.ForLevel(row.Like));
  level.Type = row.Type;
  // Needs the road's name from the main game, which the next line replaces.
  level.Map = MapOf(level.SceneName);
  level.SceneName = SceneList::NameOf(level.SceneIndex());
  level.LevelLength = row.LevelLength;
  level.TimeOnStart = row.TimeOnStart;
  level.GatesCount = row.GatesCount;
  level.GateTimeBonus = row.GateTimeBonus;
  level.PoliceCount = row.PoliceCount;
  level.hasBoss = row.HasBoss;
  level.gems = row.Gems;
  level.Reward = row.Reward;
  level.firstWinRewards = std::move(row.WinRewards);
  level.TrafficType = TrafficOf(row.Type, level.TrafficType);
  // The main game thins out its traffic between tight places. Here the cars keep their distances.
  level.DefaultTrafficSettings = {};
  // A density of 2 halves the gaps, so 30 m become 15 m. The density must be above 0.
  for (auto& car : level.NewTrafficSettings.Options) car.SpaceAfter /= row.Density;
  // Bonus levels have no cars and no closed lanes.
  const bool isEmpty = row.Type == LevelType::Bonus;
  if (isEmpty) level.NewTrafficSettings.Options.clear();
  // The row's own length decides, not that of the copied level. Stretches that are no obstacle
  // stay.
  std::erase_if(level.TrafficSettings, [&](const auto& stretch) {
    return stretch.IsObstacle && (isEmpty || !HasRoomForWorks(stretch.Start, row.LevelLength));
  });
  return level;
}

}  // namespace classic
