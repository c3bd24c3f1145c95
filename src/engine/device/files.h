// Reading and writing files whole.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// None if there is no such file. Throws if there is one and it cannot be read, or has more bytes
/// than `most`.
std::optional<std::string> ReadWholeFile(const std::filesystem::path& file,
                                         size_t most = std::string::npos);

/// Whatever happens meanwhile (a full disk, a crash, a power cut), the file afterwards holds the
/// old content or the new one, never a part. Throws if it is not the new one.
/// If `former` is given, the old file stays under that name. For a moment there is no other, then.
void WriteWholeFile(const std::filesystem::path& file, std::string_view content,
                    const std::filesystem::path& former = {});

/// Puts a file that cannot be understood aside, under a name that was free: nothing is lost, and
/// the place is free for a new one. Answers its new name; throws if it could not be moved.
std::filesystem::path SetAside(const std::filesystem::path& file);

/// Where this program keeps what belongs to the player, unless told otherwise.
std::filesystem::path DefaultDataFolder();
/// And what it may lose.
std::filesystem::path CacheFolder();

}  // namespace engine
