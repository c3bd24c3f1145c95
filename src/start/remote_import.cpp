#include "start/remote_import.h"

#include <algorithm>
#include <functional>
#include <map>
#include <set>

#include "data/odd_values.h"
#include "data/static_data_check.h"
#include "data/static_data_tables.h"
#include "data/string_compressor.h"
#include "engine/function_ref.h"
#include "engine/log.h"
#include "road/level_check.h"
#include "start/remote_config.h"

namespace game {

namespace {

bool IsBlank(const std::string& text) {
  return text.find_first_not_of(" \t\r\n") == std::string::npos;
}

class Importer {
 public:
  Importer(StaticDataTables& data, engine::Resources& resources)
      : _data(data), _resources(resources) {}

  /// Replaces the values of a record with those of a document.
  template <class Record>
  void Replace(Record& record, const char* name, const std::string& text) {
    if (!IsBlank(text))
      Change(record, name, [&record, name, text] { engine::ReadJson(record, text, name); });
  }

  void Levels(const balance::JsonParameters& documents) {
    std::vector<LevelData> received;
    for (const auto& [name, text] :
         {std::pair("LevelConfigsPart1", &documents.LevelConfigsPart1),
          std::pair("LevelConfigsPart2", &documents.LevelConfigsPart2),
          std::pair("LevelConfigsPart3", &documents.LevelConfigsPart3),
          std::pair("LevelConfigsPart4", &documents.LevelConfigsPart4)}) {
      if (IsBlank(*text)) continue;
      Guard(name, [&] {
        const auto json = StringCompressor::DecompressString(*text);
        for (auto& level : engine::FromJson<LevelConfigs>(json, name).Levels)
          received.push_back(std::move(level));
      });
    }
    if (received.empty()) return;
    const auto byId = ById(received, &LevelData::Id, "level");
    for (const auto& [id, level] : _data.levels.ByKey()) {
      const auto found = byId.find(id);
      if (found == byId.end())
        engine::log::Error("data for {} is null. Total data {}", id, received.size());
      else
        Change(*level, "LevelConfigs",
               [level = level, data = *found->second] { level->ImportData(data); });
    }
  }

  void Motos(const std::string& document) {
    MotoConfigs received;
    if (!IsBlank(document))
      Guard("MotoConfig", [&] { engine::ReadJson(received, document, "MotoConfig"); });
    const auto byId = ById(received.Motos, &MotoData::MotoTypeId, "bike");
    for (MotoStaticData* moto : _data.motos.All())
      if (const auto found = byId.find(moto->MotoTypeId); found != byId.end()) {
        _shippedMotos.emplace(moto, *moto);
        Change(*moto, "MotoConfig", [moto, data = *found->second] { moto->ImportData(data); });
      }
  }

  /// Applies all changes. If a change breaks a rule, tries it again after the others, because some
  /// changes are only valid together. For example, one document may hide a bike in the garage, and
  /// another may then stop a level from giving this bike.
  void Finish() {
    size_t before;
    do {
      before = _changes.size();
      std::erase_if(_changes, [this](RemoteChange& change) { return IsSettled(change); });
    } while (_changes.size() < before);
    for (const RemoteChange& change : _changes)
      for (const auto& problem : change.problems) Refuse(change.name, problem);
    // Refuses to hide bikes that players can get. Checks this last, because other documents may
    // have changed which bikes players can get.
    for (const auto& [moto, problem] : FindHiddenBikes(_data))
      if (const auto shipped = _shippedMotos.find(moto); shipped != _shippedMotos.end()) {
        *moto = shipped->second;
        Refuse("MotoConfig", problem);
      }
  }

 private:
  /// Calls `read` and logs any error. Returns true if there was no error.
  static bool Guard(const char* name, engine::FunctionRef<void()> read) {
    try {
      read();
      return true;
    } catch (const std::exception& error) {
      engine::log::Error("The remote document {} cannot be used: {}", name, error.what());
      return false;
    }
  }

  static void Refuse(const char* name, const std::string& problem) {
    engine::log::Error("The remote document {} breaks a rule: {}", name, problem);
  }

  struct RemoteChange {
    const char* name;
    std::function<void()> make, takeBack;
    std::function<std::vector<std::string>()> oddValues;
    std::vector<std::string> problems;  // rules that this change broke when it was last tried
  };

  template <class Record>
  void Change(Record& record, const char* name, std::function<void()> change) {
    _changes.push_back({name, std::move(change), [&record, shipped = record] { record = shipped; },
                        [this, &record] { return FindOddValues(record, PlaceOf(record)); }});
  }

  std::string PlaceOf(const ScriptableAccident& level) const {
    return fmt::format("Levels/{}", _data.levels.FileOf(level.ID));
  }
  std::string PlaceOf(const MotoStaticData& moto) const {
    return fmt::format("Items/Car/{}", engine::NameOf(moto.MotoTypeId));
  }
  template <class Record>
  std::string PlaceOf(const Record&) const {
    return std::string(engine::ShortTypeName<Record>());
  }

  std::vector<std::string> Problems() const {
    auto problems = FindBrokenRules(_data);
    for (auto& problem : FindRoadProblems(_data, _resources))
      problems.push_back(std::move(problem));
    return problems;
  }

  /// Tries a change. If it breaks a rule, undoes it. Returns false if the change should be tried
  /// again later.
  bool IsSettled(RemoteChange& change) const {
    const auto known = Problems();
    if (!Guard(change.name, change.make)) return true;
    change.problems = change.oddValues();
    if (!change.problems.empty()) {
      change.takeBack();
      return false;
    }
    change.problems = Problems();
    std::erase_if(change.problems, [&](const std::string& problem) {
      return std::ranges::find(known, problem) != known.end();
    });
    if (!change.problems.empty()) change.takeBack();
    return change.problems.empty();
  }

  /// Sorts records by id. If two records have the same id, the first one is used.
  template <class Key, class Record>
  static std::map<Key, const Record*> ById(const std::vector<Record>& records, Key Record::*id,
                                           const char* what) {
    std::map<Key, const Record*> byId;
    std::set<Key> twice;
    for (const Record& record : records)
      if (!byId.emplace(record.*id, &record).second && twice.insert(record.*id).second)
        engine::log::Error("The remote documents have the {} {} twice; the first one counts", what,
                           static_cast<int>(record.*id));
    return byId;
  }

  StaticDataTables& _data;
  engine::Resources& _resources;
  std::vector<RemoteChange> _changes;
  // The data of each bike before a remote document changed it.
  std::map<MotoStaticData*, MotoStaticData> _shippedMotos;
};

}  // namespace

void ImportRemoteValues(StaticDataTables& data, engine::Resources& resources,
                        const RemoteConfig& remoteConfig) {
  try {
    BalancePatcher(data, remoteConfig).Patch();
  } catch (const std::exception& error) {
    engine::log::Error("Remote values: {}", error.what());
  }
  const auto& documents = data.balance->JsonParameters;
  Importer importer(data, resources);
  importer.Replace(*data.motoProgress, "MotoProgression", documents.MotoProgression);
  importer.Replace(*data.itemPackProgress, "PackProgression", documents.PackProgression);
  importer.Replace(*data.clubMotoPrices, "ClubMotoPrices", documents.ClubMotoPrices);
  importer.Levels(documents);
  importer.Motos(documents.MotoConfig);
  importer.Finish();
  for (MotoStaticData* moto : data.motos.All())
    SetClubPrice(*moto, *data.clubs, *data.clubMotoPrices);
}

}  // namespace game
