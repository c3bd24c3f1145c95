#include "start/remote_import.h"

#include <algorithm>
#include <functional>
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
    if (IsBlank(text)) return;
    Record changed = record;
    if (Guard(name, [&] { engine::ReadJson(changed, text, name); }))
      Change(record, name, std::move(changed));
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
    ReportDoubled(received, &LevelData::Id, "level");
    for (ScriptableAccident* level : _data.levels.All()) {
      const auto data = std::ranges::find(received, level->ID, &LevelData::Id);
      if (data == received.end()) {
        engine::log::Error("data for {} is null. Total data {}", level->ID, received.size());
        continue;
      }
      ScriptableAccident changed = *level;
      changed.ImportData(*data);
      Change(*level, "LevelConfigs", std::move(changed));
    }
  }

  void Motos(const std::string& document) {
    MotoConfigs received;
    if (!IsBlank(document))
      Guard("MotoConfig", [&] { engine::ReadJson(received, document, "MotoConfig"); });
    ReportDoubled(received.Motos, &MotoData::MotoTypeId, "bike");
    for (MotoStaticData* moto : _data.motos.All()) {
      const auto data = std::ranges::find(received.Motos, moto->MotoTypeId, &MotoData::MotoTypeId);
      if (data == received.Motos.end()) continue;
      MotoStaticData changed = *moto;
      changed.ImportData(*data);
      Change(*moto, "MotoConfig", std::move(changed));
    }
  }

  /// Applies all changes. If a change breaks a rule, tries it again after the others, because some
  /// changes are only valid together. For example, one document may hide a bike in the garage, and
  /// another may then stop a level from giving this bike.
  void Finish() {
    bool isAnyNew;
    do {
      isAnyNew = false;
      for (RemoteChange& change : _changes)
        if (!change.isApplied) isAnyNew |= TryToApply(change);
    } while (isAnyNew);
    for (const RemoteChange& change : _changes)
      for (const auto& problem : change.problems) Refuse(change.name, problem);
    // Refuses to hide bikes that players can get. Checks this last, because other documents may
    // have changed which bikes players can get.
    for (const auto& [moto, problem] : FindHiddenBikes(_data))
      for (RemoteChange& change : _changes)
        if (change.record == moto && change.isApplied) {
          change.exchange();
          Refuse(change.name, problem);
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
    const void* record;
    const char* name;
    std::function<void()> exchange;          // exchanges the old record for the new one, or back
    std::vector<std::string> problems = {};  // rules that the change broke when it was last tried
    bool isApplied = false;
  };

  /// Remembers the new values of a record. Finish() applies them later. Refuses them if some are
  /// out of range.
  template <class Record>
  void Change(Record& record, const char* name, Record changed) {
    const auto oddValues = FindOddValues(changed, PlaceOf(record));
    for (const auto& problem : oddValues) Refuse(name, problem);
    if (!oddValues.empty()) return;
    _changes.push_back({&record, name, [&record, changed = std::move(changed)]() mutable {
                          std::swap(record, changed);
                        }});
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

  /// Applies a change, and undoes it if it breaks a rule. Returns true if the change stays.
  bool TryToApply(RemoteChange& change) const {
    const auto known = Problems();
    change.exchange();
    change.problems = Problems();
    std::erase_if(change.problems, [&](const std::string& problem) {
      return std::ranges::find(known, problem) != known.end();
    });
    change.isApplied = change.problems.empty();
    if (!change.isApplied) change.exchange();
    return change.isApplied;
  }

  /// Logs each id that several records have.
  template <class Record, class Key>
  static void ReportDoubled(const std::vector<Record>& records, Key Record::*id, const char* what) {
    std::set<Key> known, doubled;
    for (const Record& record : records)
      if (!known.insert(record.*id).second && doubled.insert(record.*id).second)
        engine::log::Error("The remote documents have the {} {} twice; the first one counts", what,
                           static_cast<int>(record.*id));
  }

  StaticDataTables& _data;
  engine::Resources& _resources;
  std::vector<RemoteChange> _changes;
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
