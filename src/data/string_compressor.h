// Compresses JSON documents for remote values. The result is base64 of the text's length in four
// bytes, followed by the gzipped text.
#pragma once
#include <string>
#include <string_view>

#include "engine/content/part_of_json.h"

namespace game::StringCompressor {

std::string CompressString(std::string_view text);

/// Throws ContentError if the text is not in this format, is damaged or has a wrong length. The
/// length in the text is not trusted. Memory grows only with the unpacked data.
std::string DecompressString(std::string_view compressedText);

/// The longest text that is accepted. Without a limit, a few kilobytes could unpack into gigabytes.
inline constexpr size_t LongestText = engine::LongestJson;

}  // namespace game::StringCompressor
