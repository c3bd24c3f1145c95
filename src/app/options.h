// What was asked for on the command line.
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

/// A picture to save when the game has run for so long.
struct Shot {
  double second = 0;
  std::filesystem::path file;
};

/// Content that is to be downloaded before it can be used.
struct Fetch {
  std::string address;
  float seconds = 0;
  int breaks = 0;  // so many tries fail before it comes
};

struct Options {
  engine::WindowMode window = engine::WindowMode::Screen;
  std::optional<int> level;                // none: where the player left off
  std::string trial;                       // in its place: one of assets/levels/trials
  std::string scene;                       // opened first; none: the game as it ships
  std::optional<uint64_t> seed;            // none: another race every time
  std::optional<double> seconds;           // of game time; none: until the player leaves
  std::optional<engine::Quality> quality;  // none: what suits the machine
  bool hasPilot = false;                   // rides by itself
  bool isCurious = false;                  // and presses any button
  std::vector<Shot> shots;                 // the earliest first
  std::filesystem::path sound;             // none: it is played, not kept
  std::filesystem::path report;            // none: no report
  std::filesystem::path lines;             // none: nobody keeps the lines of won races
  std::filesystem::path data;              // where progress is kept
  std::filesystem::path assets;            // none: those beside the program
  std::filesystem::path remoteValues;      // none: those of the settings
  std::vector<Fetch> fetches;
  bool hasNetwork = true;
  bool isDebugMode = false;
  bool wantsHelp = false;
};

/// The text says which option is wrong and what it should be.
class OptionError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// Without the program's own name.
Options ReadOptions(std::span<const std::string> arguments);

/// Every option with its meaning.
std::string OptionHelp();

}  // namespace app
