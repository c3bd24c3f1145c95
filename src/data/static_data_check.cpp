/*
 * Checks the loaded tables against each other and against limits in the game's code, and returns
 * the mistakes as text. The Find functions at the end are the ways in: most of them create a
 * Checker, run all rules or one part, and take its `problems`. In the Checker, rules go through
 * Need, which adds a message and lets the run continue. Clubs and Progression share the set of
 * bikes already given away, so Clubs has to run first. The searches for hidden bikes, lost
 * garments and missing content work on the tables directly, without a Checker.
 */
#include "data/static_data_check.h"

#include <algorithm>
#include <set>

#include <fmt/format.h>

#include "data/odd_values.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "data/window_static_data.h"
#include "engine/content/content_catalogue.h"

namespace game {

namespace {

using engine::NameOf;

// Limits that the game's code sets for the data.
constexpr int MostRivals = 3;   // number of start places besides the player's
constexpr int BikesOfClub = 3;  // two bikes for coins, one for watching ads
// After the last level, the levels from this number on repeat.
constexpr int FirstRepeatedLevel = 5;
// Their IDs must be 1 to 5; Missions looks for exactly these.
constexpr int ActiveMissions = 5;    // missions that a player has at the same time
// A reward may lie on the end itself: levels 1 to 15 are allowed.
constexpr int LastRewardLevel = 15;  // the progress bar for mission rewards ends here
// A helmet or garment has at most this many prices, because the shop has no button for more.
constexpr size_t MostPrices = 2;
constexpr size_t FewestNames = 1500;  // names of rivals; enough for many races without repeats
constexpr float SlowestBike = 60, FastestBike = 130;  // m/s; the physics only works in this range

// Runs the rules over one set of tables. Use a new Checker for each run: a second call of Rules
// would find the bikes of the first run in `_given` and report them as given twice.
class Checker {
 public:
  // Keeps a reference, so the tables must outlive the Checker.
  explicit Checker(const StaticDataTables& data) : _data(data) {}

  // Messages in the order in which the rules ran. The functions below move them out when the
  // Checker is done.
  std::vector<std::string> problems;

  // Clubs must come before Progression, which looks for bikes that neither of the two has given.
  // The ranges of single numbers are not checked here; that is the work of FindOddValues.
  void Rules() {
    Balance();
    Options();
    Motos();
    Clubs();
    Progression();
    Clothing();
    Packs();
    Levels();
    Traffic();
    Missions();
    Pictures();
    Names();
  }

  // Needs no run of Rules before it, because the rules for a level use nothing but the tables.
  void OneLevel(const ScriptableAccident& level, const std::string& place) { Level(level, place); }
  // Adds the ranges of the numbers to the rules for the balance. The space at the end of "Balance:
  // " makes the messages read "Balance: Gameplay.Sensitivity" without a point after the colon.
  void BalanceAlone() {
    Balance();
    for (auto& problem : FindOddValues(*_data.balance, "Balance: "))
      problems.push_back(std::move(problem));
  }

 private:
  /// Adds an error message if `isWell` is false.
  template <class... Values>
  bool Need(bool isWell, fmt::format_string<Values...> text, const Values&... values) {
    // Returns `isWell`, so a caller can stop or skip what depends on it. The values for the text
    // are evaluated even if all is well, so they must not read through a pointer that this very
    // call tests.
    return isWell || Complain(text, fmt::make_format_args(values...));
  }
  // Returns false in each case, which makes it the result of a failed Need.
  bool Complain(fmt::string_view text, fmt::format_args values) {
    problems.push_back(fmt::vformat(text, values));
    return false;
  }

  // Checks that a key used elsewhere has a record. The message has the number beside the name, so
  // that a key outside the enumeration can be recognised as well.
  template <class Key, class Record>
  void Known(const Table<Key, Record>& table, Key key, std::string_view place) {
    Need(table.Find(key), "{}: there is no {} {} = {}", place, engine::ShortTypeName<Record>(),
         NameOf(key), static_cast<int>(key));
  }

  // Rules for the prices of bikes, helmets and garments alike: at least one price, amounts from 1
  // up, and no currency twice. How many prices there may be is left to the caller.
  void Prices(const std::vector<Price>& prices, std::string_view place) {
    Need(!prices.empty(), "{}.Prices: there is no price", place);
    std::set<CurrencyTypeId> currencies;
    for (const Price& price : prices) {
      Need(price.Amount >= 1, "{}.Prices: {} is no price", place, price.Amount);
      Need(price.CurrencyTypeId != CurrencyTypeId::Helmets, "{}.Prices: nobody can pay in Helmets",
           place);
      // A second price in the same currency is a mistake even if its amount differs.
      Need(currencies.insert(price.CurrencyTypeId).second, "{}.Prices: {} is there twice", place,
           NameOf(price.CurrencyTypeId));
    }
  }

  // Checks the values in the balance that depend on each other or on other tables, which limits
  // for single numbers cannot cover.
  void Balance() {
    const auto& balance = *_data.balance;
    const auto& defaults = balance.Defaults;
    Known(_data.motos, defaults.StartupMoto, "Balance: Defaults.StartupMoto");
    Known(_data.helmets, defaults.StartupHelmet, "Balance: Defaults.StartupHelmet");
    Wears(defaults.StartupTop, ClothCategory::Top, "Balance: Defaults.StartupTop");
    Wears(defaults.StartupLegs, ClothCategory::Legs, "Balance: Defaults.StartupLegs");
    Wears(defaults.StartupBoots, ClothCategory::Bots, "Balance: Defaults.StartupBoots");

    const auto& play = balance.Gameplay;
    // The three must be in order, with equal values allowed: 0.5, 1 and 2 pass, while a
    // DefaultSkill of 3 with the same ends does not.
    Need(play.Skill.MinSkill > 0 && play.Skill.MinSkill <= play.Skill.DefaultSkill &&
             play.Skill.DefaultSkill <= play.Skill.MaxSkill,
         "Balance: Gameplay.Skill: {} to {} does not hold the DefaultSkill {}", play.Skill.MinSkill,
         play.Skill.MaxSkill, play.Skill.DefaultSkill);
    Need(play.Skill.RefreshSkillGamePeriodically >= 1,
         "Balance: Gameplay.Skill.RefreshSkillGamePeriodically should be 1 or more but is {}",
         play.Skill.RefreshSkillGamePeriodically);
    // Stricter than the limits in FindOddValues, where a sensitivity of exactly 1 still passes.
    Need(play.Sensitivity > 1,
         "Balance: Gameplay.Sensitivity: with {} a drag over the whole screen moves the bike by "
         "less than a metre",
         play.Sensitivity);
    Need(play.OpponentNitroDelay.Min <= play.OpponentNitroDelay.Max,
         "Balance: Gameplay.OpponentNitroDelay: {} is no range",
         play.OpponentNitroDelay.ToString());
    // Each bike is compared, hidden ones and the Dummy included. With a limit of 110, a bike that
    // reaches 120 gives a message and one that reaches 110 does not. Raising a bike's speed can
    // therefore require a higher limit here.
    for (const MotoStaticData* moto : _data.motos.All())
      Need(moto->MaxSpeed <= play.Skiing.MaxSpeed,
           "Balance: Gameplay.Skiing.MaxSpeed: {} would hold back {}, which reaches {}",
           play.Skiing.MaxSpeed, NameOf(moto->MotoTypeId), moto->MaxSpeed);
    // The limits in FindOddValues start at 0, so a time of 0 is caught only here.
    Need(balance.Ui.EndWindow.FillClubProgressTime > 0,
         "Balance: Ui.EndWindow.FillClubProgressTime should be above 0");

    // Together the two loops make sure that there is exactly one reaction to each kind of attack.
    // The first one reports repeats and fills the set; the second compares it with the
    // enumeration. A new value in AttackTypeId thus needs a new reaction.
    std::set<AttackTypeId> attacks;
    for (const auto& reaction : play.Fighting.SideKick.Reactions.Vle)
      Need(attacks.insert(reaction.AttackTypeId).second,
           "Balance: Gameplay.Fighting.SideKick.Reactions: {} is there twice",
           NameOf(reaction.AttackTypeId));
    for (const auto& [number, name] : engine::TableOf<AttackTypeId>().Entries())
      Need(attacks.contains(static_cast<AttackTypeId>(number)),
           "Balance: Gameplay.Fighting.SideKick.Reactions: {} is missing", name);
  }

  // Checks that a garment exists and belongs on the given part of the body. If it does not exist,
  // Known reports this, and the category is not looked at.
  void Wears(ClothTypeID type, ClothCategory category, std::string_view place) {
    Known(_data.clothes, type, place);
    if (const auto* cloth = _data.clothes.Find(type))
      Need(cloth->ClothCategory == category, "{}: {} is worn as {}, not as {}", place, NameOf(type),
           NameOf(cloth->ClothCategory), NameOf(category));
  }

  void Options() {
    // "Build" would show these debugging tools to players.
    Need(_data.gameConfig->LevelInputFieldStatus != OptionActivityStatus::Build,
         "GameConfig: LevelInputFieldStatus cannot be Build");
    Need(_data.gameConfig->WatermarkStatus != OptionActivityStatus::Build,
         "GameConfig: WatermarkStatus cannot be Build");
  }

  // Checks each bike by itself, then the bikes that rivals ride. The Dummy must exist and goes
  // through the same loop, so it too needs a price, a valid speed, a prefab and a picture.
  void Motos() {
    Need(_data.motos.Find(MotoTypeId::Dummy), "Items/Car: the Dummy is missing");
    for (const MotoStaticData* moto : _data.motos.All()) {
      const auto place = fmt::format("Items/Car/{}", NameOf(moto->MotoTypeId));
      Prices(moto->Prices, place);
      // Both ends are allowed, so 60 and 130 pass.
      Need(moto->MaxSpeed >= SlowestBike && moto->MaxSpeed <= FastestBike,
           "{}.MaxSpeed should be between {} and {} but is {}", place, SlowestBike, FastestBike,
           moto->MaxSpeed);
      Need(moto->BaseCharacteristics.Nitro >= 1, "{}.BaseCharacteristics.Nitro: the tank is empty",
           place);
      // An upgraded bike must not show less than the same bike without upgrades. Equal values are
      // fine; they mean that there is nothing to gain.
      const MotoFakeValues &own = moto->FakeValuesBase, &most = moto->FakeValuesUpgradeLimit;
      Need(own.Speed <= most.Speed && own.Power <= most.Power && own.Nitro <= most.Nitro,
           "{}.FakeValuesUpgradeLimit is below FakeValuesBase", place);
      Need(!moto->Prefab.empty(), "{}.Prefab is missing", place);
      Need(!moto->IcoSprite.empty(), "{}.IcoSprite is missing", place);
    }
    const auto& rivals = _data.rivalMotoPack->RivalMotoPacList;
    // The list may hold many bikes, but this one must be among them.
    Need(!rivals.empty() && std::ranges::count(rivals, _data.balance->Defaults.StartupMoto),
         "RivalMotoPack: Defaults.StartupMoto is missing; rivals fall back on it");
    for (const MotoTypeId type : rivals) Known(_data.motos, type, "RivalMotoPack");
  }

  // Checks the clubs and enters their bikes in `_given`.
  void Clubs() {
    const auto& clubs = _data.clubs->Configs;
    // The size is tested before clubs[0] is read. After the early return, no club has given a
    // bike, so Progression will also complain about visible bikes that belong to clubs; mend this
    // message first.
    if (!Need(clubs.size() >= 2 && clubs[0].TypeId == ClubTypeId::Rookie,
              "ClubsStaticData: there should be two clubs or more, the first being Rookie"))
      return;
    // More prices than clubs are allowed, and the loop below checks the extra ones too.
    Need(_data.clubMotoPrices->Configs.size() >= clubs.size(),
         "ClubMotoPrices: there are prices for {} of {} clubs",
         _data.clubMotoPrices->Configs.size(), clubs.size());
    for (const ClubPrices& prices : _data.clubMotoPrices->Configs)
      Need(prices.First >= 1 && prices.Second >= 1, "ClubMotoPrices: {} and {} are no prices",
           prices.First, prices.Second);
    // The player's first bike has to be the first of the first club, so changing
    // Defaults.StartupMoto means changing this list as well.
    Need(!clubs[0].Motos.empty() && clubs[0].Motos[0] == _data.balance->Defaults.StartupMoto,
         "ClubsStaticData: Rookie does not begin with Defaults.StartupMoto");
    // The points must grow from club to club. Because the count starts at 0, the first club needs
    // at least 1, and 10 followed by 10 is a mistake in the second club.
    int points = 0;
    for (const ClubConfig& club : clubs) {
      const auto place = fmt::format("ClubsStaticData: {}", club.Name);
      Need(club.PointsToUnlock > points, "{}.PointsToUnlock should be above {} but is {}", place,
           points, club.PointsToUnlock);
      points = club.PointsToUnlock;
      Need(club.Motos.size() == BikesOfClub, "{} has {} bikes, not {}", place, club.Motos.size(),
           BikesOfClub);
      // Also reports a bike that an earlier club has already given.
      for (const MotoTypeId type : club.Motos) Give(type, place);
    }
  }

  // Checks which bikes and packs the levels give. When the presets have been entered, `_given` is
  // complete, and bikes that nobody gives can be found.
  void Progression() {
    Need(!_data.motoProgress->MotoProgressPresets.empty(),
         "MotoProgressStaticData: no level gives a bike; prices are counted by them");
    // Each club after the first has room for two more bikes that levels give (see ClubService).
    const size_t most = 2 * std::max<size_t>(_data.clubs->Configs.size(), 1) - 2;
    // With 4 clubs, `most` is 2 * 4 - 2 = 6. The std::max above keeps the unsigned result from
    // wrapping around to a huge number if there are no clubs; it is then 0.
    Need(_data.motoProgress->MotoProgressPresets.size() <= most,
         "MotoProgressStaticData: levels give {} bikes, and the clubs have room for {}",
         _data.motoProgress->MotoProgressPresets.size(), most);
    // Bikes must come at rising levels, the first at level 1 or later. Two bikes at the same level
    // are a mistake.
    int level = 0;
    for (const auto& preset : _data.motoProgress->MotoProgressPresets) {
      Give(preset.MotoTypeId, "MotoProgressStaticData");
      Need(preset.Level > level, "MotoProgressStaticData: {} comes at level {}, after one at {}",
           NameOf(preset.MotoTypeId), preset.Level, level);
      level = preset.Level;
    }
    // These bikes must exist but do not count as given. A visible one still needs a club or a
    // level.
    for (const auto& preset : _data.motoProgress->PromoMotos)
      Known(_data.motos, preset.MotoTypeId, "MotoProgressStaticData.PromoMotos");
    // Must stay after the loop over the presets, or their bikes would be reported here. A bike
    // that is hidden in the garage may be without a giver; the opposite case, a given bike that is
    // hidden, is found by FindHiddenBikes.
    for (const MotoStaticData* moto : _data.motos.All())
      Need(_given.contains(moto->MotoTypeId) || moto->MotoTypeId == MotoTypeId::Dummy ||
               !moto->IsVisibleInGarage,
           "Items/Car/{}: no club and no level gives this bike", NameOf(moto->MotoTypeId));
    // Unlike bikes, several packs may come at the same level; they just must not go back to a
    // lower one.
    int packLevel = 0;
    for (const auto& preset : _data.itemPackProgress->ItemPackProgressPresets) {
      Known(_data.packs, preset.PackTypeId, "ItemPackProgression");
      Need(preset.Level >= packLevel, "ItemPackProgression: {} comes at level {}, after one at {}",
           NameOf(preset.PackTypeId), preset.Level, packLevel);
      packLevel = preset.Level;
    }
  }
  /// Checks that the bike exists and that the player gets it only once. `place` names the file that
  /// gives the bike.
  void Give(MotoTypeId type, std::string_view place) {
    Known(_data.motos, type, place);
    // The set covers clubs and levels together. A bike that is both in a club and in a preset is
    // reported for the preset, because that comes later.
    Need(_given.insert(type).second, "{}: {} is given a second time", place, NameOf(type));
  }

  void Clothing() {
    Need(_data.personages.Find(PersonageID::CombinedSkin), "Personage: CombinedSkin is missing");
    // The limit on the number of prices is for helmets and garments; bikes go through Prices
    // alone.
    const auto check = [this](const std::vector<Price>& prices, const std::string& place) {
      Prices(prices, place);
      Need(prices.size() <= MostPrices, "{}.Prices: there are {}, and the shop shows {} at most",
           place, prices.size(), MostPrices);
    };
    for (const HelmetStaticData* helmet : _data.helmets.All())
      check(helmet->Prices, fmt::format("Items/Helmets/{}", NameOf(helmet->HelmetTypeId)));
    for (const ClothStaticData* cloth : _data.clothes.All())
      check(cloth->Prices, fmt::format("Items/Clothes/{}", NameOf(cloth->ClothTypeID)));
  }

  // Checks that packs refer to existing items and have the right number of them. RivalClothPack is
  // the exception: it is a wardrobe that must be complete.
  void Packs() {
    for (const ItemsPack* pack : _data.packs.All()) {
      const auto place = fmt::format("Pack/{}", NameOf(pack->PackTypeId));
      for (const auto type : pack->Motos) Known(_data.motos, type, place);
      for (const auto type : pack->Helmets) Known(_data.helmets, type, place);
      for (const auto type : pack->Clothes) Known(_data.clothes, type, place);
      // Counts all three lists together, so a helmet and a garment in one pack are already too
      // many.
      const size_t items = pack->Motos.size() + pack->Helmets.size() + pack->Clothes.size();
      Need(pack->PackTypeId == PackTypeId::RivalClothPack || items == 1, "{} has {} items, not 1",
           place, items);
    }
    const ItemsPack* rivals = _data.packs.Find(PackTypeId::RivalClothPack);
    // The checks below read through the pointer, so they can only run if the pack exists.
    if (!Need(rivals, "Pack: RivalClothPack is missing; rivals wear it")) return;
    Need(!rivals->Helmets.empty(), "Pack/RivalClothPack has no helmet");
    // Goes through the enumeration, so a new category of clothing needs a garment in this pack.
    for (const auto& [number, name] : engine::TableOf<ClothCategory>().Entries())
      Need(
          std::ranges::any_of(rivals->Clothes,
                              [&, category = static_cast<ClothCategory>(number)](ClothTypeID type) {
                                // An unknown garment was already reported in the loop above; here
                                // it just counts for no category.
                                const auto* cloth = _data.clothes.Find(type);
                                return cloth && cloth->ClothCategory == category;
                              }),
          "Pack/RivalClothPack has nothing to wear as {}", name);
  }

  // Checks that the IDs run from 0 without a gap, and then each level it finds. With three levels
  // numbered 0, 1 and 3, the message is about the missing 2, and level 3 lies beyond the loop.
  void Levels() {
    const int count = static_cast<int>(_data.levels.All().size());
    // Becomes true with the first level that can be played again after the last one. With five
    // levels or fewer, the IDs end at 4 and it stays false.
    bool canGoOn = false;
    for (int id = 0; id < count; ++id) {
      const ScriptableAccident* level = _data.levels.Find(id);
      if (!Need(level, "Levels: there are {} levels, but none with the ID {}", count, id)) continue;
      Level(*level, fmt::format("Levels/{}", _data.levels.FileOf(id)));
      canGoOn |= id >= FirstRepeatedLevel && (level->LevelTypeId == LevelTypeId::Standard ||
                                              level->LevelTypeId == LevelTypeId::Bonus);
    }
    Need(canGoOn, "Levels: none from {} on is Standard or Bonus; the game ends after the last",
         FirstRepeatedLevel);
  }

  // Rules for a single level, also used through OneLevel. `place` begins each message.
  void Level(const ScriptableAccident& level, const std::string& place) {
    Need(level.LevelTypeId != LevelTypeId::Unknown, "{}.LevelTypeId is missing", place);
    // FindOddValues accepts a length of 0, so this is where such a level is caught.
    Need(level.LevelLength > 0, "{}.LevelLength should be above 0 but is {}", place,
         level.LevelLength);
    Need(!level.SceneName.empty(), "{}.SceneName is missing", place);
    Need(level.OpponentCount >= 0 && level.OpponentCount <= MostRivals,
         "{}.OpponentCount should be between 0 and {} but is {}", place, MostRivals,
         level.OpponentCount);
    // The field holds the name of a set of cars, which must be a key of the table that Traffic
    // checks.
    Need(_data.trafficAssets.contains(level.SpecialTraffic),
         "{}.SpecialTraffic: there is no file TrafficAssets/{}", place, level.SpecialTraffic);
    // Stretches without an obstacle are free to be on any road.
    for (const legacy::TrafficSettings& stretch : level.TrafficSettings)
      Need(!stretch.IsObstacle || level.TrafficType != TrafficType::TwoSide,
           "{}.TrafficSettings: the works at {} m want a road on which all cars drive one way",
           place, stretch.Start);
    for (const LevelActivity& activity : level.LevelActivities) Activity(level, activity, place);
  }

  /// Checks an activity. Rocks and trains need a road on which all cars drive one way. All other
  /// activities need a row in LevelActivity.json.
  void Activity(const ScriptableAccident& level, const LevelActivity& activity,
                std::string_view place) {
    using enum LevelActivityTypeId;
    const auto name = NameOf(activity.Type);
    // These two are decided by the kind of road alone and need no row in the table. The road has
    // to be exactly Forward, so a further kind of road would be refused here.
    if (activity.Type == Rock || activity.Type == Train)
      Need(level.TrafficType == TrafficType::Forward,
           "{}.LevelActivities: a {} wants a road on which all cars drive one way", place, name);
    else
      Need(_data.activities.Find(activity.Type),
           "{}.LevelActivities: LevelActivity.json has no row for {} = {}", place, name,
           static_cast<int>(activity.Type));
    // z runs along the road. Both ends are excluded: on a level of 2000 m, 0 and 2000 are
    // mistakes, and 1999 passes.
    Need(activity.Position.z > 0 && activity.Position.z < level.LevelLength,
         "{}.LevelActivities: the {} at {} m is not between the start and the gate", place, name,
         activity.Position.z);
  }

  // Checks that the cars in each set exist and that their weights are percentages of a whole.
  void Traffic() {
    for (const auto& [name, cars] : _data.trafficAssets) {
      float sum = 0;
      for (const auto& car : cars->Cars) {
        sum += car.Probability;
        Need(_data.traffic.Find(car.CarPrefab), "TrafficAssets/{}: there is no car {}", name,
             NameOf(car.CarPrefab));
      }
      // A difference of 1 is allowed for rounded weights: three cars with 33 each add up to 99 and
      // pass. A set without cars has the sum 0 and is reported.
      Need(std::abs(sum - 100) <= 1, "TrafficAssets/{}: the weights add up to {}, not to 100", name,
           sum);
    }
  }

  // Checks the missions, then the packs that reward them.
  void Missions() {
    std::set<int> ids;
    for (const MissionStaticData* mission : _data.missions) {
      ids.insert(mission->ID);
      Need(mission->Reward >= 1 && mission->Target >= 1,
           "Missions: {}: Reward {} and Target {} should be 1 or more", mission->ID,
           mission->Reward, mission->Target);
    }
    // Among the first missions, no two may have the same kind and target, because the player would
    // see the same task twice. Later missions are not entered in the set, since the test of the ID
    // ends the condition before the insert; they may repeat a task.
    std::set<std::pair<MissionKind, int>> lines;
    for (int id = 1; id <= ActiveMissions; ++id)
      Need(ids.contains(id), "Missions: {} is missing; every player begins with it", id);
    for (const MissionStaticData* mission : _data.missions)
      Need(mission->ID > ActiveMissions || lines.insert({mission->Kind, mission->Target}).second,
           "Missions: {} says what another one of the first {} says", mission->ID, ActiveMissions);
    // One set for all packs, so an ID must be unique across packs and not just within its own.
    std::set<int> rewards;
    Need(!_data.missionPacks.empty(), "MissionCollectionRewardPacks: there is none");
    for (const MissionCollectionRewardPack* pack : _data.missionPacks)
      for (const RewardSlot* slot : {&pack->RewardSlot1, &pack->RewardSlot2, &pack->RewardSlot3}) {
        const auto& reward = slot->CountedReward;
        const auto place = fmt::format("MissionCollectionRewardPacks/{}", pack->Name);
        Need(slot->Level >= 1 && slot->Level <= LastRewardLevel,
             "{}: Level {} is not on the bar, which ends at {}", place, slot->Level,
             LastRewardLevel);
        Need(rewards.insert(reward.ID).second, "{}: the reward ID {} is there twice", place,
             reward.ID);
        // Holds for coins with a Share too: a Count of 0 is a mistake even if the percentage would
        // pay something.
        Need(reward.Count >= 1, "{}: {} is no reward", place, reward.Count);
        Need(reward.Reward != RewardKind::TicketReward, "{}: a TicketReward pays nothing", place);
      }
  }

  // Compares tables with their enumerations, so a new window, currency or flag without a record is
  // noticed. For windows, the value 0 needs no record.
  void Pictures() {
    HasAll(_data.windows, "WindowsStaticData", 1);
    HasAll(_data.onceShowedWindows, "WindowsStaticData", 1);
    HasAll(_data.currencySprites, "CurrencySprite", 0);
    HasAll(_data.flags, "Flags Collection", 0);
  }
  /// Checks that the table has a record for each value of the enumeration from `first` on.
  template <class Key, class Record>
  void HasAll(const Table<Key, Record>& table, std::string_view file, int first) {
    // Walks the enumeration and not the table; what matters is which values lack a record.
    for (const auto& [number, name] : engine::TableOf<Key>().Entries())
      if (number >= first)
        Need(table.Find(static_cast<Key>(number)), "{}: {} is missing", file, name);
  }

  // Checks the list of rivals' names. The number of lines is taken as it is, with empty and
  // repeated ones included.
  void Names() {
    Need(_data.names.size() >= FewestNames, "Usernames: there are {} names; {} are needed",
         _data.names.size(), FewestNames);
    // Refers to the texts in the tables without copying them, which works because the tables stay
    // unchanged during the check.
    std::set<std::string_view> seen;
    // An empty line gets its own message and does not enter the set, so several empty lines are
    // not called repeats as well.
    for (const auto& name : _data.names)
      if (Need(!name.empty(), "Usernames: a line is empty"))
        Need(seen.insert(name).second, "Usernames: '{}' is there twice", name);
  }

  // Belongs to the caller.
  const StaticDataTables& _data;
  // Bikes that a club or a level has given so far. Give fills it, and Progression reads it.
  std::set<MotoTypeId> _given;
};

}  // namespace

// Runs the rules and adds the hidden bikes at the end. Ranges of numbers, lost garments and
// missing content have functions of their own.
std::vector<std::string> FindProblems(const StaticDataTables& data) {
  Checker checker(data);
  checker.Rules();
  for (auto& [moto, problem] : FindHiddenBikes(data))
    checker.problems.push_back(std::move(problem));
  return std::move(checker.problems);
}
// Finds bikes that a club or level gives but the garage does not show. The result has the bikes
// themselves as keys, without const, so a caller can change them. The map is sorted by pointer, so
// the order of the bikes can differ from run to run.
std::map<MotoStaticData*, std::string> FindHiddenBikes(const StaticDataTables& data) {
  std::map<MotoStaticData*, std::string> hidden;
  const auto check = [&](MotoTypeId type, std::string_view giver) {
    MotoStaticData* const moto = data.motos.Find(type);
    // A bike that does not exist is passed over, since the rules report it. With try_emplace the
    // first giver stays in the message, so a club comes before a level.
    if (moto && !moto->IsVisibleInGarage)
      hidden.try_emplace(moto, fmt::format("Items/Car/{}.IsVisibleInGarage should be true: {} has "
                                           "this bike",
                                           data.motos.FileOf(type), giver));
  };
  for (const ClubConfig& club : data.clubs->Configs)
    for (const MotoTypeId type : club.Motos) check(type, "ClubsStaticData");
  for (const auto& preset : data.motoProgress->MotoProgressPresets)
    check(preset.MotoTypeId, "MotoProgressStaticData");
  return hidden;
}
// The same as FindProblems, but without the messages about hidden bikes.
std::vector<std::string> FindBrokenRules(const StaticDataTables& data) {
  Checker checker(data);
  checker.Rules();
  return std::move(checker.problems);
}
// `level` need not be one of the levels in `data`, so a changed copy can be checked against the
// tables.
std::vector<std::string> FindLevelProblems(const ScriptableAccident& level,
                                           const std::string& place, const StaticDataTables& data) {
  Checker checker(data);
  checker.OneLevel(level, place);
  return std::move(checker.problems);
}
std::vector<std::string> FindBalanceProblems(const StaticDataTables& data) {
  Checker checker(data);
  checker.BalanceAlone();
  return std::move(checker.problems);
}

// Lists the helmets and garments that no pack in the item progression contains. A pack that exists
// but has no place in the progression does not count. Items for which IsOnlyForRivals is true are
// left out.
std::vector<std::string> FindGarmentsNobodyGets(const StaticDataTables& data) {
  // Can hold null, because Find returns it for an unknown pack. The search below tests for that.
  std::vector<const ItemsPack*> given;
  for (const auto& preset : data.itemPackProgress->ItemPackProgressPresets)
    given.push_back(data.packs.Find(preset.PackTypeId));
  std::vector<std::string> lost;
  // Takes a pointer to a member, so that the same search works for the list of helmets and the
  // list of garments in a pack.
  const auto check = [&](auto ItemsPack::* items, auto type) {
    const bool isGiven = std::ranges::any_of(given, [&](const ItemsPack* pack) {
      return pack && std::ranges::count(pack->*items, type) > 0;
    });
    if (!isGiven && !IsOnlyForRivals(NameOf(type))) lost.emplace_back(NameOf(type));
  };
  for (const auto* helmet : data.helmets.All()) check(&ItemsPack::Helmets, helmet->HelmetTypeId);
  for (const auto* cloth : data.clothes.All()) check(&ItemsPack::Clothes, cloth->ClothTypeID);
  return lost;
}

// Looks up the addresses from the tables in the catalogue. The result maps each missing address to
// a place that uses it, and is empty if nothing is missing.
std::map<std::string, std::string> FindMissingContent(const StaticDataTables& data,
                                                      const engine::ContentCatalogue& catalogue) {
  std::map<std::string, std::string> missing;
  const auto need = [&](const std::string& address, std::string place) {
    // If several records use the same missing address, the first place found is kept, so mending
    // that one record may not be enough.
    if (!catalogue.Has(address)) missing.try_emplace(address, std::move(place));
  };
  for (const auto* moto : data.motos.All()) {
    const auto place = fmt::format("Items/Car/{}", data.motos.FileOf(moto->MotoTypeId));
    need(moto->Prefab, place + ".Prefab");
    need(moto->IcoSprite, place + ".IcoSprite");
  }
  for (const auto* item : data.helmets.All()) {
    const auto place = fmt::format("Items/Helmets/{}", data.helmets.FileOf(item->HelmetTypeId));
    need(item->AssetReference, place + ".AssetReference");
    need(item->AssetReferenceSprite, place + ".AssetReferenceSprite");
  }
  for (const auto* item : data.clothes.All()) {
    const auto place = fmt::format("Items/Clothes/{}", data.clothes.FileOf(item->ClothTypeID));
    need(item->AssetReference, place + ".AssetReference");
    need(item->ClothAssetReferenceSprite, place + ".ClothAssetReferenceSprite");
  }
  for (const auto* person : data.personages.All())
    need(person->AssetReference,
         fmt::format("Personage/{}.AssetReference", data.personages.FileOf(person->PersonageID)));
  for (const auto* car : data.traffic.All())
    need(car->AssetReference,
         fmt::format("Traffic/{}.AssetReference", data.traffic.FileOf(car->TrafficTypeId)));
  // An obstacle consists of two files, one for each side: its address with "/Left" and with
  // "/Right" added. Both are looked up, and stretches without an obstacle are skipped.
  for (const auto* level : data.levels.All())
    for (const auto& stretch : level->TrafficSettings)
      for (const char* side : {"/Left", "/Right"})
        if (stretch.IsObstacle)
          need(stretch.Obstacle + side,
               fmt::format("Levels/{}.TrafficSettings.Obstacle", data.levels.FileOf(level->ID)));
  // From here on, the place names the table and the field but not the record; the address has to
  // lead to the row.
  for (const auto* item : data.pickableItems.All()) need(item->Prefab, "PickableItems: Prefab");
  for (const auto* activity : data.activities.All())
    need(activity->Spawner, "LevelActivity: Spawner");
  for (const auto* currency : data.currencySprites.All())
    need(currency->Sprite, "CurrencySprite: Sprite");
  for (const auto* window : data.windows.All())
    need(window->AssetReference, "WindowsStaticData: AssetReference");
  for (const auto* window : data.onceShowedWindows.All())
    need(window->AssetReference, "WindowsStaticData: AssetReference");
  for (const auto* flag : data.flags.All())
    need(flag->FlagAssetReference, "Flags Collection: FlagAssetReference");
  // Downloads are looked up like other content, so an entry for a file that was renamed shows up
  // here.
  for (const auto& entry : data.levelPreloading->Configs)
    need(entry.Address, "LevelPreloading: Address");
  for (const auto& entry : data.assetPreloading->Configs)
    need(entry.Address, "AssetPreloading: Address");
  return missing;
}

}  // namespace game
