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
// - A second program opens the folder: it reads, but writes nothing. After the first one has ended,
//   the second takes over. It does not if the first has saved something that the second never read.
// - Nothing can be written: the newest texts wait in memory and are read from there. When there is
//   room again, TryAgain writes them.
// - A file cannot be read, for example without the rights: it may be whole, so it stays as it is,
//   and this run saves nothing.
// - Somebody deletes the folder while the game runs: the next write creates it again, with every
//   text that this run has read or written.
//
// Whoever changes a file by hand takes its checksum out: a file without one is read as it is.
#pragma once
#include <array>
#include <atomic>
#include <cstdint>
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
  /// Writes the texts that wait in memory. Takes the folder over if the other program has ended.
  /// Costs nothing while all is saved, so call it every few seconds.
  void TryAgain();
  /// Returns the text that this run has last read or written under this name, or nothing.
  std::string Newest(std::string_view name) const;
  /// With what lies beside it. False: it is still there.
  bool Delete(std::string_view name);
  void DeleteAll(bool (*isWanted)(std::string_view name));

  enum class State {
    Keeps,
    IsInUse,      // another program has the folder
    IsOutdated,   // another program has saved there since: only a new start can read that
    CannotWrite,  // as long as something waits in memory that should be on the disk
  };
  State GetState() const;

  /// Letters that name a file in this folder, and no other place.
  static bool IsName(std::string_view name);
  /// Returns whether this file, in any folder, was written by a SaveFolder.
  static bool IsSave(const std::filesystem::path& file);

 private:
  struct Text {
    std::string json;
    Former former = Former::IsKept;
    bool isWaiting = false;  // not on the disk
  };
  /// Each file in the folder by name: its inode, and when it was written (s, ns).
  using Listing = std::map<std::string, std::array<uint64_t, 3>>;

  bool Lock();
  void Unlock();
  bool IsLocked() const;
  bool CanWrite() const;
  bool IsOurs();
  Listing List() const;
  State GetHold() const;
  void SetHold(State hold);
  std::vector<std::string> Names(bool areWaiting) const;
  std::string WriteOut(std::string_view name);
  void WriteAllThatWaits();
  void LetTheMissingWait();
  void RemoveRemains() const;
  void PutAside(const std::filesystem::path& file) const;

  const std::filesystem::path _folder;  // none: in memory only
  const bool _isForgotten;              // with the end of the program, on purpose

  // Held during each write, so that no older text replaces a newer one: the settings are written by
  // a thread of their own.
  std::mutex _writing;
  int _lock = -1;  // ends with the program, however that ends
  Listing _seen;   // the files of another program's folder, before this one read any of them

  mutable std::mutex _mutex;                        // for all below; never held during a write
  State _hold = State::Keeps;                       // all but CannotWrite
  std::map<std::string, Text, std::less<>> _texts;  // all that was read or written
  bool _isReadOnly = false;                         // nothing was written yet
  std::atomic<bool> _isUnread = false;              // a file could not be read
};

}  // namespace engine
