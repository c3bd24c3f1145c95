// Reads Ogg Vorbis and WAV (16 bit or float) piece by piece, and writes WAV.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <vector>

struct stb_vorbis;

namespace engine {

class SoundFile {
 public:
  /// Throws an error that names the file and what is wrong with it.
  explicit SoundFile(const std::string& path);
  ~SoundFile();
  SoundFile(const SoundFile&) = delete;

  int rate = 0;
  int channels = 0;
  int frames = 0;  // samples of each channel

  /// Interleaved, -1 to 1. Answers the number of frames read, 0 at the end.
  int Read(float* samples, int wantedFrames);
  void Seek(int frame);

 private:
  void OpenWav();

  std::string _path;
  std::vector<unsigned char> _bytes;  // the file as it is, so that playing never waits for a disk
  stb_vorbis* _vorbis = nullptr;
  // of a WAV
  std::span<const unsigned char> _samples;
  bool _isFloat = false;
  int _next = 0;
};

void WriteWav(const std::string& path, std::span<const float> samples, int channels, int rate);

}  // namespace engine
