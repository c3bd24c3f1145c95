// Numbers and texts by name that outlive the program: the player's progress and older records.
//
//   SettingsStore settings(folder);
//   settings.SetInt("LaunchCount", settings.GetInt("LaunchCount") + 1);
//
// Every change goes to the disk at once, whole, and without holding up the frame. If the disk is
// full, the game goes on with the new values and tries again every few seconds. What else may
// happen to a file, SaveFolder takes care of.
#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

class SaveFolder;

class SettingsStore {
 public:
  static constexpr const char* FileName = "settings.store";

  /// Keeps nothing beyond its own life; for tests and trial runs.
  SettingsStore();
  explicit SettingsStore(SaveFolder& folder);
  /// Has the folder for itself.
  explicit SettingsStore(const std::filesystem::path& folder);
  /// Waits until everything is on the disk.
  ~SettingsStore();

  /// A value of another kind reads as missing.
  int GetInt(std::string_view key, int missing = 0) const;
  float GetFloat(std::string_view key, float missing = 0) const;
  std::string GetText(std::string_view key, std::string_view missing = {}) const;
  bool Has(std::string_view key) const { return _values.contains(key); }
  /// As it was one save before the one that this start has read: for a text that turns out to make
  /// no sense. Empty if nobody knows.
  std::string GetFormerText(std::string_view key) const;

  void SetInt(std::string_view key, int value) { Set(key, value); }
  void SetFloat(std::string_view key, float value) { Set(key, value); }
  void SetText(std::string_view key, std::string_view text) { Set(key, std::string(text)); }
  void Delete(std::string_view key);
  void DeleteAll();

  /// Waits until everything is on the disk. False if it cannot get there.
  bool Flush();

 private:
  using Value = std::variant<int, float, std::string>;
  using Values = std::map<std::string, Value, std::less<>>;

  class Writer;

  void Set(std::string_view key, Value value);
  void Write();

  std::unique_ptr<SaveFolder> _own;
  SaveFolder* _folder = nullptr;
  Values _values;
  std::string _former;              // the whole file; the first write of this run takes its place
  std::unique_ptr<Writer> _writer;  // none: in memory only
};

}  // namespace engine
