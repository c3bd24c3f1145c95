// Saves the classic game's data: records in files of their own, and single values by name.
//
//   const auto together = _archive.SaveTogether();
//   _stats.RemoveCurrency(300, Currency::Regular);
//   _archive.Save(boosters);
//
// What was saved is safe at once, even if the program is killed right after it. Changes that are
// saved together are never saved in part, so the player never pays without getting the goods.
//
// A disk is too slow to write many files within a frame. So each save only writes one: the list of
// all changes since the last loading screen. Behind the next loading screen, or when the program
// ends, the changes go to their own files and the list is deleted. If the program was killed, the
// next start does this.
//
// A full disk does not stop the game. The next save tries again.
#pragma once
#include "engine/device/settings_store.h"
#include "save/data_provider.h"

namespace classic {

enum class PlaceKind { File, Number, Text, Measure };

struct SavedPlace {
  RECORD(SavedPlace);
  FIELD(PlaceKind, Kind) = PlaceKind::File;
  FIELD(std::string, Name);
  FIELD(std::string, Content);  // new content of the file or value
  FIELD(int, Number) = 0;
  FIELD(float, Measure) = 0;
};
/// The list of changes that are not in their own files yet.
struct UnfinishedSave {
  static constexpr auto SavedAs = "UnfinishedSave";
  RECORD(UnfinishedSave);
  FIELD(std::vector<SavedPlace>, Places);
};

class Archive {
 public:
  /// Opens the saved data. If the program was killed, first writes its last changes to their files.
  Archive(game::legacy::DataProvider& files, engine::SettingsStore& settings);
  ~Archive() { WriteFiles(); }
  Archive(const Archive&) = delete;

  /// Writes all changes to their own files. Takes long on a slow disk, so call it only behind a
  /// loading screen.
  void WriteFiles();

  /// Delays all saves while this object exists. Then writes them as one save.
  class [[nodiscard]] Together {
   public:
    explicit Together(Archive& archive) : _archive(archive) { ++archive._waiting; }
    ~Together() {
      --_archive._waiting;
      _archive.WriteList();
    }
    Together(const Together&) = delete;

   private:
    Archive& _archive;
  };
  Together SaveTogether() { return Together(*this); }

  /// Saves a record. `name` tells records of the same type apart.
  template <class Record>
  void Save(const Record& record, std::string_view name = "") {
    Save(Record::Fields(), &record, _files.FileOf<Record>(name));
  }
  /// Loads a record. Returns false if there is none, and leaves `record` unchanged.
  template <class Record>
  bool TryLoad(Record& record, std::string_view name = "") const {
    return TryLoad(Record::Fields(), &record, _files.FileOf<Record>(name));
  }

  int GetInt(const std::string& key, int missing = 0) const;
  /// Returns a value that cannot be negative, such as a number of levels or gems. Returns 0 if the
  /// file has a negative value.
  int GetCount(const std::string& key) const;
  float GetFloat(const std::string& key) const;
  std::string GetText(const std::string& key) const;
  void SetInt(const std::string& key, int value);
  void SetFloat(const std::string& key, float value);
  void SetText(const std::string& key, std::string text);

 private:
  void Save(const engine::RecordType& type, const void* record, const std::string& file);
  bool TryLoad(const engine::RecordType& type, void* record, const std::string& file) const;
  const SavedPlace* Find(PlaceKind kind, const std::string& name) const;
  void Put(SavedPlace place);
  bool WriteList();
  bool Write(const SavedPlace& place);

  game::legacy::DataProvider& _files;
  engine::SettingsStore& _settings;
  UnfinishedSave _unfinished;
  bool _isListed = true;  // true if the list on the disk has all changes
  int _waiting = 0;       // number of existing Together objects
};

}  // namespace classic
