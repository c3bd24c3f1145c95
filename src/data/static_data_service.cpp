/*
 * Loads the static data once, in the constructor, and then answers lookups from the tables built
 * there. The tables hold pointers to records that the resources keep, so those records have to
 * outlive the service. RecordIndex maps an id to a record and the name of its file, which lets
 * errors about duplicates name both sources. A failed check during loading throws ContentError,
 * while a later lookup of an unknown id throws MissingStaticData.
 */
#include "data/static_data_service.h"

#include <algorithm>

#include <fmt/format.h>

#include "data/static_data_tables.h"
#include "data/window_static_data.h"
#include "engine/content/json.h"
#include "engine/content/resources.h"
#include "engine/device/files.h"
#include "engine/enum_names.h"

namespace game {

namespace {

// Walks the record's field descriptions and the parsed file side by side and throws at the first
// name that the file lacks. It tests presence, not values. `place` grows with the depth, so a
// message can begin with "StaticData/Balance/Riding.json: Upgrades[0]." and end with the field's
// name.
void NeedEach(const engine::RecordType& type, void* record, const engine::Json& file,
              const std::string& place) {
  using Kind = engine::FieldType::Kind;
  type.ForEach(record, [&](std::string_view name, engine::FieldRef field) {
    const std::string own = fmt::format("{}{}", place, name);
    const engine::Json* named = file.Find(name);
    if (!named) throw engine::ContentError(own + " is missing");
    if (field.type->kind == Kind::Record)
      NeedEach(field.type->record(), field.place, *named, own + ".");
    // A list of plain values has no named fields inside, so it is enough that the list itself is
    // present.
    if (field.type->kind != Kind::List || field.type->element->kind != Kind::Record) return;
    if (named->IsNull()) return;  // the list is empty
    // The count comes from the file but Element(i) comes from the record, so the record must have
    // been loaded from this same file.
    for (size_t i = 0; i < named->AsArray().size(); ++i)
      NeedEach(field.type->element->record(), field.Element(i).place, named->At(i),
               fmt::format("{}[{}].", own, i));
  });
}

/// Loads a record of which all fields must be in the file.
template <class Record>
Record* LoadWhole(engine::Resources& resources, std::string_view path) {
  // The record is loaded first because the check needs its lists filled to step through their
  // elements.
  Record& record = resources.Get<Record>(path);
  NeedWhole(resources, path, Record::Fields(), &record);
  return &record;
}

/// Loads all records of a folder into a table. `key` is the field that holds a record's id.
template <class Key, class Record>
void LoadFolder(engine::Resources& resources, std::string_view folder, Table<Key, Record>& table,
                Key Record::*key) {
  for (Record* record : resources.LoadAll<Record>(folder))
    table.Add(record->*key, record, resources.NameOf(record));
}

// Adds records that sit together in one file's list. The table gets the addresses of the vector's
// elements, so the vector must not grow, shrink or be replaced afterwards. `file` is the label
// used in error messages.
template <class Key, class Record>
void Index(std::vector<Record>& records, std::string_view file, Table<Key, Record>& table,
           Key Record::*key) {
  for (Record& record : records) table.Add(record.*key, &record, file);
}

// A bike without prices counts as 0 and so sorts together with bikes that cost 0.
int FirstPrice(const MotoStaticData& moto) {
  return moto.Prices.empty() ? 0 : moto.Prices.front().Amount;
}

// Copies the pointers, not the records, because a vector of plain pointers does not convert to a
// vector of const ones.
template <class Record>
std::vector<const Record*> ListOf(const std::vector<Record*>& records) {
  return {records.begin(), records.end()};
}

}  // namespace

void NeedWhole(engine::Resources& resources, std::string_view path, const engine::RecordType& type,
               void* record) {
  const auto file = fmt::format("{}.json", path);
  // An unreadable file is treated as an empty object, so the error names the first required field
  // as missing.
  const auto text = engine::ReadWholeFile(resources.Folder() / file).value_or("{}");
  NeedEach(type, record, engine::ParseJson(text, file), file + ": ");
}

// try_emplace leaves an existing row untouched, so `row` then still holds the earlier file and the
// message can name both. The first record stays in the index when this throws.
void RecordIndex::Add(int id, void* record, std::string_view file) {
  const auto [row, isNew] = _rows.try_emplace(id, record, std::string(file));
  if (!isNew)
    throw engine::ContentError(
        fmt::format("{} and {} are both the {} {}", row->second.file, file, _kind, TextOf(id)));
}
// Returns null for an unknown id, for callers that can go on without the record. Get is the
// variant that throws.
void* RecordIndex::Find(int id) const {
  const auto found = _rows.find(id);
  return found == _rows.end() ? nullptr : found->second.record;
}
void* RecordIndex::Get(int id) const {
  if (void* const record = Find(id)) return record;
  throw MissingStaticData(fmt::format("there is no {} for {}", _kind, TextOf(id)));
}
// The view points into the stored row, so it must not outlive the index. An unknown id gives an
// empty view.
std::string_view RecordIndex::FileOf(int id) const {
  const auto found = _rows.find(id);
  return found == _rows.end() ? std::string_view() : found->second.file;
}
std::vector<int> RecordIndex::Ids() const {
  std::vector<int> ids;
  for (const auto& [id, row] : _rows) ids.push_back(id);
  return ids;
}
// With a name table, an id 3 named Blue reads "Blue = 3". Without a table or a name it reads just
// "3".
std::string RecordIndex::TextOf(int id) const {
  const auto name = _names ? _names->NameOf(id) : std::string_view();
  return fmt::format("{}{}{}", name, name.empty() ? "" : " = ", id);
}

// The order matters in one place: clubs and club prices must be loaded before the bikes, whose
// prices come from them. An exception from any step leaves no service behind.
StaticDataService::StaticDataService(engine::Resources& resources) {
  _tables = std::make_unique<StaticDataTables>();
  auto& t = *_tables;
  t.gameConfig = &resources.Get<GameStaticData>("StaticData/Balance/GameConfig");
  t.balance = &resources.Get<BalanceStaticData>("StaticData/Balance/Balance");
  // Riding and Driving are loaded with LoadWhole, so a field left out of their files stops
  // loading. The other records here are loaded without that check.
  t.riding = LoadWhole<RidingStaticData>(resources, "StaticData/Balance/Riding");
  // LoadWhole accepts an empty list, since the field itself is present, so the need for at least
  // one row is tested separately.
  if (t.riding->Upgrades.empty())
    throw engine::ContentError("StaticData/Balance/Riding.json: Upgrades has no row");
  t.driving = LoadWhole<DrivingStaticData>(resources, "StaticData/Balance/Driving");
  t.rivalMotoPack = &resources.Get<RivalMotoPack>("StaticData/Pack/RivalMotoPack");
  t.motoProgress = &resources.Get<MotoProgressStaticData>("StaticData/MotoProgressStaticData");
  t.wall = &resources.Get<WallStaticData>("StaticData/WallStaticData");
  t.itemPackProgress = &resources.Get<ItemPackProgressStaticData>("StaticData/ItemPackProgression");
  t.clubs = &resources.Get<ClubsStaticData>("StaticData/ClubsStaticData");
  t.clubMotoPrices = &resources.Get<ClubMotoPricesStaticData>("StaticData/ClubMotoPrices");
  t.levelPlayerPath =
      &resources.Get<LevelPlayerPathStaticData>("StaticData/LevelPlayerPathStaticData");
  t.levelPreloading = &resources.Get<LevelPreloaderStaticData>("StaticData/LevelPreloading");
  t.assetPreloading = &resources.Get<AssetPreloaderStaticData>("StaticData/AssetPreloading");

  Index(resources.Get<FlagsCollection>("StaticData/Flags Collection").Flags, "Flags Collection",
        t.flags, &FlagsProp::Country);
  // This must stay a reference. With a copy, both window tables would point into a local object
  // that is gone when the constructor ends.
  auto& windows = resources.Get<WindowStaticData>("StaticData/WindowsStaticData");
  Index(windows.Configs, "WindowsStaticData", t.windows, &WindowConfig::WindowTypeId);
  Index(windows.OnceShowedConfigs, "WindowsStaticData", t.onceShowedWindows,
        &OnceShowedWindowConfig::OnceShowedWindowTypeId);
  Index(resources.Get<ActivityStaticData>("StaticData/LevelActivity").Configs, "LevelActivity",
        t.activities, &ActivityConfig::TypeId);
  Index(resources.Get<CurrencySpriteStaticData>("StaticData/CurrencySprite").CurrencySprites,
        "CurrencySprite", t.currencySprites, &CurrencySpriteConfig::CurrencyTypeId);
  Index(resources.Get<PickableItemStaticData>("StaticData/PickableItems").Config, "PickableItems",
        t.pickableItems, &PickableItemConfig::TypeId);

  // Sorted by price; bikes of equal price stay in the order in which they were loaded.
  std::multimap<int, MotoStaticData*> motos;
  for (auto* moto : resources.LoadAll<MotoStaticData>("StaticData/Items/Car")) {
    // The price has to be set before the bike goes into the multimap, because the key is computed
    // once and later changes would not move it. This writes to the loaded record itself, so other
    // users of that record see the club price too.
    SetClubPrice(*moto, *t.clubs, *t.clubMotoPrices);
    motos.emplace(FirstPrice(*moto), moto);
  }
  // Walks from the lowest price to the highest, so bikes costing 500, 0 and 200 are added as 0,
  // 200, 500.
  for (const auto& [price, moto] : motos)
    t.motos.Add(moto->MotoTypeId, moto, resources.NameOf(moto));
  LoadFolder(resources, "StaticData/Items/Helmets", t.helmets, &HelmetStaticData::HelmetTypeId);
  LoadFolder(resources, "StaticData/Items/Clothes", t.clothes, &ClothStaticData::ClothTypeID);
  LoadFolder(resources, "StaticData/Personage", t.personages, &PersonageStaticData::PersonageID);
  LoadFolder(resources, "StaticData/Pack", t.packs, &ItemsPack::PackTypeId);
  LoadFolder(resources, "StaticData/Levels", t.levels, &ScriptableAccident::ID);
  LoadFolder(resources, "StaticData/Traffic", t.traffic, &TrafficStaticData::TrafficTypeId);
  // Traffic assets are looked up by name rather than by id, so they go into a map. emplace does
  // not overwrite, and its false result reveals a repeated name.
  for (auto* cars : resources.LoadAll<TrafficAsset>("StaticData/TrafficAssets"))
    if (!t.trafficAssets.emplace(resources.NameOf(cars), cars).second)
      throw engine::ContentError(
          fmt::format("there are two TrafficAssets {}", resources.NameOf(cars)));

  // This table is temporary: it rejects repeated mission ids and supplies the order of the list.
  // The pointers stay valid after it is gone because it does not own the missions.
  Table<int, MissionStaticData> missions;
  LoadFolder(resources, "StaticData/Missions", missions, &MissionStaticData::ID);
  for (const int id : missions.Index().Ids()) t.missions.push_back(missions.Find(id));
  for (auto* pack :
       resources.LoadAll<MissionCollectionRewardPack>("StaticData/MissionCollectionRewardPacks")) {
    // The name has to be filled in here, while the pack can still be changed, as the list keeps
    // const pointers.
    pack->Name = resources.NameOf(pack);
    t.missionPacks.push_back(pack);
  }
  t.names = resources.LoadLines("Usernames/Usernames");
}

// A negative number is reported as a programming error, apart from the MissingStaticData that an
// id without a level gives. `level` is matched against the level's ID, not its position.
const ScriptableAccident& StaticDataService::ForLevel(int level) const {
  if (level < 0) throw std::logic_error("Level index cannot be negative");
  return _tables->levels.Get(level);
}
// This is a count, not the highest ID. Levels with the IDs 1, 2 and 5 give 3, although ForLevel
// accepts 5.
int StaticDataService::LevelDescriptorsCount() const {
  return static_cast<int>(_tables->levels.All().size());
}
const LevelPlayerPathStaticData& StaticDataService::GetLevelPlayerPathStaticData() const {
  return *_tables->levelPlayerPath;
}

const MotoStaticData& StaticDataService::ForCar(MotoTypeId type) const {
  return _tables->motos.Get(type);
}
// Lets a caller test a type first, where ForCar would throw.
bool StaticDataService::HaveStaticDataForMoto(MotoTypeId type) const {
  return _tables->motos.Find(type) != nullptr;
}
std::vector<MotoTypeId> StaticDataService::AllMotoTypes() const {
  std::vector<MotoTypeId> types;
  for (const MotoStaticData* moto : _tables->motos.All()) types.push_back(moto->MotoTypeId);
  return types;
}
std::vector<const MotoStaticData*> StaticDataService::AllMotoStaticData() const {
  return ListOf(_tables->motos.All());
}
const MotoProgressStaticData& StaticDataService::GetMotoProgressStaticData() const {
  return *_tables->motoProgress;
}

// `clubOrder` is a position counted from 0, the same one that SetClubPrice uses to pair clubs with
// prices. With three entries, 0 to 2 are valid and 3 throws. The test for negative numbers must
// come before the cast, which would turn -1 into a huge index.
const ClubPrices& StaticDataService::PriceForClub(int clubOrder) const {
  const auto& prices = _tables->clubMotoPrices->Configs;
  if (clubOrder < 0 || clubOrder >= static_cast<int>(prices.size()))
    throw MissingStaticData(
        fmt::format("there are prices for {} clubs, none for number {}", prices.size(), clubOrder));
  return prices[static_cast<size_t>(clubOrder)];
}

const HelmetStaticData& StaticDataService::ForHelmet(HelmetTypeId type) const {
  return _tables->helmets.Get(type);
}
const ClothStaticData& StaticDataService::ForCloth(ClothTypeID type) const {
  return _tables->clothes.Get(type);
}
const PersonageStaticData& StaticDataService::ForPersonage(PersonageID id) const {
  return _tables->personages.Get(id);
}
std::vector<const HelmetStaticData*> StaticDataService::AllHelmsStaticData() const {
  return ListOf(_tables->helmets.All());
}
std::vector<const ClothStaticData*> StaticDataService::AllClothStaticData() const {
  return ListOf(_tables->clothes.All());
}
const ItemsPack& StaticDataService::ForPackId(PackTypeId type) const {
  return _tables->packs.Get(type);
}
const ItemPackProgressStaticData& StaticDataService::GetItemPackProgressStaticData() const {
  return *_tables->itemPackProgress;
}

const TrafficStaticData& StaticDataService::ForTraffic(TrafficTypeId type) const {
  return _tables->traffic.Get(type);
}
// The name must equal the one that the resources gave the asset at loading, as the map is keyed by
// it.
const TrafficAsset& StaticDataService::ForTrafficAsset(const std::string& name) const {
  const auto found = _tables->trafficAssets.find(name);
  if (found == _tables->trafficAssets.end())
    throw MissingStaticData(fmt::format("there is no TrafficAsset for {}", name));
  return *found->second;
}
const PickableItemConfig& StaticDataService::ForPickableItem(PickableTypeId type) const {
  return _tables->pickableItems.Get(type);
}
const ActivityConfig& StaticDataService::ForActivity(LevelActivityTypeId type) const {
  return _tables->activities.Get(type);
}

// Returns the service's own list, so the reference is valid only as long as the service lives.
const std::vector<const MissionStaticData*>& StaticDataService::Missions() const {
  return _tables->missions;
}
const std::vector<const MissionCollectionRewardPack*>& StaticDataService::MissionPacks() const {
  return _tables->missionPacks;
}

const WindowConfig& StaticDataService::ForWindow(WindowTypeId type) const {
  return _tables->windows.Get(type);
}
// The type of the argument chooses the table: these windows are indexed separately from the
// ordinary ones, so equal numbers in the two enums do not clash.
const OnceShowedWindowConfig& StaticDataService::ForWindow(OnceShowedWindowTypeId type) const {
  return _tables->onceShowedWindows.Get(type);
}
const CurrencySpriteConfig& StaticDataService::ForCurrencySprite(CurrencyTypeId type) const {
  return _tables->currencySprites.Get(type);
}
// A country without a flag gets the first flag in the table instead of an error. It throws only
// when the table is empty and there is nothing to fall back on.
const FlagsProp& StaticDataService::ForCountry(Country country) const {
  if (const FlagsProp* flag = _tables->flags.Find(country)) return *flag;
  if (_tables->flags.All().empty()) throw MissingStaticData("there are no flags");
  return *_tables->flags.All().front();
}

const std::vector<LevelPreloaderConfig>& StaticDataService::GetLevelPreloadingConfig() const {
  return _tables->levelPreloading->Configs;
}
const std::vector<AssetPreloaderConfig>& StaticDataService::GetAssetPreloadingConfig() const {
  return _tables->assetPreloading->Configs;
}

// Defined here because deleting the tables needs the full StaticDataTables type, which this file
// includes.
StaticDataService::~StaticDataService() = default;

// This getter and those like it below dereference without a null test, relying on the constructor
// having set the pointers.
const BalanceStaticData& StaticDataService::Balance() const {
  return *_tables->balance;
}
const GameStaticData& StaticDataService::GameConfig() const {
  return *_tables->gameConfig;
}
const RidingStaticData& StaticDataService::Riding() const {
  return *_tables->riding;
}
const DrivingStaticData& StaticDataService::Driving() const {
  return *_tables->driving;
}
const RivalMotoPack& StaticDataService::GetRivalMotoPack() const {
  return *_tables->rivalMotoPack;
}
const std::vector<ClubConfig>& StaticDataService::AllClubs() const {
  return _tables->clubs->Configs;
}
const WallStaticData& StaticDataService::Wall() const {
  return *_tables->wall;
}
const std::vector<std::string>& StaticDataService::RawNames() const {
  return _tables->names;
}

}  // namespace game
