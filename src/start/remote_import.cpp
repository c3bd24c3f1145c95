#include "start/remote_import.h"

#include <algorithm>
#include <map>

#include "data/static_data_check.h"
#include "data/static_data_service.h"
#include "data/string_compressor.h"
#include "engine/function_ref.h"
#include "engine/log.h"
#include "start/remote_config.h"

namespace game {

namespace {

bool IsBlank(const std::string& text) {
  return text.find_first_not_of(" \t\r\n") == std::string::npos;
}

class Importer {
 public:
  explicit Importer(StaticDataTables& data) : _data(data) {}

  /// Overwrites a shipped record from a document.
  template <class Record>
  void Replace(Record& record, const char* name, const std::string& text) {
    if (!IsBlank(text)) Change(record, name, [&] { engine::ReadJson(record, text, name); });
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
    const auto byId = ById(received, &LevelData::Id, "level");
    for (const auto& [id, level] : _data.levels.ByKey()) {
      const auto found = byId.find(id);
      if (found == byId.end())
        engine::log::Error("data for {} is null. Total data {}", id, received.size());
      else
        Change(*level, "LevelConfigs", [&] { level->ImportData(*found->second); });
    }
  }

  void Motos(const std::string& document) {
    MotoConfigs received;
    if (!IsBlank(document))
      Guard("MotoConfig", [&] { engine::ReadJson(received, document, "MotoConfig"); });
    const auto byId = ById(received.Motos, &MotoData::MotoTypeId, "bike");
    for (MotoStaticData* moto : _data.motos.All())
      if (const auto found = byId.find(moto->MotoTypeId); found != byId.end())
        Change(*moto, "MotoConfig", [&] { moto->ImportData(*found->second); });
  }

 private:
  /// True if it went well.
  static bool Guard(const char* name, engine::FunctionRef<void()> read) {
    try {
      read();
      return true;
    } catch (const std::exception& error) {
      engine::log::Error("The remote document {} cannot be used: {}", name, error.what());
      return false;
    }
  }

  /// Takes the change back if it fails or breaks a rule.
  template <class Record>
  void Change(Record& record, const char* name, engine::FunctionRef<void()> change) {
    const Record shipped = record;
    const auto known = FindProblems(_data);
    if (!Guard(name, change)) return;
    bool isGood = true;
    for (const auto& problem : FindProblems(_data)) {
      if (std::ranges::find(known, problem) != known.end()) continue;
      engine::log::Error("The remote document {} breaks a rule: {}", name, problem);
      isGood = false;
    }
    if (!isGood) record = shipped;
  }

  /// The first record of each id counts.
  template <class Key, class Record>
  static std::map<Key, const Record*> ById(const std::vector<Record>& records, Key Record::*id,
                                           const char* what) {
    std::map<Key, const Record*> byId;
    for (const Record& record : records)
      if (!byId.emplace(record.*id, &record).second)
        engine::log::Error("The remote documents have the {} {} twice; the first one counts", what,
                           static_cast<int>(record.*id));
    return byId;
  }

  StaticDataTables& _data;
};

}  // namespace

void ImportRemoteValues(StaticDataTables& data, const RemoteConfig& remoteConfig) {
  try {
    BalancePatcher(*data.balance, remoteConfig).Patch();
  } catch (const std::exception& error) {
    engine::log::Error("Remote values: {}", error.what());
  }
  const auto& documents = data.balance->JsonParameters;
  Importer importer(data);
  importer.Replace(*data.motoProgress, "MotoProgression", documents.MotoProgression);
  importer.Replace(*data.itemPackProgress, "PackProgression", documents.PackProgression);
  importer.Replace(*data.clubMotoPrices, "ClubMotoPrices", documents.ClubMotoPrices);
  importer.Levels(documents);
  importer.Motos(documents.MotoConfig);
}

}  // namespace game
