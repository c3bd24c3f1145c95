// What else a publisher's kit does for a game: values set from afar, the question for a rating,
// privacy, support. This one lives on the device and asks nobody.
#pragma once
#include <optional>
#include <string>

#include "engine/async/event.h"

namespace engine {

class SettingsStore;

/// Names a file with values for this run. Without it there are none.
inline constexpr const char* RemoteValuesSetting = "RemoteValuesFile";

struct RemoteValues {
  std::string json = "{}";  // one value a key
  std::string source;       // the file, for messages
  bool isLoaded = true;     // nobody has to wait
};

class PublisherSdk {
 public:
  static constexpr int Version = 1;

  explicit PublisherSdk(SettingsStore& settings) : _settings(settings) {}

  /// Counts in place of the setting.
  std::string remoteValuesFile;
  /// Read anew each time.
  RemoteValues ReadRemoteValues() const;

  /// The interface listens and shows the question.
  Event<> RatingAsked;
  void AskForRating() { RatingAsked(); }

  /// The same for the page with help.
  Event<> SupportAsked;
  void OpenSupport() { SupportAsked(); }

  /// None: nobody can tell. The game keeps everything on the device, so no law asks for consent.
  /// The remote value "privacy_law_applies" says otherwise, for testers.
  std::optional<bool> IsPrivacyLawApplicable() const;
  void RevokePrivacyConsent();

 private:
  SettingsStore& _settings;
};

}  // namespace engine
