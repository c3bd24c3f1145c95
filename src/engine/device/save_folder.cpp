#include "engine/device/save_folder.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

#include <cerrno>
#include <optional>

#include "engine/content/content_error.h"
#include "engine/content/part_of_json.h"
#include "engine/device/files.h"
#include "engine/log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr std::string_view FormerEnding = ".former";

fs::path FormerOf(fs::path file) {
  return file += FormerEnding;
}

// --- the checksum: {"checksum":"1a2b3c4d", and then the members of the text

constexpr std::string_view SumBegins = R"({"checksum":")";
constexpr size_t SumEnds = SumBegins.size() + 8;

std::string SumOf(std::string_view text) {
  return fmt::format("{:08x}", crc32(0, reinterpret_cast<const Bytef*>(text.data()),
                                     static_cast<uInt>(text.size())));
}

std::string WithSum(std::string_view json) {
  const size_t first = json.find_first_not_of(" \n", 1);
  if (!json.starts_with('{') || first == json.npos)
    throw ContentError("only an object can be saved");
  const std::string rest = fmt::format("\"{}{}", json[first] == '}' ? "" : ",", json.substr(1));
  return fmt::format("{}{}{}", SumBegins, SumOf(rest), rest);
}

/// What is wrong with a text; empty if nothing is.
std::string ProblemOf(std::string_view text) {
  const bool hasSum = text.starts_with(SumBegins) && text.size() > SumEnds;
  if (hasSum && SumOf(text.substr(SumEnds)) != text.substr(SumBegins.size(), 8))
    return "its checksum is wrong";
  // The checksum may be right around a text that went wrong before it was written.
  const PartOfJson json = ParseWhatFits(text);
  if (!json.error.empty() || hasSum) return json.error;
  // Written by hand, or by a version without checksums.
  if (!json.value.is_object()) return "it should be an object of named values";
  for (const auto& [key, value] : json.value.items()) {
    // A record within a text; but one that was found damaged is kept as it was.
    if (!value.is_string() || key.find("damaged") != key.npos) continue;
    const auto& inner = value.get_ref<const std::string&>();
    if (!inner.starts_with("{\"")) continue;
    if (std::string error = ParseWhatFits(inner).error; !error.empty())
      return fmt::format("{}: {}", key, error);
  }
  return "";
}

struct KeptFile {
  bool isThere = false;
  std::string text;
  std::string problem;

  bool IsWhole() const { return isThere && problem.empty(); }
  bool IsDamaged() const { return isThere && !problem.empty(); }
};

KeptFile ReadKept(const fs::path& file) {
  std::error_code unknown;
  // Whoever opens a pipe waits until somebody writes into it.
  if (fs::is_other(file, unknown)) return {true, "", "it is no file"};
  try {
    auto text = ReadWholeFile(file, LongestJson);
    if (!text) return {};
    std::string problem = ProblemOf(*text);
    return {true, std::move(*text), std::move(problem)};
  } catch (const std::exception& error) {  // no rights, a folder of this name, a bad disk
    return {true, "", error.what()};
  }
}

}  // namespace

SaveFolder::SaveFolder(fs::path folder, Use use)
    : _folder(std::move(folder)), _isForgotten(_folder.empty() || use == Use::OnlyRead) {
  if (_isForgotten) return;
  Open();
  if (_isInUse) return;
  _isReadOnly = access(_folder.c_str(), W_OK | X_OK) != 0;
  if (_isReadOnly)
    log::Error("progress cannot be kept in {}: {}", _folder.string(),
               std::generic_category().message(errno));
  else
    RemoveRemains();
}

SaveFolder::~SaveFolder() {
  if (_lock >= 0) close(_lock);
}

/// The folder itself serves as the lock: nothing of it stays behind, and it can be had where
/// nothing can be written. A disk that knows no locks lets everybody in.
void SaveFolder::Open() {
  std::error_code error;
  fs::create_directories(_folder, error);
  _lock = open(_folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  _isInUse = _lock >= 0 && flock(_lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
  if (_isInUse)
    log::Warning("{} is in use by another program: this one saves nothing", _folder.string());
}

/// Whether this program may write there. Who deletes the folder while the game runs takes the lock
/// with it: it is made anew, and another program may have been quicker.
bool SaveFolder::IsOurs() {
  std::lock_guard lock(_mutex);
  struct stat held, there;
  const bool isThere = stat(_folder.c_str(), &there) == 0;
  const bool isLocked = _lock >= 0 && fstat(_lock, &held) == 0;
  if (!_isInUse && (!isThere || (isLocked && held.st_ino != there.st_ino))) {
    if (_lock >= 0) close(_lock);
    Open();
  }
  return !_isInUse;
}

/// What programs left behind that ended in the middle of writing: "Purse.json.1234.new".
void SaveFolder::RemoveRemains() const {
  std::error_code ignored;
  for (const auto& entry : fs::directory_iterator(_folder, ignored)) {
    const std::string process = entry.path().stem().extension();  // ".1234"
    if (entry.path().extension() != ".new" || process.empty()) continue;
    const int writer = std::atoi(process.c_str() + 1);
    if (writer > 0 && (writer == getpid() || (kill(writer, 0) != 0 && errno == ESRCH)))
      fs::remove(entry.path(), ignored);
  }
}

SaveFolder::Found SaveFolder::Read(std::string_view name) {
  {
    std::lock_guard lock(_mutex);
    if (const auto waiting = _waiting.find(name); waiting != _waiting.end())
      return {{waiting->second}};
  }
  if (_folder.empty() || !IsName(name)) return {};
  const fs::path file = _folder / name;
  KeptFile newest = ReadKept(file);
  if (newest.IsWhole()) return {{std::move(newest.text)}};
  KeptFile former = ReadKept(FormerOf(file));
  if (!newest.isThere && !former.isThere) return {};

  log::Write(former.IsWhole() ? LogLevel::Warning : LogLevel::Error,
             fmt::format("{} cannot be read: {}; {}", file.string(),
                         newest.isThere ? newest.problem : "it is gone",
                         former.IsWhole() ? "the game goes on from what was saved before it"
                                          : "what still makes sense of it is taken"));
  if (newest.isThere) PutAside(file);
  Found found{.isWhole = false};
  if (former.IsDamaged()) found.texts.push_back(std::move(former.text));
  if (newest.isThere) found.texts.push_back(std::move(newest.text));
  if (former.IsWhole()) found.texts.push_back(std::move(former.text));
  return found;
}

std::string SaveFolder::ReadFormer(std::string_view name) const {
  if (_folder.empty() || !IsName(name)) return {};
  KeptFile former = ReadKept(FormerOf(_folder / name));
  return former.IsWhole() ? std::move(former.text) : "";
}

void SaveFolder::PutAside(const fs::path& file) const {
  if (_isInUse || _isForgotten) return;
  try {
    log::Warning("it is kept as {}", SetAside(file).filename().string());
  } catch (const std::exception& error) {
    log::Warning("it stays where it is: {}", error.what());
  }
}

bool SaveFolder::Write(std::string_view name, std::string json, Former former) {
  if (!IsName(name)) throw ContentError(fmt::format("'{}' is no name for a saved file", name));
  std::string problem;
  if (!_isForgotten && IsOurs()) {
    try {
      const fs::path file = _folder / name;
      WriteWholeFile(file, WithSum(json), former == Former::IsKept ? FormerOf(file) : "");
      std::lock_guard lock(_mutex);
      _isReadOnly = false;
      if (const auto waiting = _waiting.find(name); waiting != _waiting.end())
        _waiting.erase(waiting);
      return true;
    } catch (const std::exception& error) {
      problem = error.what();
    }
  }
  std::lock_guard lock(_mutex);
  const bool isNew = _waiting.insert_or_assign(std::string(name), std::move(json)).second;
  if (isNew && !problem.empty()) log::Error("{} is not saved: {}", name, problem);
  return _isForgotten;
}

bool SaveFolder::Delete(std::string_view name) {
  {
    std::lock_guard lock(_mutex);
    if (const auto waiting = _waiting.find(name); waiting != _waiting.end())
      _waiting.erase(waiting);
  }
  if (_isForgotten) return true;
  if (_isInUse || !IsName(name)) return false;
  // The former one first: left alone it would count as the newest.
  std::error_code error;
  fs::remove(FormerOf(_folder / name), error);
  if (!error) fs::remove(_folder / name, error);
  return !error;
}

void SaveFolder::DeleteAll(bool (*isWanted)(std::string_view name)) {
  std::vector<std::string> names;
  {
    std::lock_guard lock(_mutex);
    for (const auto& [name, text] : _waiting) names.push_back(name);
  }
  std::error_code absent;
  for (const auto& entry : fs::directory_iterator(_folder, absent)) {
    const fs::path name = entry.path().filename();
    names.push_back(name.extension() == FormerEnding ? name.stem() : name);
  }
  for (const auto& name : names)
    if (isWanted(name)) Delete(name);
}

SaveFolder::State SaveFolder::GetState() const {
  if (_isInUse) return State::IsInUse;
  std::lock_guard lock(_mutex);
  const bool isWaiting = !_isForgotten && !_waiting.empty();
  return isWaiting || _isReadOnly ? State::CannotWrite : State::Keeps;
}

bool SaveFolder::IsName(std::string_view name) {
  return !name.empty() && name != "." && name != ".." &&
         name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
}

}  // namespace engine
