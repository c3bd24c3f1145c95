/*
 * Reads remote values from a local file and answers from them whether a privacy law applies.
 * Nothing is cached between the calls.
 */
#include "engine/sdk/publisher_sdk.h"

#include "engine/content/json.h"
#include "engine/device/files.h"
#include "engine/device/settings_store.h"
#include "engine/log.h"

namespace engine {

RemoteValues PublisherSdk::ReadRemoteValues() const {
  RemoteValues values;
  values.source =
      remoteValuesFile.empty() ? _settings.GetText(RemoteValuesSetting) : remoteValuesFile;
  // Without a file name, and also after a failed read, json keeps its default "{}".
  if (values.source.empty()) return values;
  try {
    if (auto text = ReadWholeFile(values.source, LongestJson))
      values.json = std::move(*text);
    else
      log::Error("there is no file {} to take remote values from", values.source);
  } catch (const std::exception& error) {
    log::Error("no remote values: {}", error.what());
  }
  return values;
}

std::optional<bool> PublisherSdk::IsPrivacyLawApplicable() const {
  const Json values = ParseWhatFits(ReadRemoteValues().json).value;
  const Json* value = values.Find(PrivacyLawValue);
  // Accepts true or the number 1. If the key is missing, the result holds false and is not an
  // empty optional.
  return value && (*value == true || *value == 1);
}

void PublisherSdk::RevokePrivacyConsent() {
  log::Info("Privacy: consent revoked");
}

}  // namespace engine
