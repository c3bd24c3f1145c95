// Where the older layer keeps its records: a JSON file each, in the game's data folder.
//
//   struct ZoneData {
//     static constexpr auto SavedAs = "ZoneData";   // for good: files on players' devices
//     RECORD(ZoneData);
#pragma once
#include <string>
#include <string_view>

#include "engine/content/salvage.h"
#include "engine/device/save_folder.h"

namespace game::legacy {

class DataProvider {
 public:
  explicit DataProvider(engine::SaveFolder& saves) : _saves(saves) {}

  /// `name` tells several records of a type apart; it may be empty. False: it is not on the disk.
  template <class Record>
  bool Save(const Record& record, std::string_view name = "") const {
    return SaveText(FileOf<Record>(name), TextOf(record, name));
  }
  /// Returns what Save writes: the record, and the fields that only a newer version knows.
  template <class Record>
  std::string TextOf(const Record& record, std::string_view name = "") const {
    return engine::KeepUnknown(engine::ToJson(record), _saves.Newest(FileOf<Record>(name)));
  }
  /// A value that makes no sense stays as it is in the record. False: there was nothing.
  template <class Record>
  bool TryLoad(Record& record, std::string_view name = "") const {
    return TryLoad(Record::Fields(), &record, FileOf<Record>(name));
  }
  /// For what has to be the newest, or nothing: no former one stays beside it.
  template <class Record>
  bool SaveWhole(const Record& record) const {
    return SaveText(FileOf<Record>(""), engine::ToJson(record), engine::SaveFolder::Former::Goes);
  }
  /// Only if every value in it is as it was written.
  template <class Record>
  bool TryLoadWhole(Record& record) const {
    return TryLoad(Record::Fields(), &record, FileOf<Record>(""), true);
  }
  /// The same for a record that is text already; `file` as FileOf names it.
  bool SaveText(std::string_view file, std::string text,
                engine::SaveFolder::Former former = engine::SaveFolder::Former::IsKept) const;
  bool Delete(std::string_view file) const { return _saves.Delete(file); }
  /// Every record, and nothing else that may lie in the folder.
  void DeleteAll() const { _saves.DeleteAll(&IsRecord); }

  /// "ZoneData_Desert.json"
  template <class Record>
  static std::string FileOf(std::string_view name) {
    return FileOf(std::string_view(Record::SavedAs), name);
  }
  /// Whether a file has a name such as FileOf gives.
  static bool IsRecord(std::string_view file);

  /// After a wipe nothing is written back before the restart.
  void StopSaving() { _isStopped = true; }
  bool IsStopped() const { return _isStopped; }

 private:
  static std::string FileOf(std::string_view type, std::string_view name);

  bool TryLoad(const engine::RecordType& type, void* record, const std::string& file,
               bool mustBeWhole = false) const;

  engine::SaveFolder& _saves;
  bool _isStopped = false;
};

}  // namespace game::legacy
