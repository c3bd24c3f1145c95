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
  /// Without a folder nothing is kept.
  explicit DataProvider(std::filesystem::path folder) : _folder(std::move(folder)) {}

  /// `name` tells several records of a type apart; it may be empty.
  template <class Record>
  void Save(const Record& record, std::string_view name = "") const {
    SaveText(FileOf<Record>(name), engine::ToJson(record));
  }
  /// False leaves the record as it was.
  template <class Record>
  bool TryLoad(Record& record, std::string_view name = "") const {
    if (_folder.empty()) return false;
    const auto path = _folder / FileOf<Record>(name);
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
  /// The same for a record that is text already; `file` as FileOf names it.
  void SaveText(std::string_view file, std::string_view text) const;
  void Delete(std::string_view file) const;
  /// Every ".json" in the folder and below.
  void DeleteAll() const;

  /// "ZoneData_Desert.json"
  template <class Record>
  static std::string FileOf(std::string_view name) {
    return FileOf(engine::ShortTypeName<Record>(), name);
  }

  /// After a wipe nothing is written back before the restart.
  void StopSaving() { _isStopped = true; }
  bool IsStopped() const { return _isStopped; }

 private:
  static std::string FileOf(std::string_view type, std::string_view name);

  std::filesystem::path _folder;
  bool _isStopped = false;
};

}  // namespace game::legacy
