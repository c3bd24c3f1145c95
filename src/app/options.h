// Reads the command line.
#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/device/window.h"
#include "engine/render/quality.h"

namespace app {

/// A screenshot to save after `second` seconds of the game.
struct Shot {
  double second = 0;
  std::filesystem::path file;
};

/// Pretends that some content must be downloaded first.
struct Fetch {
  std::string address;
  float seconds = 0;
  int breaks = 0;  // downloads that fail before one succeeds
};

struct Options {
  engine::WindowMode window = engine::WindowMode::Screen;
  std::optional<int> level;      // none: continues from the save
  std::string trial;             // a level of assets/levels/trials, in place of `level`
  std::string scene;             // scene to open first; none: the normal start
  std::optional<uint64_t> seed;  // none: a different race every time
  // Seconds of game time to run. None: runs until the player closes the game.
  std::optional<double> seconds;
  std::optional<engine::Quality> quality;  // none: chosen for the machine
  bool hasPilot = false;                   // the game plays by itself
  bool isCurious = false;                  // the pilot also presses any button
  std::vector<Shot> shots;                 // sorted by time
  std::filesystem::path sound;             // file to record the sound to; none: plays it
  std::filesystem::path report;            // none: no report
  std::filesystem::path lines;             // file for the lines ridden in won races; none: not kept
  std::filesystem::path data;              // folder of the saves
  std::filesystem::path assets;            // none: the folder beside the program
  std::filesystem::path remoteValues;      // file that replaces the remote values of the settings
  std::vector<Fetch> fetches;
  bool hasNetwork = true;
  bool isDebugMode = false;
  bool wantsHelp = false;
};

/// Says which option is wrong and what it should be.
class OptionError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// Reads the arguments, without the program's name.
Options ReadOptions(std::span<const std::string> arguments);

/// Returns a list of all options with their meaning.
std::string OptionHelp();

}  // namespace app
