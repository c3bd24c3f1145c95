// The folder for the player's data. All files in it are read and written here.
//
//   SaveFolder saves(folder);
//   saves.Write("Purse.json", R"({"Gems":5})");
//   for (const std::string& text : saves.Read("Purse.json").texts) …
//
// It protects the data when something goes wrong:
// - The program ends during a write. The file has the old content or the new, never a part.
// - The disk damages a file. Its checksum is wrong then, and the content before the last write is
//   used. It is in a second file, such as "Purse.json.former".
// - A second program opens the folder. It can read but not write. After the first one has ended,
//   the second may write, unless the first has saved something that the second has not read.
// - The disk is full. New texts wait in memory and are read from there. TryAgain writes them later.
// - A file cannot be read, for example without permission. It stays as it is, because it may be
//   undamaged. Nothing is saved until the next start.
// - The folder is deleted while the game runs. The next write creates it again, with all texts that
//   were read or written.
//
// To change a file by hand, remove its checksum. A file without one is read as it is.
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
    OnlyRead,  // keeps new texts in memory only, without a warning
  };
  /// Without a folder, everything is kept in memory only. For tests.
  explicit SaveFolder(std::filesystem::path folder = {}, Use use = Use::Keep);
  ~SaveFolder();
  SaveFolder(const SaveFolder&) = delete;

  /// Texts to read one after the other. Values in later ones replace those in earlier ones. Usually
  /// there is just one. If it is damaged, the text before the last write follows it. So the damaged
  /// one adds only values that the other does not have.
  struct Found {
    std::vector<std::string> texts;
    bool isWhole = true;  // if false, save the result again
  };
  Found Read(std::string_view name);
  /// Returns the text before the last write. Empty if there is none or it is damaged.
  std::string ReadFormer(std::string_view name) const;

  enum class Former {
    IsKept,
    Goes,  // replaces the file in a single step, without keeping the old one
  };
  /// Saves a JSON object. False if it is not on the disk. Read returns it all the same.
  bool Write(std::string_view name, std::string json, Former former = Former::IsKept);
  /// Writes the texts that wait in memory. If another program had the folder and has ended, this
  /// one takes over. Call it every few seconds. It costs nothing if there is nothing to write.
  void TryAgain();
  /// Returns the last text that was read or written under this name since the program started.
  std::string Newest(std::string_view name) const;
  /// Deletes a file and its former version. False if that fails.
  bool Delete(std::string_view name);
  void DeleteAll(bool (*isWanted)(std::string_view name));

  enum class State {
    Keeps,
    IsInUse,      // another program has the folder
    IsOutdated,   // another program has saved since; restart to read that
    CannotWrite,  // some texts are only in memory
  };
  State GetState() const;

  /// True if the name is a plain file name, without a path.
  static bool IsName(std::string_view name);
  /// True if a SaveFolder has written this file. It can be in any folder.
  static bool IsSave(const std::filesystem::path& file);

 private:
  struct Text {
    std::string json;
    Former former = Former::IsKept;
    bool isWaiting = false;  // not on the disk yet
  };
  /// The files in the folder: name, inode, and time of the last write (s, ns).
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
  void WriteWaitingTexts();
  void MarkMissingTexts();
  void RemoveRemains() const;
  void PutAside(const std::filesystem::path& file) const;

  const std::filesystem::path _folder;  // empty: in memory only
  const bool _isForgotten;              // texts are lost at the end of the program, on purpose

  // Locked during each write, so that an old text cannot replace a newer one. The settings are
  // written by another thread.
  std::mutex _writing;
  int _lock = -1;  // the system releases it when the program ends
  Listing _seen;   // files of the other program, before this one has read any

  mutable std::mutex _mutex;                        // for all below; never locked during a write
  State _hold = State::Keeps;                       // never CannotWrite
  std::map<std::string, Text, std::less<>> _texts;  // all that was read or written
  bool _isReadOnly = false;                         // files cannot be created in the folder
  std::atomic<bool> _isUnread = false;              // a file could not be read
};

}  // namespace engine
