// Describes the device and the program, for reports and for the player's language.
#pragma once
#include <filesystem>
#include <string>

namespace engine {

/// Platforms on which vibration and sound differ. The desktop program behaves as on Android.
enum class Platform { Editor, Android, IPhone };
inline constexpr Platform ThisPlatform = Platform::Android;

struct DeviceFacts {
  std::string id;        // 32 hexadecimal digits, the same at every start
  std::string model;     // such as "ThinkPad T14"
  std::string system;    // such as "Debian GNU/Linux 12 (bookworm)"
  std::string language;  // such as "German"
  std::string culture;   // such as "de-DE", or "de" without a region
  std::string processor;
  int processorCount = 1;
  int processorFrequency = 0;  // MHz; 0 if unknown
  int memory = 0;              // MB

  static DeviceFacts Read();
};

/// Facts about the game. The program sets them, so that the engine does not depend on one game.
struct AppFacts {
  std::string name;
  std::string id;  // such as "com.example.game"
  std::string version;
  std::string engineVersion;
};

/// True if the text is an http or https address.
bool IsWebAddress(const std::string& address);
/// Opens an address in the player's browser. Returns false if it is not a web address or no browser
/// opens.
bool OpenWebAddress(const std::string& address);
/// Returns the player's folder for pictures.
std::filesystem::path PicturesFolder();
/// Copies a text to the clipboard. Returns false if that fails.
bool CopyText(const std::string& text);

}  // namespace engine
