// What ships with the game, by path and without its ending: "StaticData/Balance/Balance" is
// assets/StaticData/Balance/Balance.json.
//
//   Resources resources(Resources::FindFolder());
//   BalanceStaticData* balance = resources.Load<BalanceStaticData>("StaticData/Balance/Balance");
//   for (MotoStaticData* moto : resources.LoadAll<MotoStaticData>("StaticData/Items/Car")) …
//
// Everybody gets the same record, never a copy: what the start writes into it, all see. What is not
// there is null; what is there and cannot be used throws a ContentError that names the file.
//
// Where a folder mixes kinds, each file says its own: {"Asset": "ItemsPack", …}.
#pragma once
#include <filesystem>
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

  /// The folder asked for, now or ever before; else the one beside the program, or beside its build
  /// folder. Throws and says where it looked.
  static std::filesystem::path FindFolder(const std::filesystem::path& asked = {});
  const std::filesystem::path& Folder() const { return _folder; }

  template <class Record>
  Record* Load(std::string_view path) {
    return static_cast<Record*>(Load(KindOf<Record>(), path));
  }
  /// All of this kind in the folder and below, in the order of their paths. A missing folder has
  /// none.
  template <class Record>
  std::vector<Record*> LoadAll(std::string_view folder) {
    std::vector<Record*> all;
    for (const std::string& path : PathsIn(folder))
      if (Record* record = Load<Record>(path)) all.push_back(record);
    return all;
  }
  /// How saved progress remembers an asset: the last part of its path, "Moto_Cross". Empty if this is
  /// none of ours.
  std::string_view NameOf(const void* record) const;

  /// The text of "<path>.txt".
  const std::string* LoadText(std::string_view path);
  /// Every line, empty ones too.
  std::vector<std::string> LoadLines(std::string_view path);

  /// Where a model, a sound or a picture lies; with its ending. Throws if it is not there.
  std::filesystem::path File(std::string_view path) const;

 private:
  struct Kind {
    std::string_view name;
    std::shared_ptr<void> (*read)(const nlohmann::ordered_json& json, std::string_view file);
  };
  struct Asset {
    std::shared_ptr<void> record;  // none: of another kind
    std::string name;
  };

  template <class Record>
  static const Kind& KindOf() {
    static constexpr Kind kind{
        ShortTypeName<Record>(),
        [](const nlohmann::ordered_json& json, std::string_view file) -> std::shared_ptr<void> {
          return std::make_shared<Record>(FromJson<Record>(json, file, UnknownKeys::Refuse));
        }};
    return kind;
  }
  void* Load(const Kind& kind, std::string_view path);
  std::vector<std::string> PathsIn(std::string_view folder) const;

  std::filesystem::path _folder;
  std::map<std::pair<std::string, std::string_view>, Asset> _assets;  // by path and kind
  std::map<std::string, std::string, std::less<>> _texts;
};

}  // namespace engine
