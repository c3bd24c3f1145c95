// Saves records of the classic game, each as a JSON file in the game's data folder.
//
//   struct ZoneData {
//     static constexpr auto SavedAs = "ZoneData";   // never change it: players have such files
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

  /// Saves a record. `name` is only needed if there are several records of the same type. Returns
  /// false if writing failed.
  template <class Record>
  bool Save(const Record& record, std::string_view name = "") const {
    return SaveText(FileOf<Record>(name), TextOf(record, name));
  }
  /// Returns the text that Save writes for this record. If a newer version of the game has added
  /// fields to the file, the text keeps them.
  template <class Record>
  std::string TextOf(const Record& record, std::string_view name = "") const {
    return TextOf(Record::Fields(), &record, FileOf<Record>(name));
  }
  /// Returns the text that Save writes for a record of any type. `file` must be a name from FileOf.
  std::string TextOf(const engine::RecordType& type, const void* record,
                     const std::string& file) const;
  /// Loads a record. Invalid values are skipped. Returns false if nothing could be read.
  template <class Record>
  bool TryLoad(Record& record, std::string_view name = "") const {
    return TryLoad(Record::Fields(), &record, FileOf<Record>(name));
  }
  /// Loads a record of any type. If `mustBeWhole` is true, only reads a complete and valid file.
  bool TryLoad(const engine::RecordType& type, void* record, const std::string& file,
               bool mustBeWhole = false) const;
  /// Saves a record and deletes the previous version of its file. Used for data that must never
  /// return to an older state.
  template <class Record>
  bool SaveWithoutBackup(const Record& record) const {
    return SaveText(FileOf<Record>(""), engine::ToJson(record), engine::SaveFolder::Former::Goes);
  }
  /// Loads a record only if the file is complete and valid.
  template <class Record>
  bool TryLoadWhole(Record& record) const {
    return TryLoad(Record::Fields(), &record, FileOf<Record>(""), true);
  }
  /// Saves a text. `file` must be a name from FileOf.
  bool SaveText(std::string_view file, std::string text,
                engine::SaveFolder::Former former = engine::SaveFolder::Former::IsKept) const;
  bool Delete(std::string_view file) const { return _saves.Delete(file); }
  /// Deletes all records. Other files in the folder stay.
  void DeleteAll() const { _saves.DeleteAll(&IsRecord); }

  /// Returns a file name such as "ZoneData_Desert.json".
  template <class Record>
  static std::string FileOf(std::string_view name) {
    return FileOf(std::string_view(Record::SavedAs), name);
  }
  /// True if `file` is a name that FileOf could return.
  static bool IsRecord(std::string_view file);

  /// Stops all saving until the game is restarted. Called after all progress was deleted.
  void StopSaving() { _isStopped = true; }
  bool IsStopped() const { return _isStopped; }

 private:
  static std::string FileOf(std::string_view type, std::string_view name);

  engine::SaveFolder& _saves;
  bool _isStopped = false;
};

}  // namespace game::legacy
