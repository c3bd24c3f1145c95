// JSON documents in a form short enough for a remote value: base64 of four bytes that count the
// bytes of the text, then gzip of the text.
#pragma once
#include <string>
#include <string_view>

#include "engine/content/part_of_json.h"

namespace game::StringCompressor {

std::string CompressString(std::string_view text);

/// Throws a ContentError if the text is no such thing, is damaged, or has another length than it
/// says. It comes from outside, so what it says is never believed: memory grows with what arrives.
std::string DecompressString(std::string_view compressedText);

/// Longer texts are refused: a few kilobytes can unpack into anything.
inline constexpr size_t LongestText = engine::LongestJson;

}  // namespace game::StringCompressor
