/*
 * Keeps settings as named numbers and texts in memory and saves them as one JSON object through a
 * SaveFolder. The getters only look into this map and never touch the disk. Each change copies the
 * whole map to the writer thread, so the caller does not wait for the disk. Flush waits for the
 * result, and the destructor calls it so that the last change is not lost. A store without a
 * folder has no writer and lives in memory only.
 */
#include "engine/device/settings_store.h"

#include <chrono>
#include <cmath>
#include <condition_variable>
#include <limits>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/content/json.h"
#include "engine/device/save_folder.h"
#include "engine/log.h"

namespace engine {
namespace {

using Values = std::map<std::string, std::variant<int, float, std::string>, std::less<>>;

/// Adds all values that this version can use, and skips the others.
void TakeValues(const Json& all, Values& values) {
  if (!all.IsObject()) return;
  for (const auto& [key, value] : all.AsObject()) {
    // SaveFolder leaves its checksum in the texts it returns. Taken as a setting, it would be
    // saved again among the values.
    if (key == "checksum") continue;
    const double number = value.IsNumber() ? value.AsNumber() : 0;
    // A whole number outside the range of int is left out, not rounded to a float.
    if (value.IsText())
      values[key] = value.AsText();
    else if (value.IsWhole() && number >= INT_MIN && number <= INT_MAX)
      values[key] = static_cast<int>(value.AsWhole());
    else if (value.IsNumber() && !value.IsWhole() &&
             std::abs(number) <= std::numeric_limits<float>::max())
      values[key] = value.AsFloat();
    else
      log::Warning("{}: '{}' is no number or text that this version can use and is left out",
                   SettingsStore::FileName, key);
  }
}

}  // namespace

/// Writes the settings in its own thread, because a disk is too slow for a frame. Only the newest
/// values are written. Every few seconds, this thread also saves what could not be saved before,
/// for example because the disk was full.
class SettingsStore::Writer {
  static constexpr auto RetryInterval = std::chrono::seconds(3);

 public:
  explicit Writer(SaveFolder& folder) : _folder(folder), _thread([this] { Run(); }) {}
  ~Writer() {
    {
      // Without the mutex, the thread could check `_ends`, miss the change and the notification,
      // and sleep on until its next timeout.
      std::lock_guard lock(_mutex);
      _ends = true;
    }
    _changed.notify_all();
    _thread.join();
  }

  void Write(Values values) {
    {
      std::lock_guard lock(_mutex);
      // Replaces a copy that the thread has not taken yet, so several quick changes may end in a
      // single write.
      _next = std::move(values);
      _isDone = false;
    }
    _changed.notify_all();
  }
  /// Waits for the last write. Returns false if the write failed.
  bool Wait() {
    std::unique_lock lock(_mutex);
    _changed.wait(lock, [this] { return _isDone; });
    return _isSaved;
  }

 private:
  void Run() {
    std::unique_lock lock(_mutex);
    while (true) {
      if (!_changed.wait_for(lock, RetryInterval, [this] { return _next || _ends; })) {
        // Unlocked during disk work, so that Write can hand over new values meanwhile.
        lock.unlock();
        _folder.TryAgain();
        lock.lock();
        continue;
      }
      // Tests `_next` and not `_ends`, so values that still wait at the end are saved before the
      // thread stops.
      if (!_next) return;
      const Values values = std::move(*_next);
      _next.reset();
      lock.unlock();
      const bool isSaved = Save(values);
      lock.lock();
      _isSaved = isSaved;
      // Stays false if newer values came during the save. Wait then goes on until those are
      // handled, too.
      _isDone = !_next;
      _changed.notify_all();
    }
  }
  bool Save(const Values& values) const;

  SaveFolder& _folder;
  std::mutex _mutex;  // protects all members below
  std::condition_variable _changed;
  std::optional<Values> _next;
  bool _isDone = true;
  bool _isSaved = true;
  bool _ends = false;
  std::thread _thread;  // must be the last member, because the thread uses all others
};

SettingsStore::SettingsStore() = default;

SettingsStore::SettingsStore(const std::filesystem::path& folder)
    : SettingsStore(std::make_unique<SaveFolder>(folder)) {}

// The other constructor only borrows the folder. Moving the pointer afterwards leaves the folder
// at its address, so the writer's reference stays valid.
SettingsStore::SettingsStore(std::unique_ptr<SaveFolder> folder) : SettingsStore(*folder) {
  _own = std::move(folder);
}

SettingsStore::SettingsStore(SaveFolder& folder) : _writer(std::make_unique<Writer>(folder)) {
  const auto found = folder.Read(FileName);
  // Must come before the first write, which would replace the former file with the current one.
  if (found.isWhole) _former = folder.ReadFormer(FileName);
  for (const auto& text : found.texts) TakeValues(ParseWhatFits(text).value, _values);
  if (!found.isWhole) Write();  // repairs the damaged file
}

SettingsStore::~SettingsStore() {
  Flush();
}

void SettingsStore::Write() {
  if (_writer) _writer->Write(_values);
}

bool SettingsStore::Flush() {
  // False means that the last save failed, and one more attempt decides the result.
  if (!_writer || _writer->Wait()) return true;
  Write();  // tries again, because the disk may have room now
  return _writer->Wait();
}

bool SettingsStore::Writer::Save(const Values& values) const {
  Json::Object all;
  for (const auto& [key, value] : values) {
    if (const float* number = std::get_if<float>(&value))
      all.emplace_back(key, ShortestNumber(*number));
    else if (const int* whole = std::get_if<int>(&value))
      all.emplace_back(key, *whole);
    else
      all.emplace_back(key, std::get<std::string>(value));
  }
  return _folder.Write(FileName, Json(std::move(all)).ToText(0));
}

// Types are not converted: a float or text under this key counts as missing.
int SettingsStore::GetInt(std::string_view key, int missing) const {
  const auto found = _values.find(key);
  const int* value = found == _values.end() ? nullptr : std::get_if<int>(&found->second);
  return value ? *value : missing;
}
float SettingsStore::GetFloat(std::string_view key, float missing) const {
  const auto found = _values.find(key);
  const float* value = found == _values.end() ? nullptr : std::get_if<float>(&found->second);
  return value ? *value : missing;
}
std::string SettingsStore::GetText(std::string_view key, std::string_view missing) const {
  const auto found = _values.find(key);
  const auto* value = found == _values.end() ? nullptr : std::get_if<std::string>(&found->second);
  return value ? *value : std::string(missing);
}

// Searches the text read at the start, so later writes do not change the answer.
std::string SettingsStore::GetFormerText(std::string_view key) const {
  const Json all = ParseWhatFits(_former).value;
  const Json* found = all.Find(key);
  return found && found->IsText() ? found->AsText() : "";
}

void SettingsStore::Set(std::string_view key, Value value) {
  if (const float* number = std::get_if<float>(&value); number && !std::isfinite(*number)) {
    log::Error("the setting '{}' should be a number but is {}; the old value stays", key, *number);
    return;
  }
  const auto found = _values.find(key);
  // The comparison includes the type: replacing the int 1 by the float 1 is a change and is saved.
  if (found != _values.end() && found->second == value) return;
  _values.insert_or_assign(std::string(key), std::move(value));
  Write();
}

void SettingsStore::Delete(std::string_view key) {
  const auto found = _values.find(key);
  if (found == _values.end()) return;
  _values.erase(found);
  Write();
}

void SettingsStore::DeleteAll() {
  if (_values.empty()) return;
  _values.clear();
  Write();
}

}  // namespace engine
