// Services of a publisher that the game can use: remote values, the request for a rating, privacy
// and support. This version works on the device alone, without a network.
#pragma once
#include <optional>
#include <string>

#include "engine/async/event.h"

namespace engine {

class SettingsStore;

/// Setting that names a file with remote values. Without it there are none.
inline constexpr const char* RemoteValuesSetting = "RemoteValuesFile";

struct RemoteValues {
  std::string json = "{}";  // object with one value per key
  std::string source;       // file name, for messages
  bool isLoaded = true;     // always true, because the file is read at once
};

class PublisherSdk {
 public:
  static constexpr int Version = 1;

  explicit PublisherSdk(SettingsStore& settings) : _settings(settings) {}

  /// Replaces the file named in the settings, if not empty.
  std::string remoteValuesFile;
  /// Reads the file anew with each call.
  RemoteValues ReadRemoteValues() const;

  /// Raised when the game wants a rating. The user interface then asks the player.
  Event<> RatingAsked;
  void AskForRating() { RatingAsked(); }

  /// Raised when the player wants help. The user interface then opens the help page.
  Event<> SupportAsked;
  void OpenSupport() { SupportAsked(); }

  /// Says whether a privacy law requires the player's consent. None does, because all data stays on
  /// the device. Testers can change that with the remote value "privacy_law_applies".
  std::optional<bool> IsPrivacyLawApplicable() const;
  void RevokePrivacyConsent();

 private:
  SettingsStore& _settings;
};

}  // namespace engine
