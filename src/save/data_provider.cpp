/*
 * Turns records into JSON text and back, and passes that text to and from the save folder. Saved
 * text goes through SaveText, where the stop flag can hold it back. Loading fills the record from
 * the texts found for the file, and writes the record again if the file was not whole.
 */
#include "save/data_provider.h"

#include "engine/log.h"

namespace game::legacy {

std::string DataProvider::FileOf(std::string_view type, std::string_view name) {
  std::string file = std::string(type) + "_" + std::string(name) + ".json";
  // Replaces characters that could lead to another folder.
  for (char& letter : file)
    if (letter == '/' || letter == '\\' || letter == '\0') letter = '_';
  // An empty name still leaves the underscore, as in "ZoneData_.json", and IsRecord depends on it.
  return file;
}

bool DataProvider::IsRecord(std::string_view file) {
  return engine::SaveFolder::IsName(file) && file.ends_with(".json") && file.find('_') > 0 &&
         file.find('_') != file.npos;
}

bool DataProvider::SaveText(std::string_view file, std::string text,
                            engine::SaveFolder::Former former) const {
  if (_isStopped) {
    engine::log::Warning("Progress save skiped in progress clean mode");
    // Reports success, so that callers do not take the deliberate stop for a failed write.
    return true;
  }
  return _saves.Write(file, std::move(text), former);
}

std::string DataProvider::TextOf(const engine::RecordType& type, const void* record,
                                 const std::string& file) const {
  return engine::KeepUnknown(engine::detail::Write(type, record, {}), _saves.Newest(file));
}

bool DataProvider::TryLoad(const engine::RecordType& type, void* record, const std::string& file,
                           bool mustBeWhole) const {
  const auto found = _saves.Read(file);
  if (mustBeWhole && !found.isWhole) return false;
  int fields = 0;
  for (const std::string& text : found.texts) {
    const auto salvage = engine::ReadWhatFits(type, record, text, file);
    for (const auto& complaint : salvage.complaints) engine::log::Warning("{}", complaint);
    if (mustBeWhole && !salvage.complaints.empty()) return false;
    fields += salvage.fields;
  }
  // If no field was readable, nothing is written, so default values never replace the damaged
  // file. The load counts as successful even if this write fails.
  if (fields > 0 && !found.isWhole) SaveText(file, engine::detail::Write(type, record, {}));
  return fields > 0;
}

}  // namespace game::legacy
