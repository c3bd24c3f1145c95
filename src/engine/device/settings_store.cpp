#include "engine/device/settings_store.h"

#include <signal.h>
#include <unistd.h>

#include <cerrno>
#include <charconv>
#include <cmath>
#include <condition_variable>
#include <mutex>
#include <optional>
#include <thread>

#include <nlohmann/json.hpp>

#include "engine/device/files.h"
#include "engine/log.h"

namespace engine {
namespace {

using nlohmann::json;

/// The shortest number that reads back as this one: 0.1, not 0.10000000149.
double Shortest(float value) {
  char text[32];
  const auto [end, error] = std::to_chars(text, text + sizeof text, value);
  double result = value;
  std::from_chars(text, end, result);
  return result;
}

/// What programs left behind that ended in the middle of writing: "Purse.json.1234.new".
void RemoveRemains(const std::filesystem::path& folder) {
  std::error_code ignored;
  for (const auto& entry : std::filesystem::directory_iterator(folder, ignored)) {
    const std::string process = entry.path().stem().extension();  // ".1234"
    if (entry.path().extension() != ".new" || process.empty()) continue;
    const int writer = std::atoi(process.c_str() + 1);
    if (writer > 0 && kill(writer, 0) != 0 && errno == ESRCH)
      std::filesystem::remove(entry.path(), ignored);
  }
}

using Values = std::map<std::string, std::variant<int, float, std::string>, std::less<>>;

/// What is wrong with it; empty if nothing is, or if there is no file.
std::string ReadFile(const std::filesystem::path& file, Values& values) {
  std::string problem;
  try {
    const auto text = ReadWholeFile(file);
    if (!text) return "";
    const json all = json::parse(*text);
    if (!all.is_object()) throw std::runtime_error("it should be an object of named values");
    for (const auto& [key, value] : all.items()) {
      if (value.is_number_float())
        values[key] = value.get<float>();
      else if (value.is_number_integer())
        values[key] = value.get<int>();
      else if (value.is_string())
        values[key] = value.get<std::string>();
      else
        problem =
            fmt::format("'{}' should be a number or a text but is {}", key, value.type_name());
    }
  } catch (const std::exception& error) {
    problem = error.what();
  }
  return problem;
}

/// A second name for the file that is about to be replaced. Where a disk knows no second names,
/// there is none.
void KeepFormer(const std::filesystem::path& folder) {
  const auto former = folder / SettingsStore::FormerFileName;
  const auto next = folder / fmt::format("{}.{}.new", SettingsStore::FormerFileName, getpid());
  std::error_code error;
  std::filesystem::create_hard_link(folder / SettingsStore::FileName, next, error);
  if (error) return;
  std::filesystem::rename(next, former, error);
  // Where both were the same file already, renaming does nothing.
  std::filesystem::remove(next, error);
}

}  // namespace

/// A disk takes longer than a frame has. So the newest values are handed over to a thread of their
/// own; those it had no time for are skipped.
class SettingsStore::Writer {
 public:
  explicit Writer(std::filesystem::path folder)
      : _folder(std::move(folder)), _thread([this] { Run(); }) {}
  ~Writer() {
    {
      std::lock_guard lock(_mutex);
      _ends = true;
    }
    _changed.notify_all();
    _thread.join();
  }

  void Write(Values values) {
    {
      std::lock_guard lock(_mutex);
      _next = std::move(values);
      _isDone = false;
    }
    _changed.notify_all();
  }
  void Flush() {
    std::unique_lock lock(_mutex);
    _changed.wait(lock, [this] { return _isDone; });
  }

 private:
  void Run() {
    std::unique_lock lock(_mutex);
    while (true) {
      _changed.wait(lock, [this] { return _next || _ends; });
      if (!_next) return;
      const Values values = std::move(*_next);
      _next.reset();
      lock.unlock();
      Save(values);
      lock.lock();
      _isDone = !_next;
      _changed.notify_all();
    }
  }
  void Save(const Values& values) const;

  const std::filesystem::path _folder;
  std::mutex _mutex;  // for all below
  std::condition_variable _changed;
  std::optional<Values> _next;
  bool _isDone = true;
  bool _ends = false;
  std::thread _thread;  // the last member: it uses the others
};

SettingsStore::SettingsStore() = default;
SettingsStore::~SettingsStore() = default;

SettingsStore::SettingsStore(const std::filesystem::path& folder) {
  const std::filesystem::path file = folder / FileName;
  try {
    std::filesystem::create_directories(folder);
    RemoveRemains(folder);
    Read(folder);
    _writer = std::make_unique<Writer>(folder);
    if (!_values.empty() && !std::filesystem::exists(file)) Write();  // it was repaired
  } catch (const std::exception& error) {
    log::Error("progress cannot be kept in this run: {}", error.what());
  }
}

void SettingsStore::Read(const std::filesystem::path& folder) {
  const std::filesystem::path file = folder / FileName;
  const std::string problem = ReadFile(file, _values);
  if (problem.empty()) return;
  const std::string aside = SetAside(file).filename().string();
  Values former;
  const bool isRepaired = ReadFile(folder / FormerFileName, former).empty() && !former.empty();
  if (isRepaired) _values = std::move(former);
  log::Write(isRepaired ? LogLevel::Warning : LogLevel::Error,
             fmt::format("{} cannot be read and is kept as {}: {}{}", file.string(), aside, problem,
                         isRepaired ? "; the game goes on from what was saved before it" : ""));
}

void SettingsStore::Write() {
  if (_writer) _writer->Write(_values);
}

void SettingsStore::Flush() {
  if (_writer) _writer->Flush();
}

void SettingsStore::Writer::Save(const Values& values) const {
  json all = json::object();
  for (const auto& [key, value] : values) {
    if (const float* number = std::get_if<float>(&value))
      all[key] = Shortest(*number);
    else if (const int* whole = std::get_if<int>(&value))
      all[key] = *whole;
    else
      all[key] = std::get<std::string>(value);
  }
  try {
    // Letters that are broken (a name pasted from elsewhere) must not cost the rest.
    const std::string text = all.dump(0, ' ', false, json::error_handler_t::replace);
    KeepFormer(_folder);
    WriteWholeFile(_folder / FileName, text);
  } catch (const std::exception& error) {
    log::Error("the settings were not saved: {}", error.what());
  }
}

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

void SettingsStore::Set(std::string_view key, Value value) {
  if (const float* number = std::get_if<float>(&value); number && !std::isfinite(*number)) {
    log::Error("the setting '{}' should be a number but is {}; the old value stays", key, *number);
    return;
  }
  const auto found = _values.find(key);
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
