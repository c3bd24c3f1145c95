/*
 * Loads a complete sound file into memory and then hands out its samples as floats, piece by
 * piece. The constructor looks at the first four bytes: RIFF data goes to OpenWav, and everything
 * else must pass the checksum test before stb_vorbis opens it. Both paths set rate, channels and
 * frames, which are then checked in one place. Read and Seek share a reading position, kept by the
 * decoder for Vorbis and in `_next` for WAV.
 */
#include "engine/audio/sound_file.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <cstring>
#include <fstream>

#include "engine/math.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb_vorbis.h>

namespace engine {
namespace {

constexpr int MostChannels = 2;

// Gives zero if the number would reach past the end, so a header that is cut short yields zeros.
// Copies the bytes because `offset` need not be aligned for the type.
template <class Number>
Number ReadAs(std::span<const unsigned char> bytes, size_t offset) {
  Number number{};
  if (offset + sizeof number <= bytes.size())
    std::memcpy(&number, bytes.data() + offset, sizeof number);
  return number;
}

[[noreturn]] void Refuse(const std::string& path, std::string_view reason) {
  throw std::runtime_error(fmt::format("sound {}: {}", path, reason));
}

/// True if the checksum of every page in an Ogg file is right. The decoder does not check this, and
/// a damaged file would make it read invalid memory.
bool IsWholeOgg(std::span<const unsigned char> bytes) {
  // Entry i is the remainder that byte i leaves, highest bit first. For i = 1, seven shifts move
  // the bit to the top, and the eighth drops it and leaves 0x04c11db7.
  static const auto table = [] {
    std::array<uint32_t, 256> table;
    for (uint32_t i = 0; i < 256; ++i) {
      uint32_t remainder = i << 24;
      for (int bit = 0; bit < 8; ++bit)
        remainder = remainder << 1 ^ (remainder >> 31 ? 0x04c11db7u : 0);
      table[i] = remainder;
    }
    return table;
  }();
  constexpr size_t ChecksumPlace = 22, HeaderLength = 27;
  while (!bytes.empty()) {
    if (bytes.size() < HeaderLength || std::memcmp(bytes.data(), "OggS", 4) != 0) return false;
    const size_t segments = bytes[HeaderLength - 1];
    // A page is its header, one length byte per segment, and the segments. Two segments of 255 and
    // 10 bytes give 27 + 2 + 265 = 294.
    size_t length = HeaderLength + segments;
    if (length > bytes.size()) return false;
    for (size_t i = 0; i < segments; ++i) length += bytes[HeaderLength + i];
    if (length > bytes.size()) return false;
    uint32_t sum = 0;
    for (size_t i = 0; i < length; ++i) {
      // The stored checksum was computed with its own four bytes as zero, so they count as zero
      // here too.
      const bool isChecksum = i >= ChecksumPlace && i < ChecksumPlace + 4;
      sum = sum << 8 ^ table[sum >> 24 ^ (isChecksum ? 0 : bytes[i])];
    }
    if (sum != ReadAs<uint32_t>(bytes, ChecksumPlace)) return false;
    bytes = bytes.subspan(length);
  }
  return true;
}

}  // namespace

SoundFile::SoundFile(const std::string& path) : _path(path) {
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  const auto size = file ? static_cast<std::streamoff>(file.tellg()) : -1;
  // Refuses folders. They can be opened like files, but their size is impossible.
  if (size < 0 || size > INT32_MAX) Refuse(path, "there is no such file");
  // The decoder and `_samples` both point into this buffer, so it must not change after opening.
  _bytes.resize(size);
  file.seekg(0).read(reinterpret_cast<char*>(_bytes.data()), size);
  if (!file) Refuse(path, "cannot be read");

  if (size >= 4 && std::memcmp(_bytes.data(), "RIFF", 4) == 0) {
    OpenWav();
  } else {
    int error = 0;
    if (IsWholeOgg(_bytes))
      _vorbis = stb_vorbis_open_memory(_bytes.data(), static_cast<int>(size), &error, nullptr);
    if (!_vorbis) Refuse(path, "is neither Ogg Vorbis nor WAV, or is damaged");
    const stb_vorbis_info info = stb_vorbis_get_info(_vorbis);
    rate = static_cast<int>(info.sample_rate);
    channels = info.channels;
    frames = static_cast<int>(stb_vorbis_stream_length_in_samples(_vorbis));
  }
  const char* fault = channels < 1 || channels > MostChannels ? "has neither one channel nor two"
                      : frames <= 0                           ? "holds no sound"
                      : rate < 8000 || rate > 192000          ? "has an impossible sample rate"
                                                              : nullptr;
  // The destructor does not run when a constructor throws, so the decoder must be closed here.
  if (fault) {
    if (_vorbis) stb_vorbis_close(_vorbis);
    Refuse(path, fault);
  }
}

SoundFile::~SoundFile() {
  if (_vorbis) stb_vorbis_close(_vorbis);
}

void SoundFile::OpenWav() {
  const std::span<const unsigned char> all = _bytes;
  int bits = 0;
  for (size_t at = 12; at + 8 <= all.size();) {
    const size_t size = ReadAs<uint32_t>(all, at + 4);
    const size_t body = at + 8;
    if (std::memcmp(&all[at], "fmt ", 4) == 0) {
      _isFloat = ReadAs<uint16_t>(all, body) == 3;
      channels = ReadAs<uint16_t>(all, body + 2);
      rate = static_cast<int>(ReadAs<uint32_t>(all, body + 4));
      bits = ReadAs<uint16_t>(all, body + 14);
    } else if (std::memcmp(&all[at], "data", 4) == 0) {
      // Cuts off a chunk that claims more bytes than the file has.
      _samples = all.subspan(body, std::min(size, all.size() - body));
    }
    // Chunks start at even offsets: after 5 bytes of content, one padding byte is skipped.
    at = body + size + size % 2;
  }
  // Without a format chunk, `bits` is still 0, so the file is refused here as well.
  if (bits != (_isFloat ? 32 : 16)) Refuse(_path, "is a WAV of neither 16-bit nor float samples");
  // Drops an incomplete last frame: 10 bytes of 16-bit stereo give 2 frames. With zero channels,
  // `frames` stays 0 and the constructor refuses the file.
  if (channels > 0) frames = static_cast<int>(_samples.size() / (bits / 8) / channels);
}

int SoundFile::Read(float* samples, int wantedFrames) {
  if (_vorbis)
    return stb_vorbis_get_samples_float_interleaved(_vorbis, channels, samples,
                                                    wantedFrames * channels);
  const int count = std::min(wantedFrames, frames - _next);
  for (int i = 0; i < count * channels; ++i) {
    const size_t index = size_t(_next) * channels + i;
    samples[i] = _isFloat ? ReadAs<float>(_samples, index * 4)
                          : ReadAs<int16_t>(_samples, index * 2) / 32768.f;
  }
  _next += count;
  return count;
}

void SoundFile::Seek(int frame) {
  // Keeps `_next` within the file, so that the count in Read cannot become negative.
  frame = std::clamp(frame, 0, frames);
  if (!_vorbis)
    _next = frame;
  else if (frame == 0)
    stb_vorbis_seek_start(_vorbis);
  else
    stb_vorbis_seek(_vorbis, frame);
}

void WriteWav(const std::string& path, std::span<const float> samples, int channels, int rate) {
  std::ofstream file(path, std::ios::binary);
  // The argument's type decides how many bytes are written, hence the explicit types below.
  const auto write = [&](auto number) {
    file.write(reinterpret_cast<const char*>(&number), sizeof number);
  };
  const auto size = static_cast<uint32_t>(samples.size() * 2);
  file << "RIFF";
  // Counts the bytes after this field: 4 for "WAVE", 24 for the format chunk, 8 for the data
  // header, then the samples.
  write(36 + size);
  file << "WAVEfmt ";
  write(uint32_t{16});
  write(uint16_t{1});
  write(static_cast<uint16_t>(channels));
  write(static_cast<uint32_t>(rate));
  write(static_cast<uint32_t>(rate * channels * 2));
  write(static_cast<uint16_t>(channels * 2));
  write(uint16_t{16});
  file << "data";
  write(size);
  // Clamping keeps loud samples from overflowing 16 bits: 1.5 becomes 32767.
  for (float sample : samples)
    write(static_cast<int16_t>(std::lround(Clamp(sample, -1, 1) * 32767)));
  if (!file) throw std::runtime_error(fmt::format("sound {}: cannot be written", path));
}

}  // namespace engine
