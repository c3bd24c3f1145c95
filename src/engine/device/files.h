// Reads and writes whole files.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Returns none if the file does not exist. Throws if it cannot be read or has more than `most`
/// bytes.
std::optional<std::string> ReadWholeFile(const std::filesystem::path& file,
                                         size_t most = std::string::npos);

/// Replaces a file. After a full disk, a crash or a power cut it has either the old content or the
/// new, never a part. Throws if the new content was not written.
/// If `former` is given, the old file is renamed to it. For a moment only that file exists then.
void WriteWholeFile(const std::filesystem::path& file, std::string_view content,
                    const std::filesystem::path& former = {});

/// Renames a file that cannot be read, so that nothing is lost and a new one can be written.
/// Returns the new name. Throws if renaming fails.
std::filesystem::path SetAside(const std::filesystem::path& file);

/// The usual folder for the player's data.
std::filesystem::path DefaultDataFolder();
/// The folder for files that may be deleted at any time.
std::filesystem::path CacheFolder();

}  // namespace engine
