// What the game can say about the machine it runs on, and about itself.
#pragma once
#include <filesystem>
#include <string>

namespace engine {

/// Where rules differ by platform, all ask this one. The desktop plays by the rules of the first
/// phone kind; it is never the editor.
enum class Platform { Editor, Android, IPhone };
inline constexpr Platform ThisPlatform = Platform::Android;

struct DeviceFacts {
  std::string id;        // 32 hexadecimal digits, the same at every start; tells nothing else
  std::string model;     // "ThinkPad T14"
  std::string system;    // "Debian GNU/Linux 12 (bookworm)"
  std::string language;  // "German"
  std::string culture;   // "de-DE"; "de" without a region
  std::string processor;
  int processorCount = 1;
  int processorFrequency = 0;  // MHz; 0: not known
  int memory = 0;              // MB

  static DeviceFacts Read();
};

/// Said by the program, so that the engine need not know which game it carries.
struct AppFacts {
  std::string name;
  std::string id;  // "com.example.game"
  std::string version;
  std::string engineVersion;
};

/// What a browser opens, and no file or program of the device.
bool IsWebAddress(const std::string& address);
/// In the player's browser. False if the address is no web address or there is no browser.
bool OpenWebAddress(const std::string& address);
/// Where the player looks for his pictures.
std::filesystem::path PicturesFolder();
/// For the player to paste elsewhere. False if there is no place for it.
bool CopyText(const std::string& text);

}  // namespace engine
