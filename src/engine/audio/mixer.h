// Manages all sounds that play and passes them to the output, if there is one. Only files of this
// folder use it. Other code uses audio.h and Speaker.
#pragma once
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/audio/openal_output.h"
#include "engine/audio/speaker.h"

namespace engine {

class Mixer {
 public:
  static Mixer& Get();

  bool Open(audio::Output output);
  void Close();
  bool HasOutput() const { return _output != nullptr; }
  /// Updates all sounds to the current time and sends the changes to the output.
  void Update();

  void Play(Speaker& speaker, float start);
  void Play(Speaker& speaker, std::shared_ptr<AudioStream> stream);
  void PlayOneShot(Speaker& speaker, const AudioClip& clip, float factor);
  void Pause(Speaker& speaker);
  void Stop(const Speaker& speaker);
  bool IsPlaying(const Speaker& speaker);
  void ReadSpectrum(const Speaker& speaker, std::span<float> steps);

  void SetPaused(bool isPaused);

  float volume = 1;
  bool isPaused = false;
  Pose ears;
  bool isMirrored = false;
  std::vector<std::pair<std::string, std::unique_ptr<MixerGroup>>> groups;
  std::vector<float> recording;

 private:
  struct Voice {
    Speaker* speaker;
    AudioClip clip;
    std::shared_ptr<AudioStream> stream;  // set for computed sounds and long clips
    double elapsed = 0;                   // current position in the clip, s
    double start = 0;                     // position at which the output started the clip, s
    float factor = 1;
    bool isOneShot = false;
    bool isPaused = false;
    bool isHanded = false;  // true once the sound was passed to the output
    unsigned source = 0;    // number of the sound in the output; 0 if the sound is not audible
    std::optional<float> distance;  // m from the listener in the last frame
    std::optional<float> leaving;   // m/s; positive if the sound moves away from the listener
  };

  void PassTime();
  void LookAfterCard();
  void Silence();
  void Hand(Voice& voice);
  void HearMotion(Voice& voice, float seconds);
  OpenAlOutput::Tuning TuningOf(const Voice& voice) const;
  void End(Voice& voice);
  Voice* MainVoice(const Speaker& speaker);

  std::vector<Voice> _voices;
  std::unique_ptr<OpenAlOutput> _output;
  bool _isRecording = false;
  bool _hasCard = false;    // true if the output is a sound card, which may be unplugged
  double _cardChecked = 0;  // value of _now at the last search for the card
  double _now = 0, _updated = 0;
  double _unrecorded = 0;  // time that is not recorded yet, less than one sample
};

}  // namespace engine
