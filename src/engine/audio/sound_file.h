// Reads Ogg Vorbis and WAV (16 bit or float) in pieces, and writes WAV.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <vector>

struct stb_vorbis;

namespace engine {

class SoundFile {
 public:
  /// Opens a file. Throws an error that names the file and the problem.
  explicit SoundFile(const std::string& path);
  ~SoundFile();
  SoundFile(const SoundFile&) = delete;

  int rate = 0;
  int channels = 0;
  int frames = 0;  // number of samples in each channel

  /// Reads samples (-1 to 1), with the channels in turn. Returns the number of frames read, or 0 at
  /// the end.
  int Read(float* samples, int wantedFrames);
  void Seek(int frame);

 private:
  void OpenWav();

  std::string _path;
  // The whole file is in memory, so that playing never waits for the disk.
  std::vector<unsigned char> _bytes;
  stb_vorbis* _vorbis = nullptr;
  // --- for WAV
  std::span<const unsigned char> _samples;
  bool _isFloat = false;
  int _next = 0;
};

void WriteWav(const std::string& path, std::span<const float> samples, int channels, int rate);

}  // namespace engine
