// Where the classic game keeps what the player has: records in files of their own, and values by
// name.
//
//   const auto together = _archive.SaveTogether();
//   _stats.RemoveCurrency(300, Currency::Regular);
//   _archive.Save(boosters);
//
// What one event changes lies in several places. So it goes first into one file, then into its
// places, and a start that finds that file finishes the work: whenever the program ends, the price
// is paid and the goods are there, or neither.
//
// A full disk does not stop the game: it goes on, and the next save tries again with all that
// waits.
#pragma once
#include "engine/device/settings_store.h"
#include "save/data_provider.h"

namespace classic {

enum class PlaceKind { File, Number, Text, Measure };

struct SavedPlace {
  RECORD(SavedPlace);
  FIELD(PlaceKind, Kind) = PlaceKind::File;
  FIELD(std::string, Name);
  FIELD(std::string, Content);  // of a file or a text
  FIELD(int, Number) = 0;
  FIELD(float, Measure) = 0;
};
/// What is on its way into its places.
struct UnfinishedSave {
  static constexpr auto SavedAs = "UnfinishedSave";
  RECORD(UnfinishedSave);
  FIELD(std::vector<SavedPlace>, Places);
};

class Archive {
 public:
  /// Finishes what an earlier run of the program has begun.
  Archive(game::legacy::DataProvider& files, engine::SettingsStore& settings);
  /// Tries once more: there may be room on the disk by now.
  ~Archive() { WriteOut(); }
  Archive(const Archive&) = delete;

  /// Until it is gone, whatever is saved waits, and then is saved as one.
  class [[nodiscard]] Together {
   public:
    explicit Together(Archive& archive) : _archive(archive) { ++archive._waiting; }
    ~Together() {
      --_archive._waiting;
      _archive.WriteOut();
    }
    Together(const Together&) = delete;

   private:
    Archive& _archive;
  };
  Together SaveTogether() { return Together(*this); }

  /// `name` tells several records of a type apart.
  template <class Record>
  void Save(const Record& record, std::string_view name = "") {
    Put({PlaceKind::File, _files.FileOf<Record>(name), _files.TextOf(record, name)});
  }
  /// False leaves the record as it was.
  template <class Record>
  bool TryLoad(Record& record, std::string_view name = "") const {
    const std::string file = game::legacy::DataProvider::FileOf<Record>(name);
    const SavedPlace* waiting = Find(PlaceKind::File, file);
    if (!waiting) return _files.TryLoad(record, name);
    engine::ReadJson(record, std::string_view(waiting->Content), file);
    return true;
  }

  int GetInt(const std::string& key, int missing = 0) const;
  /// What is only ever counted up: levels, stages, money. Never below 0, whatever the file says.
  int GetCount(const std::string& key) const;
  float GetFloat(const std::string& key) const;
  std::string GetText(const std::string& key) const;
  void SetInt(const std::string& key, int value);
  void SetFloat(const std::string& key, float value);
  void SetText(const std::string& key, std::string text);

 private:
  const SavedPlace* Find(PlaceKind kind, const std::string& name) const;
  void Put(SavedPlace place);
  void WriteOut();
  bool Write(const SavedPlace& place);

  game::legacy::DataProvider& _files;
  engine::SettingsStore& _settings;
  UnfinishedSave _unfinished;  // not in its places yet
  int _waiting = 0;
};

}  // namespace classic
