// Loads the files that ship with the game. Paths are given without extension:
// "StaticData/Balance/Balance" is assets/StaticData/Balance/Balance.json.
//
//   Resources resources(Resources::FindFolder());
//   BalanceStaticData* balance = resources.Load<BalanceStaticData>("StaticData/Balance/Balance");
//   for (MotoStaticData* moto : resources.LoadAll<MotoStaticData>("StaticData/Items/Car")) …
//
// Each record is loaded once and shared, so a change to it is seen everywhere. A missing file gives
// null. A file with errors throws a ContentError that names it.
//
// In folders with several kinds of assets, each file names its own kind: {"Asset": "ItemsPack", …}.
#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/record.h"
#include "engine/type_name.h"

namespace engine {

class Resources {
 public:
  explicit Resources(std::filesystem::path folder) : _folder(std::move(folder)) {}

  /// Returns the folder "assets" beside the program or in its parent folder. Returns an empty path
  /// if there is none.
  static std::filesystem::path OwnFolder();
  /// Returns the assets folder. If a folder is given, all later calls return it, too. Otherwise
  /// returns OwnFolder(). Throws if there is none.
  static std::filesystem::path FindFolder(const std::filesystem::path& asked = {});
  const std::filesystem::path& Folder() const { return _folder; }

  template <class Record>
  Record* Load(std::string_view path) {
    return static_cast<Record*>(Load(KindOf<Record>, path));
  }
  /// Does the same as Load, but throws a ContentError if the file is missing.
  template <class Record>
  Record& Get(std::string_view path) {
    return *static_cast<Record*>(Get(KindOf<Record>, path));
  }
  /// Loads all assets of this kind in the folder and its subfolders, sorted by path. Returns none
  /// if the folder is missing.
  template <class Record>
  std::vector<Record*> LoadAll(std::string_view folder) {
    std::vector<Record*> all;
    for (const std::string& path : PathsIn(folder))
      if (Record* record = Load<Record>(path)) all.push_back(record);
    return all;
  }
  /// Set this function to check every record that is read from now on. If the function throws, the
  /// file counts as broken.
  std::function<void(std::string_view path, const RecordType&, const void* record)> check;

  /// Returns the name under which saves store a record. This is the last part of its path, for
  /// example "Moto_Cross". Returns an empty text if the record was not loaded here.
  std::string_view NameOf(const void* record) const;

  /// Returns the content of "<path>.txt", or null if the file is missing.
  const std::string* LoadText(std::string_view path);
  /// Returns all lines of the text, including empty ones.
  std::vector<std::string> LoadLines(std::string_view path);

  /// Returns the full path of a model, sound or image. `path` must include the extension. Throws if
  /// the file is missing.
  std::filesystem::path File(std::string_view path) const;

 private:
  /// Describes one class of records.
  struct Kind {
    std::string_view name;
    const RecordType& (*fields)();
    void* (*make)();
    void (*free)(void* record);
  };
  struct Asset {
    std::unique_ptr<void, void (*)(void*)> record;  // null if the file has another kind of asset
    std::string name;
  };

  template <class Record>
  static void* Make() {
    return new Record();
  }
  template <class Record>
  static void Free(void* record) {
    delete static_cast<Record*>(record);
  }
  template <class Record>
  static constexpr Kind KindOf{ShortTypeName<Record>(), Record::template Fields<Record>,
                               Make<Record>, Free<Record>};
  void* Load(const Kind& kind, std::string_view path);
  void* Get(const Kind& kind, std::string_view path);
  std::vector<std::string> PathsIn(std::string_view folder) const;

  std::filesystem::path _folder;
  // Loaded assets, by path and kind.
  std::map<std::pair<std::string, std::string_view>, Asset> _assets;
  std::map<std::string, std::string, std::less<>> _texts;
};

}  // namespace engine
