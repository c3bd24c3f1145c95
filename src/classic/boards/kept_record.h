// Saves a record as text in the settings, and reads it again. If the text is damaged, the record
// starts empty. The damaged text is kept under a key that ends with ".damaged".
#pragma once
#include <string>

#include "engine/content/record.h"
#include "engine/device/settings_store.h"
#include "engine/log.h"

namespace classic {

template <class Record>
Record ReadKept(engine::SettingsStore& settings, const std::string& key) {
  const std::string text = settings.GetText(key);
  if (text.empty()) return {};
  try {
    return engine::FromJson<Record>(text, key);
  } catch (const engine::ContentError& error) {
    engine::log::Warning("{}; it is kept as {}.damaged", error.what(), key);
    settings.SetText(key + ".damaged", text);
    settings.Delete(key);
    return {};
  }
}

template <class Record>
void Keep(engine::SettingsStore& settings, const std::string& key, const Record& record) {
  settings.SetText(key, engine::ToJson(record));
}

}  // namespace classic
