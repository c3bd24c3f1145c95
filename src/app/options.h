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

/// Pretends that some content must be downloaded first. For tests.
struct Fetch {
  std::string address;
  float seconds = 0;
  int breaks = 0;  // number of downloads that fail before one succeeds
};

struct Options {
  engine::WindowMode window = engine::WindowMode::Screen;
  std::optional<int> level;      // if not set, continues the saved game
  std::string trial;             // a level of assets/levels/trials, used instead of `level`
  std::string scene;             // scene that is opened first; if empty, the normal start
  std::optional<uint64_t> seed;  // if not set, each race is different
  // Seconds of game time to run. If not set, runs until the player closes the game.
  std::optional<double> seconds;
  std::optional<engine::Quality> quality;  // if not set, depends on the computer
  bool hasPilot = false;                   // the game plays by itself
  bool isCurious = false;                  // the pilot also presses any button
  std::vector<Shot> shots;                 // sorted by time
  // File in which the sound is recorded; if empty, the sound is played.
  std::filesystem::path sound;
  std::filesystem::path report;  // if empty, no report is written
  // File for the paths ridden in won races; if empty, they are not saved.
  std::filesystem::path lines;
  std::filesystem::path data;          // folder of the saved games
  std::filesystem::path assets;        // if empty, the folder beside the program
  std::filesystem::path remoteValues;  // file that replaces the remote values of the settings
  std::vector<Fetch> fetches;
  bool hasNetwork = true;
  bool isDebugMode = false;
  bool wantsHelp = false;
};

/// An error in the command line. Its text names the wrong option and explains what it should be.
class OptionError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// Reads the arguments, without the program's name.
Options ReadOptions(std::span<const std::string> arguments);

/// Returns a list of all options with their meaning.
std::string OptionHelp();

}  // namespace app
