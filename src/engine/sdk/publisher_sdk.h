// Services of a publisher that the game can use: remote values, the request for a rating, privacy
// and support. This version needs no network.
#pragma once
#include <optional>
#include <string>

#include "engine/async/event.h"

namespace engine {

class SettingsStore;

/// Name of the setting that contains the file with remote values. Without this setting, there are
/// no remote values.
inline constexpr const char* RemoteValuesSetting = "RemoteValuesFile";

/// Name of the remote value with which testers can pretend that a privacy law applies.
inline constexpr const char* PrivacyLawValue = "privacy_law_applies";

struct RemoteValues {
  std::string json = "{}";  // an object with one value for each key
  std::string source;       // name of the file, for messages
  bool isLoaded = true;     // false during a download; this version never downloads
};

class PublisherSdk {
 public:
  static constexpr int Version = 1;

  explicit PublisherSdk(SettingsStore& settings) : _settings(settings) {}

  /// If not empty, this file is used instead of the file in the settings.
  std::string remoteValuesFile;
  /// Reads the remote values. Each call reads the file again.
  RemoteValues ReadRemoteValues() const;

  /// Raised when the game wants a rating. The user interface then asks the player.
  Event<> RatingAsked;
  void AskForRating() { RatingAsked(); }

  /// Raised when the player wants help. The user interface then opens the help page.
  Event<> SupportAsked;
  void OpenSupport() { SupportAsked(); }

  /// True if a privacy law requires the player's consent. Normally it is false, because all data
  /// stays on the device. Testers can change it with PrivacyLawValue.
  std::optional<bool> IsPrivacyLawApplicable() const;
  void RevokePrivacyConsent();

 private:
  SettingsStore& _settings;
};

}  // namespace engine
