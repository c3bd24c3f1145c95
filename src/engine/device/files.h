// Reads and writes whole files.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Reads a file. Returns none if the file does not exist. Throws if the file cannot be read, has
/// more than `most` bytes, or is a folder or pipe.
std::optional<std::string> ReadWholeFile(const std::filesystem::path& file,
                                         size_t most = std::string::npos);

/// Replaces the content of a file. After a crash, a power cut or on a full disk, the file has
/// either the old or the new content, never a part. Throws if the new content was not written.
void WriteWholeFile(const std::filesystem::path& file, std::string_view content);

// The two steps of WriteWholeFile, for programs that check something between them:
/// Writes a new file beside `file` and returns its path. This takes long on a slow disk.
std::filesystem::path WriteBeside(const std::filesystem::path& file, std::string_view content);
/// Gives the new file `fresh` the name of `file`. If `former` is given, the old file is renamed to
/// it, and for a moment there is no file under the usual name.
void Replace(const std::filesystem::path& file, const std::filesystem::path& fresh,
             const std::filesystem::path& former = {});
/// Removes unfinished files from the folder. WriteBeside leaves them there if the program ends
/// before Replace.
void RemoveUnfinishedFiles(const std::filesystem::path& folder);

/// Renames a damaged file, so that nothing is lost and a new file can be written. Returns the new
/// name. Throws if renaming fails.
std::filesystem::path SetAside(const std::filesystem::path& file);

/// Returns the usual folder for the player's data.
std::filesystem::path DefaultDataFolder();

}  // namespace engine
