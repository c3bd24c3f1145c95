/*
 * Packs a text into plain characters and unpacks it again. Packing puts the byte count in front of
 * the gzip stream and encodes both as base64. Unpacking takes these steps in reverse and compares
 * the result with the count. Both directions share the alphabet, the gzip setting and the size of
 * the count, so a change to one of them makes texts that are already packed unreadable.
 */
#include "data/string_compressor.h"

#include <fmt/format.h>
#include <zlib.h>

#include <array>
#include <cstdint>

#include "engine/content/content_error.h"

namespace game::StringCompressor {

namespace {

constexpr std::string_view Letters =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr int GzipFormat = 15 + 16;  // makes zlib use its largest window and a gzip header
constexpr size_t CountBytes = 4;

std::string ToBase64(std::string_view bytes) {
  std::string text;
  text.reserve((bytes.size() + 2) / 3 * 4);
  for (size_t i = 0; i < bytes.size(); i += 3) {
    uint32_t group = 0;
    const size_t count = std::min<size_t>(3, bytes.size() - i);
    for (size_t k = 0; k < 3; ++k)
      group = group << 8 | (k < count ? static_cast<uint8_t>(bytes[i + k]) : 0);
    // A group of `count` bytes needs count + 1 letters, and '=' fills the rest. "Hi" has two
    // bytes, so it becomes "SGk=".
    for (size_t k = 0; k < 4; ++k) text += k <= count ? Letters[group >> (18 - 6 * k) & 63] : '=';
  }
  return text;
}

std::string FromBase64(std::string_view text) {
  std::string bytes;
  bytes.reserve(text.size() / 4 * 3);
  uint32_t group = 0;
  int letters = 0, padding = 0;
  for (const char letter : text) {
    if (letter == ' ' || letter == '\n' || letter == '\r' || letter == '\t') continue;
    const size_t value = letter == '=' ? 0 : Letters.find(letter);
    if (value == std::string_view::npos || (padding > 0 && letter != '='))
      throw engine::ContentError(fmt::format("'{}' does not belong into base64", letter));
    padding += letter == '=';
    group = group << 6 | static_cast<uint32_t>(value);
    if (++letters % 4 != 0) continue;
    // No whole group ends in more than two '=', so such a text is refused below. Otherwise each
    // '=' takes one byte off: "SGk=" gives back two bytes.
    if (padding > 2) break;
    for (int k = 0; k < 3 - padding; ++k) bytes += static_cast<char>(group >> (16 - 8 * k));
    group = 0;
  }
  if (letters % 4 != 0 || padding > 2) throw engine::ContentError("the base64 text is cut off");
  return bytes;
}

// The zeroed base makes zlib use its own memory functions. Do not copy this object, because both
// destructors would end the same stream.
struct Deflater : z_stream {
  Deflater() : z_stream{} {
    if (deflateInit2(this, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipFormat, 8, Z_DEFAULT_STRATEGY))
      throw std::bad_alloc();
  }
  ~Deflater() { deflateEnd(this); }
};
struct Inflater : z_stream {
  Inflater() : z_stream{} {
    if (inflateInit2(this, GzipFormat)) throw std::bad_alloc();
  }
  ~Inflater() { inflateEnd(this); }
};

Bytef* Input(std::string_view bytes) {
  // The cast is safe, because zlib only reads the data.
  return reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
}

}  // namespace

std::string CompressString(std::string_view text) {
  std::string packed;
  // The lowest byte comes first: a length of 300 is stored as 44, 1, 0, 0.
  for (size_t i = 0; i < CountBytes; ++i) packed += static_cast<char>(text.size() >> (8 * i));

  Deflater stream;
  stream.next_in = Input(text);
  stream.avail_in = static_cast<uInt>(text.size());
  // deflateBound needs the initialized stream. It gives enough room for one call with Z_FINISH to
  // write everything. The unused end is cut off afterwards.
  packed.resize(CountBytes + deflateBound(&stream, text.size()));
  stream.next_out = Input(packed) + CountBytes;
  stream.avail_out = static_cast<uInt>(packed.size() - CountBytes);
  deflate(&stream, Z_FINISH);
  packed.resize(CountBytes + stream.total_out);
  return ToBase64(packed);
}

std::string DecompressString(std::string_view compressedText) {
  const std::string packed = FromBase64(compressedText);
  if (packed.size() < CountBytes) throw engine::ContentError("the compressed text is cut off");
  uint32_t count = 0;
  for (size_t i = 0; i < CountBytes; ++i)
    count |= static_cast<uint32_t>(static_cast<uint8_t>(packed[i])) << (8 * i);
  if (count > LongestText)
    throw engine::ContentError(
        fmt::format("it says that it has {} bytes; more than {} are refused", count, LongestText));

  Inflater stream;
  stream.next_in = Input(packed) + CountBytes;
  stream.avail_in = static_cast<uInt>(packed.size() - CountBytes);
  std::string text;
  std::array<char, 1 << 16> chunk;
  int status = Z_OK;
  // Goes on even when `text` already has `count` bytes, because zlib may still have to read the
  // checksum at the end. `text` can exceed `count` by at most one chunk, 65536 bytes.
  while (status == Z_OK && text.size() <= count) {
    stream.next_out = reinterpret_cast<Bytef*>(chunk.data());
    stream.avail_out = chunk.size();
    status = inflate(&stream, Z_NO_FLUSH);
    text.append(chunk.data(), chunk.size() - stream.avail_out);
  }
  if (status != Z_OK && status != Z_STREAM_END)
    throw engine::ContentError("the compressed text is damaged");
  if (text.size() != count)
    throw engine::ContentError(fmt::format("the text has {} {} bytes but says {}",
                                           text.size() > count ? "at least" : "only", text.size(),
                                           count));
  return text;
}

}  // namespace game::StringCompressor
