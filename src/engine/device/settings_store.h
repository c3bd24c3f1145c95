// Numbers and texts by name that outlive the program: the player's progress and older records.
//
//   SettingsStore settings(folder);
//   settings.SetInt("LaunchCount", settings.GetInt("LaunchCount") + 1);
//
// Every change goes to the disk at once, whole, and without holding up the frame: a crash leaves
// the old values or the new ones, never a part. If the disk is full, the game goes on with the new
// ones, the file keeps the old ones, and the next change tries again. What was saved before that
// stays beside it: should the disk damage the file, the game goes back to there.
#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

class SettingsStore {
 public:
  static constexpr const char* FileName = "settings.store";
  static constexpr const char* FormerFileName = "settings.store.former";

  /// Keeps nothing beyond its own life; for tests and trial runs.
  SettingsStore();
  /// A file that cannot be read is set aside under another name and logged; the store is empty
  /// then.
  explicit SettingsStore(const std::filesystem::path& folder);
  /// Waits until everything is on the disk.
  ~SettingsStore();

  /// A value of another kind reads as missing.
  int GetInt(std::string_view key, int missing = 0) const;
  float GetFloat(std::string_view key, float missing = 0) const;
  std::string GetText(std::string_view key, std::string_view missing = {}) const;
  bool Has(std::string_view key) const { return _values.contains(key); }

  void SetInt(std::string_view key, int value) { Set(key, value); }
  void SetFloat(std::string_view key, float value) { Set(key, value); }
  void SetText(std::string_view key, std::string_view text) { Set(key, std::string(text)); }
  void Delete(std::string_view key);
  void DeleteAll();

  /// Waits until everything is on the disk.
  void Flush();

 private:
  using Value = std::variant<int, float, std::string>;
  using Values = std::map<std::string, Value, std::less<>>;

  class Writer;

  void Set(std::string_view key, Value value);
  void Read(const std::filesystem::path& folder);
  void Write();

  Values _values;
  std::unique_ptr<Writer> _writer;  // none: in memory only
};

}  // namespace engine
