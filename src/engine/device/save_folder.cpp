#include "engine/device/save_folder.h"

#include <fcntl.h>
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

/// Reads a file. Tries again until `retries` is 0, because a network folder or an old disk may fail
/// once and then work.
KeptFile ReadKept(const fs::path& file, std::atomic<int>& retries) {
  while (true) {
    try {
      auto text = ReadWholeFile(file, LongestJson);
      if (!text) return {};
      std::string problem = ProblemOf(*text);
      return {true, std::move(*text), std::move(problem)};
    } catch (const std::system_error& error) {
      // The file cannot be read. Gives up if the permission is missing or no retry is left.
      if (error.code() == std::errc::permission_denied || retries-- <= 0)
        return {true, "", error.what(), true};
      std::this_thread::sleep_for(std::chrono::milliseconds(40));
    } catch (const std::exception& error) {
      return {true, "", error.what()};
    }
  }
}

std::array<uint64_t, 3> VersionOf(const fs::path& file) {
  struct stat facts;
  if (stat(file.c_str(), &facts) != 0) return {};
  return {facts.st_ino, static_cast<uint64_t>(facts.st_mtim.tv_sec),
          static_cast<uint64_t>(facts.st_mtim.tv_nsec)};
}

}  // namespace

SaveFolder::SaveFolder(fs::path folder, Use use, const Wait& wait)
    : _folder(std::move(folder)), _neverWrites(_folder.empty() || use == Use::OnlyRead) {
  if (_neverWrites) return;
  if (!Lock() && !(wait && wait([this] { return Lock(); }))) {
    _hold = State::IsInUse;
    log::Warning("{} is in use by another program, so this one saves nothing", _folder.string());
    return;
  }
  FindOutIfReadOnly();
  RemoveUnfinishedFiles(_folder);
  std::error_code ignored;
  for (const auto& entry : fs::directory_iterator(_folder, ignored))
    NoteVersion(entry.path().filename().string(), VersionOf(entry.path()));
}

SaveFolder::~SaveFolder() {
  TryAgain();
  Unlock();
}

/// Locks the folder for this program. Returns false if another program has locked it. The lock is
/// on the folder itself, so there is no lock file, and read-only folders work, too. On a disk that
/// does not support locks, always returns true.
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

/// Returns the path of a saved file. If it is a link, returns the file that it leads to, so that
/// writing does not replace the link.
fs::path SaveFolder::FileOf(std::string_view name) const {
  constexpr int MostLinks = 40;  // more links must lead in a circle
  fs::path file = _folder / name;
  std::error_code isNoLink;
  for (int i = 0; i < MostLinks; ++i) {
    const fs::path target = fs::read_symlink(file, isNoLink);
    if (isNoLink) break;
    file = file.parent_path() / target;
  }
  return file;
}

/// True if this program still has the lock. The lock is lost when the folder is deleted or
/// replaced.
bool SaveFolder::IsLocked() const {
  struct stat held, there;
  return _lock >= 0 && fstat(_lock, &held) == 0 && stat(_folder.c_str(), &there) == 0 &&
         held.st_dev == there.st_dev && held.st_ino == there.st_ino;
}

/// Finds out whether files can be created in the folder. The path ends with a slash, so that the
/// check fails for a file with the folder's name.
void SaveFolder::FindOutIfReadOnly() {
  const bool isReadOnly = access((_folder / "").c_str(), W_OK | X_OK) != 0;
  std::lock_guard lock(_mutex);
  if (isReadOnly && !_isReadOnly)
    log::Warning("{} can't be written, so nothing is saved", _folder.string());
  _isReadOnly = isReadOnly;
}

/// True if this program may write now. Called before each write, because the folder or its files
/// may have been replaced since the last one.
bool SaveFolder::IsOurs() {
  if (_neverWrites || _isUnread || GetHold() != State::Keeps) return false;
  const bool isReplaced = !IsLocked();
  if ((isReplaced && !Lock()) || HasForeignFile()) {
    log::Warning("another save has come to {}: restart the game to read it", _folder.string());
    // Deletes this program's lists of unfinished changes. Otherwise the next start would apply them
    // to the other save.
    for (const auto& name : Names())
      if (Known(name).former == Former::Goes && IsUntouched(name)) unlink(FileOf(name).c_str());
    Unlock();
    std::lock_guard lock(_mutex);
    _hold = State::IsOutdated;
    return false;
  }
  if (!isReplaced) return true;
  // Marks all texts for writing to the new folder, because the game itself only writes texts that
  // change.
  std::lock_guard lock(_mutex);
  for (auto& [name, text] : _texts) text.isWaiting = !text.json.empty();
  return true;
}

/// True if one of the game's files comes from elsewhere: it has changed, and it does not have the
/// text that this program left there. It may have an older text, if the player has put back a
/// backup.
bool SaveFolder::HasForeignFile() {
  for (const auto& name : Names()) {
    const fs::path file = FileOf(name);
    const Version version = VersionOf(file);
    if (version == Version{} || IsUntouched(name)) continue;
    if (WithoutSum(ReadKept(file, _retries).text) != Known(name).onDisk) return true;
    NoteVersion(name, version);
  }
  return false;
}

/// True if nobody else has changed the file since this program found or wrote it.
bool SaveFolder::IsUntouched(std::string_view name) {
  const Version version = VersionOf(FileOf(name)), folder = VersionOf(_folder);
  std::lock_guard lock(_mutex);
  return _versions[{folder[0], std::string(name)}] == version;
}

void SaveFolder::NoteVersion(std::string_view name, const Version& version) {
  const Version folder = VersionOf(_folder);
  std::lock_guard lock(_mutex);
  _versions[{folder[0], std::string(name)}] = version;
}

SaveFolder::State SaveFolder::GetHold() const {
  std::lock_guard lock(_mutex);
  return _hold;
}

SaveFolder::Found SaveFolder::Read(std::string_view name) {
  if (const Text known = Known(name); known.isWaiting) return {{known.json}};
  if (_folder.empty() || !IsName(name)) return {};
  const fs::path file = FileOf(name);
  KeptFile newest = ReadKept(file, _retries);
  const bool isUntouched = IsUntouched(name);
  {
    std::lock_guard lock(_mutex);
    Text& text = _texts.try_emplace(std::string(name)).first->second;
    if (isUntouched && newest.IsWhole() && text.json.empty())
      text.json = text.onDisk = WithoutSum(newest.text);
  }
  if (newest.IsWhole()) return {{std::move(newest.text)}};
  KeptFile former = ReadKept(FormerOf(file), _retries);
  if (!newest.isThere && !former.isThere) return {};

  const bool isUnread = newest.isUnread || former.isUnread;
  log::Write(former.IsWhole() && !isUnread ? LogLevel::Warning : LogLevel::Error,
             fmt::format("{} cannot be read: {}; {}", file.string(),
                         newest.isThere ? newest.problem : "it is gone",
                         isUnread ? "it stays as it is, and nothing is saved until the next start"
                         : former.IsWhole() ? "the game goes on from what was saved before it"
                                            : "what still makes sense of it is taken"));
  if (isUnread) {
    _isUnread = true;
  } else {
    if (newest.isThere) PutAside(file);
    if (former.IsDamaged()) PutAside(FormerOf(file));
  }
  Found found{.isWhole = false};
  if (former.IsDamaged() && !former.isUnread) found.texts.push_back(std::move(former.text));
  if (newest.isThere && !newest.isUnread) found.texts.push_back(std::move(newest.text));
  if (former.IsWhole()) found.texts.push_back(std::move(former.text));
  return found;
}

std::string SaveFolder::ReadFormer(std::string_view name) const {
  if (_folder.empty() || !IsName(name)) return {};
  KeptFile former = ReadKept(FormerOf(FileOf(name)), _retries);
  return former.IsWhole() ? std::move(former.text) : "";
}

SaveFolder::Text SaveFolder::Known(std::string_view name) const {
  std::lock_guard lock(_mutex);
  const auto known = _texts.find(name);
  return known == _texts.end() ? Text() : known->second;
}

void SaveFolder::PutAside(const fs::path& file) const {
  if (GetHold() != State::Keeps || _neverWrites) return;
  try {
    log::Warning("the damaged file is kept as {}", SetAside(file).filename().string());
  } catch (const std::exception& error) {
    log::Warning("the damaged file can't be renamed: {}", error.what());
  }
}

bool SaveFolder::Write(std::string_view name, std::string json, Former former) {
  if (!IsName(name)) throw ContentError(fmt::format("'{}' is no name for a saved file", name));
  std::lock_guard writing(_writing);
  {
    std::lock_guard lock(_mutex);
    _texts.try_emplace(std::string(name));  // lets IsOurs check this file, too
  }
  const bool couldWrite = GetState() == State::Keeps, isOurs = IsOurs();
  {
    std::lock_guard lock(_mutex);
    Text& text = _texts.find(name)->second;
    text.json = std::move(json);
    text.former = former;
    text.isWaiting |= !isOurs;
  }
  if (!isOurs) return _neverWrites;
  const std::string problem = WriteOut(name);
  if (problem.empty())
    WriteWaitingTexts();  // there may be room for the waiting texts now
  else if (couldWrite)
    log::Error("{} is not saved: {}", name, problem);
  return problem.empty();
}

/// Writes one text to the disk. Returns the error, or an empty text if there was none.
std::string SaveFolder::WriteOut(std::string_view name) {
  const Text text = Known(name);
  const fs::path file = FileOf(name);
  std::string problem;
  try {
    const std::string content = WithSum(text.json);
    if (content.size() > LongestJson)
      throw ContentError(
          fmt::format("it has {} bytes, which the next start would refuse", content.size()));
    const fs::path fresh = WriteBeside(file, content);
    const Version version = VersionOf(fresh);
    // Checks again, because another save may have come while this one was written.
    if (IsOurs()) {
      Replace(file, fresh, text.former == Former::IsKept ? FormerOf(file) : "");
      NoteVersion(name, version);
    } else {
      fs::remove(fresh);
      problem = "another save has come";
    }
  } catch (const std::exception& error) {
    problem = error.what();
  }
  std::lock_guard lock(_mutex);
  Text& known = _texts.find(name)->second;
  known.isWaiting = !problem.empty();
  if (!problem.empty()) return problem;
  known.onDisk = text.json;
  _isReadOnly = false;
  return problem;
}

std::vector<std::string> SaveFolder::Names() const {
  std::lock_guard lock(_mutex);
  std::vector<std::string> names;
  for (const auto& [name, text] : _texts) names.push_back(name);
  return names;
}

void SaveFolder::WriteWaitingTexts() {
  for (const auto& name : Names())
    if (Known(name).isWaiting && !WriteOut(name).empty()) return;
}

void SaveFolder::TryAgain() {
  // If the folder was deleted and no text waits, does not create it again. The player may be about
  // to replace it.
  std::error_code unknown;
  if (GetState() == State::Keeps && !fs::exists(_folder, unknown)) return;
  std::lock_guard writing(_writing);
  if (!IsOurs()) return;
  WriteWaitingTexts();
  FindOutIfReadOnly();
}

bool SaveFolder::Delete(std::string_view name) {
  std::lock_guard writing(_writing);
  const bool isOurs = IsOurs();
  {
    std::lock_guard lock(_mutex);
    if (const auto known = _texts.find(name); known != _texts.end()) known->second = {};
  }
  if (!isOurs || !IsName(name)) return _neverWrites;
  // Deletes the former version of the file first. If only the former version remained, the game
  // would load it.
  const fs::path file = FileOf(name);
  std::error_code error;
  fs::remove(FormerOf(file), error);
  if (!error) fs::remove(file, error);
  return !error;
}

void SaveFolder::DeleteAll(bool (*isWanted)(std::string_view name)) {
  std::vector<std::string> names = Names();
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
  if (_neverWrites || _hold != State::Keeps) return _hold;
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
