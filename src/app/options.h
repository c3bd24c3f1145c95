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

/// A screenshot that is saved after `second` seconds of the game.
struct Shot {
  double second = 0;
  std::filesystem::path file;
};

/// A download that the game only pretends to need. For tests.
struct Fetch {
  std::string address;
  float seconds = 0;
  int breaks = 0;  // number of times that the download fails before it succeeds
};

struct Options {
  engine::WindowMode window = engine::WindowMode::Screen;
  std::optional<int> level;  // level to start, counted from 0; if not set, continues the saved game
  // Name of a level in assets/levels/trials, which is started instead of `level`.
  std::string trial;
  std::string scene;  // scene that is opened first; if empty, the game starts as usual
  // Start value of all random numbers. If not set, each race is different.
  std::optional<uint64_t> seed;
  // Seconds after which the game ends. If not set, runs until the player closes it.
  std::optional<double> seconds;
  std::optional<engine::Quality> quality;  // if not set, the game chooses what the computer can do
  bool hasPilot = false;                   // if true, the game plays by itself
  bool isCurious = false;  // if true, the pilot presses any button, not only those to the next race
  std::vector<Shot> shots;  // sorted by time
  // File to which the sound is written. If empty, the sound is played instead.
  std::filesystem::path sound;
  std::filesystem::path report;  // file for the report about this run; if empty, there is no report
  // File for the paths that were ridden in won races. If empty, they are not saved.
  std::filesystem::path lines;
  std::filesystem::path data;          // folder of the saved games
  std::filesystem::path assets;        // if empty, the folder beside the program
  std::filesystem::path remoteValues;  // file with values that replace the remote values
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

/// Reads the options from the command line. `arguments` must not contain the program's name.
Options ReadOptions(std::span<const std::string> arguments);

/// Returns a list of all options with their meaning.
std::string OptionHelp();

}  // namespace app
