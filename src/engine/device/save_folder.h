// Where this program keeps what belongs to the player. Everything there is written and read here.
//
//   SaveFolder saves(folder);
//   saves.Write("Purse.json", R"({"Gems":5})");
//   for (const std::string& text : saves.Read("Purse.json").texts) …
//
// What may happen to it:
// - The program ends in the middle of a write: the file is the old one or the new one.
// - The disk damages a file. Its first member is a checksum, so this is noticed, and what was there
//   before lies beside it as "Purse.json.former".
// - A second program opens the folder: it reads, but writes nothing.
// - Nothing can be written: the newest texts wait in memory and are read from there.
// - Somebody deletes the folder while the game runs: the next write makes it anew.
//
// Whoever changes a file by hand takes its checksum out: a file without one is read as it is.
#pragma once
#include <atomic>
#include <filesystem>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class SaveFolder {
 public:
  enum class Use {
    Keep,
    OnlyRead,  // what is written is kept in memory, and nobody has to hear of it
  };
  /// Without a folder everything is kept in memory only: for tests.
  explicit SaveFolder(std::filesystem::path folder = {}, Use use = Use::Keep);
  ~SaveFolder();
  SaveFolder(const SaveFolder&) = delete;

  /// JSON texts that are to be read one over the other, the best one last. One as a rule. If it was
  /// damaged, the former one lies over it: so the damaged one gives only what the former lacks.
  struct Found {
    std::vector<std::string> texts;
    bool isWhole = true;  // else write again what came out of them
  };
  Found Read(std::string_view name);
  /// What lay there before the last write; empty if there is none, or it is damaged.
  std::string ReadFormer(std::string_view name) const;

  enum class Former {
    IsKept,
    Goes,  // one step replaces the file: there is no moment in which only the former one lies there
  };
  /// `json` is an object. False: it is not on the disk, but the next Read has it all the same.
  bool Write(std::string_view name, std::string json, Former former = Former::IsKept);
  /// With what lies beside it. False: it is still there.
  bool Delete(std::string_view name);
  void DeleteAll(bool (*isWanted)(std::string_view name));

  enum class State {
    Keeps,
    IsInUse,      // another program has the folder
    CannotWrite,  // as long as something waits in memory that should be on the disk
  };
  State GetState() const;

  /// Letters that name a file in this folder, and no other place.
  static bool IsName(std::string_view name);

 private:
  void Open();
  bool IsOurs();
  void RemoveRemains() const;
  void PutAside(const std::filesystem::path& file) const;

  const std::filesystem::path _folder;  // none: in memory only
  const bool _isForgotten;              // with the end of the program, on purpose
  std::atomic<bool> _isInUse = false;
  mutable std::mutex _mutex;  // for what follows: the settings have a thread of their own
  int _lock = -1;             // ends with the program, however that ends
  std::map<std::string, std::string, std::less<>> _waiting;  // not on the disk
  bool _isReadOnly = false;                                  // nothing was written yet
};

}  // namespace engine
