// Saves numbers and texts by name, such as the player's progress.
//
//   SettingsStore settings(folder);
//   settings.SetInt("LaunchCount", settings.GetInt("LaunchCount") + 1);
//
// Every change is written to the disk at once, without delaying a frame. If the disk is full, the
// game continues with the new values and tries again every few seconds. SaveFolder handles damaged
// files.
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

  /// Keeps the values only in memory. For tests and trial runs.
  SettingsStore();
  explicit SettingsStore(SaveFolder& folder);
  /// Saves the values in the given folder.
  explicit SettingsStore(const std::filesystem::path& folder);
  /// Waits until everything is on the disk.
  ~SettingsStore();

  /// Returns the value. Returns `missing` if there is no value or it has another type.
  int GetInt(std::string_view key, int missing = 0) const;
  float GetFloat(std::string_view key, float missing = 0) const;
  std::string GetText(std::string_view key, std::string_view missing = {}) const;
  bool Has(std::string_view key) const { return _values.contains(key); }
  /// Returns a text as it was before the last save. Use it if the current text is damaged. Returns
  /// an empty text if there is none.
  std::string GetFormerText(std::string_view key) const;

  void SetInt(std::string_view key, int value) { Set(key, value); }
  void SetFloat(std::string_view key, float value) { Set(key, value); }
  void SetText(std::string_view key, std::string_view text) { Set(key, std::string(text)); }
  void Delete(std::string_view key);
  void DeleteAll();

  /// Waits until everything is on the disk. Returns false if saving fails.
  bool Flush();

 private:
  using Value = std::variant<int, float, std::string>;
  using Values = std::map<std::string, Value, std::less<>>;

  class Writer;

  explicit SettingsStore(std::unique_ptr<SaveFolder> folder);
  void Set(std::string_view key, Value value);
  void Write();

  std::unique_ptr<SaveFolder> _own;
  Values _values;
  std::string _former;              // the previous version of the file, read at the start
  std::unique_ptr<Writer> _writer;  // empty if the values are only kept in memory
};

}  // namespace engine
