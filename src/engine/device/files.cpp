#include "engine/device/files.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <system_error>

#include <fmt/format.h>

namespace engine {
namespace {

/// Ending of a file that is not complete yet.
constexpr std::string_view UnfinishedEnding = ".unfinished";

[[noreturn]] void Fail(const char* what, const std::filesystem::path& file) {
  throw std::system_error(errno, std::generic_category(),
                          fmt::format("{} {}", what, file.string()));
}

class Descriptor {
 public:
  Descriptor(const std::filesystem::path& file, int flags)
      : _number(open(file.c_str(), flags | O_CLOEXEC, 0644)) {}
  ~Descriptor() { Close(); }
  Descriptor(const Descriptor&) = delete;
  explicit operator bool() const { return _number >= 0; }
  operator int() const { return _number; }
  /// Closes the file. Returns false on an error. Some disks report only at this point that they are
  /// full.
  bool Close() {
    const int number = _number;
    _number = -1;
    return number < 0 || close(number) == 0;
  }

 private:
  int _number;
};

bool WriteAll(int file, std::string_view content) {
  while (!content.empty()) {
    const ssize_t written = write(file, content.data(), content.size());
    if (written < 0 && errno != EINTR) return false;
    if (written > 0) content.remove_prefix(static_cast<size_t>(written));
  }
  return true;
}

}  // namespace

std::optional<std::string> ReadWholeFile(const std::filesystem::path& file, size_t most) {
  const Descriptor from(file, O_RDONLY | O_NONBLOCK);  // does not wait for the writer of a pipe
  if (!from) {
    if (errno == ENOENT || errno == ENOTDIR) return std::nullopt;
    Fail("cannot open", file);
  }
  struct stat facts;
  if (fstat(from, &facts) != 0) Fail("cannot read", file);
  if (!S_ISREG(facts.st_mode))
    throw std::runtime_error(fmt::format("{} is no file", file.string()));
  std::string content;
  content.reserve(std::min(static_cast<size_t>(facts.st_size), most));
  char block[65536];
  while (true) {
    const ssize_t size = read(from, block, sizeof block);
    if (size < 0 && errno == EINTR) continue;
    if (size < 0) Fail("cannot read", file);
    if (size == 0) return content;
    content.append(block, static_cast<size_t>(size));
    if (content.size() > most)
      throw std::runtime_error(
          fmt::format("{} has more than {} bytes, which are refused", file.string(), most));
  }
}

namespace {

/// Writes to a device or pipe, such as /dev/null. Such a file must not be replaced by a new one,
/// because other programs use it.
void WriteInto(const std::filesystem::path& device, std::string_view content) {
  Descriptor to(device, O_WRONLY | O_NONBLOCK);  // does not wait until another program reads
  if (!to || !WriteAll(to, content)) Fail("cannot write", device);
}

/// Removes the unfinished file `fresh`. Then throws the error that has stopped the writing.
[[noreturn]] void FailWithout(const std::filesystem::path& fresh) {
  const int error = errno;
  unlink(fresh.c_str());
  errno = error;
  Fail("cannot write", fresh);
}

}  // namespace

void WriteWholeFile(const std::filesystem::path& file, std::string_view content) {
  std::error_code unknown;
  if (std::filesystem::is_other(file, unknown)) return WriteInto(file, content);
  Replace(file, WriteBeside(file, content));
}

std::filesystem::path WriteBeside(const std::filesystem::path& file, std::string_view content) {
  // The name contains the process id, so that two running games do not write to the same file.
  std::filesystem::path fresh = fmt::format("{}.{}{}", file.string(), getpid(), UnfinishedEnding);
  Descriptor to(fresh, O_WRONLY | O_CREAT | O_TRUNC);
  if (!to) Fail("cannot write", fresh);
  if (!WriteAll(to, content) || fsync(to) != 0 || !to.Close()) FailWithout(fresh);
  return fresh;
}

void Replace(const std::filesystem::path& file, const std::filesystem::path& fresh,
             const std::filesystem::path& former) {
  // Keeps the old file under the name `former`. If there is no old file, renaming fails, which does
  // no harm.
  if (!former.empty()) rename(file.c_str(), former.c_str());
  if (rename(fresh.c_str(), file.c_str()) != 0) FailWithout(fresh);
  // Writes the folder to the disk, too. Otherwise a power cut could bring the old file back.
  const Descriptor folder(file.has_parent_path() ? file.parent_path() : ".",
                          O_RDONLY | O_DIRECTORY);
  if (folder) fsync(folder);
}

void RemoveUnfinishedFiles(const std::filesystem::path& folder) {
  std::error_code ignored;
  for (const auto& entry : std::filesystem::directory_iterator(folder, ignored)) {
    const std::string process = entry.path().stem().extension();  // process id, such as ".1234"
    if (entry.path().extension() != UnfinishedEnding || process.empty()) continue;
    const int writer = std::atoi(process.c_str() + 1);
    if (writer > 0 && (writer == getpid() || (kill(writer, 0) != 0 && errno == ESRCH)))
      std::filesystem::remove(entry.path(), ignored);
  }
}

std::filesystem::path SetAside(const std::filesystem::path& file) {
  for (int number = 1;; ++number) {
    const std::filesystem::path aside = fmt::format("{}.unreadable-{}", file.string(), number);
    if (std::filesystem::exists(aside)) continue;
    std::filesystem::rename(file, aside);
    return aside;
  }
}

std::filesystem::path DefaultDataFolder() {
  constexpr const char* GameFolder = "corvanta3d";
  // Ignores a relative path, as the standard for this variable demands.
  if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && folder[0] == '/')
    return std::filesystem::path(folder) / GameFolder;
  if (const char* home = std::getenv("HOME"); home && home[0] == '/')
    return std::filesystem::path(home) / ".local/share" / GameFolder;
  std::error_code absent;
  const auto temporary = std::filesystem::temp_directory_path(absent);
  return (absent ? "/tmp" : temporary) / GameFolder;
}

}  // namespace engine
