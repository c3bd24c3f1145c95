// Where the older layer keeps its records: a JSON file each, named after the record's type, in the
// game's data folder. A crash leaves the old file or the new one. What cannot be read counts as
// absent and is kept under another name.
#pragma once
#include <filesystem>
#include <string>
#include <string_view>

#include "engine/content/record.h"
#include "engine/device/files.h"
#include "engine/log.h"
#include "engine/type_name.h"

namespace game::legacy {

class DataProvider {
 public:
  explicit DataProvider(std::filesystem::path folder) : _folder(std::move(folder)) {}

  /// `name` tells several records of a type apart; it may be empty.
  template <class Record>
  void Save(const Record& record, std::string_view name = "") const {
    Write(PathOf<Record>(name), engine::ToJson(record));
  }
  /// False leaves the record as it was.
  template <class Record>
  bool TryLoad(Record& record, std::string_view name = "") const {
    const auto path = PathOf<Record>(name);
    const auto text = engine::ReadWholeFile(path);
    if (!text) return false;
    try {
      record = engine::FromJson<Record>(*text, path.filename().string());
      return true;
    } catch (const engine::ContentError& error) {
      const auto aside = engine::SetAside(path);
      engine::log::Warning("{}; it is kept as {}", error.what(), aside.filename().string());
      return false;
    }
  }
  /// Every ".json" in the folder and below.
  void DeleteAll() const;

  /// "ZoneData_Desert.json"
  template <class Record>
  std::filesystem::path PathOf(std::string_view name) const {
    return PathOf(engine::ShortTypeName<Record>(), name);
  }

  /// After a wipe nothing is written back before the restart.
  void StopSaving() { _isStopped = true; }

 private:
  std::filesystem::path PathOf(std::string_view type, std::string_view name) const;
  void Write(const std::filesystem::path& path, std::string_view text) const;

  std::filesystem::path _folder;
  bool _isStopped = false;
};

}  // namespace game::legacy
