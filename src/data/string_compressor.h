// Compresses JSON documents for remote values. The result is base64. It contains the length of the
// text in four bytes, followed by the text in gzip format.
#pragma once
#include <string>
#include <string_view>

#include "engine/content/json.h"

namespace game::StringCompressor {

std::string CompressString(std::string_view text);

/// Unpacks a text. Throws ContentError if the text has the wrong format or length, or is damaged.
/// Does not trust the length that the text states, because a wrong length could use up the memory.
std::string DecompressString(std::string_view compressedText);

/// Length of the longest text that can be unpacked, bytes. Without a limit, a few kilobytes could
/// unpack into gigabytes.
inline constexpr size_t LongestText = engine::LongestJson;

}  // namespace game::StringCompressor
