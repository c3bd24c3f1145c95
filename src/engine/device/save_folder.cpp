#include "engine/device/save_folder.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

#include <algorithm>
#include <cerrno>
#include <thread>

#include "engine/content/content_error.h"
#include "engine/content/json.h"
#include "engine/device/files.h"
#include "engine/log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr std::string_view FormerEnding = ".former";
constexpr std::string_view NewEnding = ".new";  // ending of a file that is still being written

fs::path FormerOf(fs::path file) {
  return file += FormerEnding;
}

// --- checksum. It is the first member of the saved object: {"checksum":"1a2b3c4d", …

constexpr std::string_view ChecksumPrefix = R"({"checksum":")";
constexpr size_t ChecksumEnd = ChecksumPrefix.size() + 8;

std::string SumOf(std::string_view text) {
  return fmt::format("{:08x}", crc32(0, reinterpret_cast<const Bytef*>(text.data()),
                                     static_cast<uInt>(text.size())));
}

std::string WithSum(std::string_view json) {
  const size_t first = json.find_first_not_of(" \n", 1);
  if (!json.starts_with('{') || first == json.npos)
    throw ContentError("only an object can be saved");
  const std::string rest = fmt::format("\"{}{}", json[first] == '}' ? "" : ",", json.substr(1));
  return fmt::format("{}{}{}", ChecksumPrefix, SumOf(rest), rest);
}

std::string WithoutSum(std::string text) {
  if (!text.starts_with(ChecksumPrefix) || text.size() <= ChecksumEnd + 1) return text;
  return text.replace(0, ChecksumEnd + (text[ChecksumEnd + 1] == ',' ? 2 : 1), "{");
}

/// Returns a description of the first problem in a text, or an empty text if there is none.
std::string ProblemOf(std::string_view text) {
  const bool hasSum = text.starts_with(ChecksumPrefix) && text.size() > ChecksumEnd;
  if (hasSum && SumOf(text.substr(ChecksumEnd)) != text.substr(ChecksumPrefix.size(), 8))
    return "its checksum is wrong";
  // Also checks the JSON, because the text may have been invalid before its checksum was
  // calculated.
  const PartOfJson json = ParseWhatFits(text);
  if (!json.error.empty() || hasSum) return json.error;
  // Accepts a file without a checksum, because a person or an old version has written it.
  if (!json.value.IsObject()) return "it should be an object of named values";
  for (const auto& [key, value] : json.value.AsObject()) {
    // Some values are texts that contain JSON. Checks this JSON, too. Skips copies of damaged
    // progress, which are kept under a name with "damaged".
    if (!value.IsText() || key.find("damaged") != key.npos) continue;
    const std::string& inner = value.AsText();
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
  bool isUnread = false;  // true if reading failed; the file may still be undamaged

  bool IsWhole() const { return isThere && problem.empty(); }
  bool IsDamaged() const { return isThere && !problem.empty(); }
};

/// Reads a file. Tries up to five times, because a network folder or an old disk may fail once and
/// then work.
KeptFile ReadKept(const fs::path& file) {
  constexpr int MostTries = 5;
  constexpr auto RetryDelay = std::chrono::milliseconds(40);
  // Never opens a pipe, because reading would wait for another program.
  std::error_code unknown;
  const auto kind = fs::status(file, unknown);
  if (fs::is_other(kind) || fs::is_directory(kind)) return {true, "", "it is no file"};
  for (int tries = 1;; ++tries) {
    try {
      auto text = ReadWholeFile(file, LongestJson);
      if (!text) return {};
      std::string problem = ProblemOf(*text);
      return {true, std::move(*text), std::move(problem)};
    } catch (const std::system_error& error) {
      // The file cannot be read. For example, the permission is missing or the disk is damaged.
      if (tries == MostTries) return {true, "", error.what(), true};
      std::this_thread::sleep_for(RetryDelay);
    } catch (const std::exception& error) {
      return {true, "", error.what()};
    }
  }
}

}  // namespace

SaveFolder::SaveFolder(fs::path folder, Use use)
    : _folder(std::move(folder)), _isForgotten(_folder.empty() || use == Use::OnlyRead) {
  if (_isForgotten) return;
  if (!Lock()) {
    _hold = State::IsInUse;
    _seen = List();
    log::Warning("{} is in use by another program, so this one saves nothing", _folder.string());
    return;
  }
  _isReadOnly = !CanWrite();
  if (_isReadOnly)
    log::Error("progress can't be saved in {}: {}", _folder.string(),
               std::generic_category().message(errno));
  else
    RemoveRemains();
}

SaveFolder::~SaveFolder() {
  TryAgain();
  Unlock();
}

/// Locks the folder for this program. Returns false if another program has locked it. The lock is
/// on the folder itself, so there is no lock file, and read-only folders work, too. On a disk that
/// does not support locks, it always succeeds.
bool SaveFolder::Lock() {
  Unlock();
  std::error_code error;
  fs::create_directories(_folder, error);
  _lock = open(_folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  const bool isInUse = _lock >= 0 && flock(_lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
  if (isInUse) Unlock();
  return !isInUse;
}

void SaveFolder::Unlock() {
  if (_lock >= 0) close(_lock);
  _lock = -1;
}

/// True if this program still has the lock. The lock is lost when the folder is deleted or
/// replaced.
bool SaveFolder::IsLocked() const {
  struct stat held, there;
  return _lock >= 0 && fstat(_lock, &held) == 0 && stat(_folder.c_str(), &there) == 0 &&
         held.st_dev == there.st_dev && held.st_ino == there.st_ino;
}

/// True if files can be created in the folder. The path ends with a slash, so that the check fails
/// for a file with the folder's name.
bool SaveFolder::CanWrite() const {
  return access((_folder / "").c_str(), W_OK | X_OK) == 0;
}

/// True if this program may write now. Called before each write, because another program may have
/// started or ended since the last write.
bool SaveFolder::IsOurs() {
  const State before = GetHold();
  if (before == State::IsOutdated || _isUnread) return false;
  if (IsLocked()) return true;
  if (!Lock()) {
    if (before == State::IsInUse) return false;
    // The other program may have saved already. With an empty list, every file counts as changed by
    // that program.
    _seen.clear();
    SetHold(State::IsInUse);
    log::Warning("{} was taken by another program, so this one saves nothing", _folder.string());
    return false;
  }
  if (before == State::IsInUse && List() != _seen) {
    Unlock();
    SetHold(State::IsOutdated);
    log::Warning("another program has saved in {}: restart the game to continue", _folder.string());
    return false;
  }
  SetHold(State::Keeps);
  if (before == State::Keeps) MarkMissingTexts();
  return true;
}

SaveFolder::State SaveFolder::GetHold() const {
  std::lock_guard lock(_mutex);
  return _hold;
}

void SaveFolder::SetHold(State hold) {
  std::lock_guard lock(_mutex);
  _hold = hold;
}

SaveFolder::Listing SaveFolder::List() const {
  Listing files;
  std::error_code ignored;
  for (const auto& entry : fs::directory_iterator(_folder, ignored)) {
    struct stat facts;
    if (entry.path().extension() == NewEnding || stat(entry.path().c_str(), &facts) != 0) continue;
    files[entry.path().filename()] = {facts.st_ino, static_cast<uint64_t>(facts.st_mtim.tv_sec),
                                      static_cast<uint64_t>(facts.st_mtim.tv_nsec)};
  }
  return files;
}

/// Removes incomplete files of programs that have ended, such as "Purse.json.1234.new".
void SaveFolder::RemoveRemains() const {
  std::error_code ignored;
  for (const auto& entry : fs::directory_iterator(_folder, ignored)) {
    const std::string process = entry.path().stem().extension();  // process id, such as ".1234"
    if (entry.path().extension() != NewEnding || process.empty()) continue;
    const int writer = std::atoi(process.c_str() + 1);
    if (writer > 0 && (writer == getpid() || (kill(writer, 0) != 0 && errno == ESRCH)))
      fs::remove(entry.path(), ignored);
  }
}

SaveFolder::Found SaveFolder::Read(std::string_view name) {
  {
    std::lock_guard lock(_mutex);
    if (const auto known = _texts.find(name); known != _texts.end() && known->second.isWaiting)
      return {{known->second.json}};
  }
  if (_folder.empty() || !IsName(name)) return {};
  const fs::path file = _folder / name;
  KeptFile newest = ReadKept(file);
  if (newest.IsWhole()) {
    std::lock_guard lock(_mutex);
    _texts.try_emplace(std::string(name), Text{WithoutSum(newest.text), Former::IsKept, false});
    return {{std::move(newest.text)}};
  }
  KeptFile former = ReadKept(FormerOf(file));
  if (!newest.isThere && !former.isThere) return {};

  const bool isUnread = newest.isUnread || former.isUnread;
  log::Write(former.IsWhole() && !isUnread ? LogLevel::Warning : LogLevel::Error,
             fmt::format("{} cannot be read: {}; {}", file.string(),
                         newest.isThere ? newest.problem : "it is gone",
                         isUnread ? "it stays as it is, and nothing is saved until the next start"
                         : former.IsWhole() ? "the game goes on from what was saved before it"
                                            : "what still makes sense of it is taken"));
  if (isUnread) {
    std::lock_guard lock(_mutex);
    _isUnread = true;
  } else if (newest.isThere) {
    PutAside(file);
  }
  Found found{.isWhole = false};
  if (former.IsDamaged() && !former.isUnread) found.texts.push_back(std::move(former.text));
  if (newest.isThere && !newest.isUnread) found.texts.push_back(std::move(newest.text));
  if (former.IsWhole()) found.texts.push_back(std::move(former.text));
  return found;
}

std::string SaveFolder::ReadFormer(std::string_view name) const {
  if (_folder.empty() || !IsName(name)) return {};
  KeptFile former = ReadKept(FormerOf(_folder / name));
  return former.IsWhole() ? std::move(former.text) : "";
}

std::string SaveFolder::Newest(std::string_view name) const {
  std::lock_guard lock(_mutex);
  const auto known = _texts.find(name);
  return known == _texts.end() ? "" : known->second.json;
}

void SaveFolder::PutAside(const fs::path& file) const {
  if (GetHold() != State::Keeps || _isForgotten) return;
  try {
    log::Warning("the damaged file is kept as {}", SetAside(file).filename().string());
  } catch (const std::exception& error) {
    log::Warning("the damaged file can't be renamed: {}", error.what());
  }
}

bool SaveFolder::Write(std::string_view name, std::string json, Former former) {
  if (!IsName(name)) throw ContentError(fmt::format("'{}' is no name for a saved file", name));
  std::lock_guard writing(_writing);
  bool wasWaiting = false;
  {
    std::lock_guard lock(_mutex);
    Text& text = _texts.try_emplace(std::string(name)).first->second;
    text.json = std::move(json);
    text.former = former;
    wasWaiting = text.isWaiting;
    text.isWaiting |= _isForgotten;
  }
  if (_isForgotten) return true;
  if (IsOurs()) {
    const std::string problem = WriteOut(name);
    if (problem.empty()) {
      WriteWaitingTexts();  // there may be room for the waiting texts now
      return true;
    }
    if (!wasWaiting) log::Error("{} is not saved: {}", name, problem);
  }
  std::lock_guard lock(_mutex);
  _texts.find(name)->second.isWaiting = true;
  return false;
}

/// Writes one text to the disk. Returns the error, or an empty text if there was none.
std::string SaveFolder::WriteOut(std::string_view name) {
  Text text;
  {
    std::lock_guard lock(_mutex);
    text = _texts.find(name)->second;
  }
  try {
    const fs::path file = _folder / name;
    WriteWholeFile(file, WithSum(text.json), text.former == Former::IsKept ? FormerOf(file) : "");
  } catch (const std::exception& error) {
    return error.what();
  }
  std::lock_guard lock(_mutex);
  _isReadOnly = false;
  _texts.find(name)->second.isWaiting = false;
  return "";
}

std::vector<std::string> SaveFolder::Names(bool areWaiting) const {
  std::lock_guard lock(_mutex);
  std::vector<std::string> names;
  for (const auto& [name, text] : _texts)
    if (text.isWaiting == areWaiting) names.push_back(name);
  return names;
}

void SaveFolder::WriteWaitingTexts() {
  for (const auto& name : Names(true))
    if (!WriteOut(name).empty()) return;
}

/// Marks all texts whose file was deleted, so that they are written again. The game itself only
/// writes texts that have changed.
void SaveFolder::MarkMissingTexts() {
  std::error_code unknown;
  for (const auto& name : Names(false)) {
    if (fs::exists(_folder / name, unknown)) continue;
    std::lock_guard lock(_mutex);
    _texts.find(name)->second.isWaiting = true;
  }
}

void SaveFolder::TryAgain() {
  if (GetState() == State::Keeps) return;
  std::lock_guard writing(_writing);
  if (!IsOurs()) return;
  WriteWaitingTexts();
  const bool isReadOnly = !CanWrite();
  std::lock_guard lock(_mutex);
  _isReadOnly = isReadOnly;
}

bool SaveFolder::Delete(std::string_view name) {
  std::lock_guard writing(_writing);
  {
    std::lock_guard lock(_mutex);
    if (const auto known = _texts.find(name); known != _texts.end()) _texts.erase(known);
  }
  if (_isForgotten) return true;
  if (!IsName(name) || !IsOurs()) return false;
  // Deletes the previous save first. If only this old save remained, the game would load it.
  std::error_code error;
  fs::remove(FormerOf(_folder / name), error);
  if (!error) fs::remove(_folder / name, error);
  return !error;
}

void SaveFolder::DeleteAll(bool (*isWanted)(std::string_view name)) {
  std::vector<std::string> names = Names(true);
  for (auto& name : Names(false)) names.push_back(std::move(name));
  std::error_code absent;
  for (const auto& entry : fs::directory_iterator(_folder, absent)) {
    const fs::path name = entry.path().filename();
    names.push_back(name.extension() == FormerEnding ? name.stem() : name);
  }
  for (const auto& name : names)
    if (isWanted(name)) Delete(name);
}

SaveFolder::State SaveFolder::GetState() const {
  std::lock_guard lock(_mutex);
  if (_isForgotten || _hold != State::Keeps) return _hold;
  const bool isWaiting =
      std::ranges::any_of(_texts, [](const auto& text) { return text.second.isWaiting; });
  return isWaiting || _isReadOnly || _isUnread ? State::CannotWrite : State::Keeps;
}

bool SaveFolder::IsSave(const fs::path& file) {
  std::error_code unknown;
  return fs::is_regular_file(file, unknown) &&
         ReadWholeFile(file).value_or("").starts_with(ChecksumPrefix);
}

bool SaveFolder::IsName(std::string_view name) {
  return !name.empty() && name != "." && name != ".." &&
         name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
}

}  // namespace engine
