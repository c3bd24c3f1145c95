// The folder for the player's data. All files in it are read and written here.
//
//   SaveFolder saves(folder);
//   saves.Write("Purse.json", R"({"Gems":5})");
//   for (const std::string& text : saves.Read("Purse.json").texts) …
//
// It protects the data when something goes wrong:
// - The program ends during a write. The file has the old content or the new, never a part.
// - The disk damages a file. Its checksum is then wrong, and the game uses the content from before
//   the last write. This content is in a second file, such as "Purse.json.former".
// - A second program opens the folder. The second program waits until the first one has ended, or
//   it saves nothing.
// - Another save comes to the folder while the game runs: the player puts back a backup, or a sync
//   program brings progress from another computer. The new save is never overwritten. This program
//   saves nothing more, and the next start reads the new save.
// - The disk is full. New texts wait in memory and are read from there. TryAgain writes them later.
// - A file cannot be read, for example without permission. It stays as it is, because it may be
//   undamaged. Nothing is saved until the next start.
// - The folder is deleted while the game runs. The next write creates it again, with all texts that
//   were read or written.
// - The player has moved a file elsewhere and left a link. The link stays, and the file it leads to
//   is written.
//
// To change a file by hand, remove its checksum. A file without a checksum is read as it is.
#pragma once
#include <array>
#include <atomic>
#include <cstdint>
#include <filesystem>
#include <functional>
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
    OnlyRead,  // never writes to the disk; new texts are only kept in memory
  };
  /// Waits until `isFree` returns true. Returns false to go on without saving anything.
  using Wait = std::function<bool(const std::function<bool()>& isFree)>;
  /// Opens a folder. Without a folder, all texts are only kept in memory, which is useful for
  /// tests. Calls `wait` if another program uses the folder.
  explicit SaveFolder(std::filesystem::path folder = {}, Use use = Use::Keep,
                      const Wait& wait = {});
  ~SaveFolder();
  SaveFolder(const SaveFolder&) = delete;

  /// The saved texts. Usually there is only one. If it is damaged, an older undamaged text follows
  /// it. Read the texts in this order, so that later values replace earlier ones.
  struct Found {
    std::vector<std::string> texts;
    bool isWhole = true;  // false if a text was damaged; saving again repairs the file
  };
  Found Read(std::string_view name);
  /// Returns the text that the last write replaced. Returns an empty text if there is none or it is
  /// damaged.
  std::string ReadFormer(std::string_view name) const;

  enum class Former {
    IsKept,
    // Replaces the file in a single step, without keeping the old text. Used for a list of changes
    // that the next start must complete. If another save comes to the folder, the file is deleted.
    Goes,
  };
  /// Saves a JSON object. Returns false if the text could not be written to the disk. The text then
  /// waits in memory, where Read finds it.
  bool Write(std::string_view name, std::string json, Former former = Former::IsKept);
  /// Writes the texts that wait in memory, and finds out whether another save has come to the
  /// folder. Call this function every few seconds. It costs almost nothing if no text waits.
  void TryAgain();
  /// Returns the last text that was read or written under this name since the program started.
  std::string Newest(std::string_view name) const { return Known(name).json; }
  /// Deletes a file and its former version. Returns false if that fails.
  bool Delete(std::string_view name);
  void DeleteAll(bool (*isWanted)(std::string_view name));

  enum class State {
    Keeps,
    IsInUse,      // another program uses the folder, so this one saves nothing
    IsOutdated,   // another save has come to the folder; restart this program to read it
    CannotWrite,  // some texts are only in memory
  };
  State GetState() const;

  /// True if the name is a plain file name, without a path.
  static bool IsName(std::string_view name);
  /// True if a SaveFolder has written this file. The file can be in any folder.
  static bool IsSave(const std::filesystem::path& file);

 private:
  /// A file at a certain time: its inode, and when it was last written (s, ns). All 0 if there is
  /// no file.
  using Version = std::array<uint64_t, 3>;
  struct Text {
    std::string json;    // empty if there was no file, or only a damaged one
    std::string onDisk;  // what this program has last read from the file or written to it
    Former former = Former::IsKept;
    bool isWaiting = false;  // true if the text is not on the disk yet
  };

  bool Lock();
  void Unlock();
  bool IsLocked() const;
  void FindOutIfReadOnly();
  bool IsOurs();
  bool HasForeignFile();
  bool IsUntouched(std::string_view name);
  void NoteVersion(std::string_view name, const Version& version);
  State GetHold() const;
  std::filesystem::path FileOf(std::string_view name) const;
  Text Known(std::string_view name) const;
  std::vector<std::string> Names() const;
  std::string WriteOut(std::string_view name);
  void WriteWaitingTexts();
  void PutAside(const std::filesystem::path& file) const;

  const std::filesystem::path _folder;  // empty if texts are only kept in memory
  const bool _neverWrites;

  // Locked during each write. Two threads write files, and an old text must not replace a newer
  // one.
  std::mutex _writing;
  int _lock = -1;  // lock of the folder; the system releases it when the program ends

  mutable std::mutex _mutex;  // protects all members below; never locked while writing a file
  // Says whether this program may write to the folder. Never `CannotWrite`, which only GetState
  // finds out.
  State _hold = State::Keeps;
  std::map<std::string, Text, std::less<>> _texts;  // all texts that were read or written
  // All files as this program found or wrote them. The key is the inode of the folder and the name,
  // because the folder may be replaced and come back.
  std::map<std::pair<uint64_t, std::string>, Version> _versions;
  bool _isReadOnly = false;             // true if files cannot be created in the folder
  std::atomic<bool> _isUnread = false;  // true if a file could not be read
  // How many more times reading a file may be repeated, 40 ms after it failed. These 2 s are for
  // all files together, so that a broken disk does not delay the start for longer.
  mutable std::atomic<int> _retries = 50;
};

}  // namespace engine
