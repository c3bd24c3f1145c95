// Where the older layer keeps its records: a JSON file each, named after the record's type, in the
// game's data folder. A file is written whole under another name and then renamed, so a crash
// leaves the old one. What cannot be read counts as absent; a copy stays beside it.
#pragma once
#include <filesystem>
#include <string>
#include <string_view>

#include "engine/content/record.h"
#include "engine/type_name.h"

namespace core::legacy {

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
    std::string text;
    if (!Read(path, text)) return false;
    try {
      record = engine::FromJson<Record>(text, path.filename().string());
      return true;
    } catch (const engine::ContentError& error) {
      KeepUnreadable(path, error.what());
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
  static bool Read(const std::filesystem::path& path, std::string& text);
  static void KeepUnreadable(const std::filesystem::path& path, std::string_view why);

  std::filesystem::path _folder;
  bool _isStopped = false;
};

}  // namespace core::legacy
