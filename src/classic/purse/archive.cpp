#include "classic/purse/archive.h"

#include <algorithm>

#include "engine/log.h"

namespace classic {

Archive::Archive(game::legacy::DataProvider& files, engine::SettingsStore& settings)
    : _files(files), _settings(settings) {
  // If the list of changes is missing or damaged, drops all changes. Writing only some of them
  // would do more harm: the player could have paid for something without getting it.
  if (!_files.TryLoadWhole(_unfinished)) {
    _unfinished = {};
    _files.Delete(_files.FileOf<UnfinishedSave>(""));
    return;
  }
  // Drops changes to files that are not the game's own. Another program may have put them into the
  // list.
  std::erase_if(_unfinished.Places, [](const SavedPlace& place) {
    return place.Kind == PlaceKind::File && !game::legacy::DataProvider::IsRecord(place.Name);
  });
  engine::log::Info("The program was cut off; its last changes are written to their files now");
  WriteFiles();
}

void Archive::Save(const engine::RecordType& type, const void* record, const std::string& file) {
  Put({.Kind = PlaceKind::File, .Name = file, .Content = _files.TextOf(type, record, file)});
}

bool Archive::TryLoad(const engine::RecordType& type, void* record, const std::string& file) const {
  const SavedPlace* waiting = Find(PlaceKind::File, file);
  if (!waiting) return _files.TryLoad(type, record, file);
  return engine::ReadWhatFits(type, record, waiting->Content, file).fields > 0;
}

int Archive::GetInt(const std::string& key, int missing) const {
  const SavedPlace* waiting = Find(PlaceKind::Number, key);
  return waiting ? waiting->Number : _settings.GetInt(key, missing);
}

int Archive::GetCount(const std::string& key) const {
  constexpr int HighestCount = 1'000'000'000;  // low enough that sums cannot overflow
  return std::clamp(GetInt(key), 0, HighestCount);
}

float Archive::GetFloat(const std::string& key) const {
  const SavedPlace* waiting = Find(PlaceKind::Measure, key);
  return waiting ? waiting->Measure : _settings.GetFloat(key);
}

std::string Archive::GetText(const std::string& key) const {
  const SavedPlace* waiting = Find(PlaceKind::Text, key);
  return waiting ? waiting->Content : _settings.GetText(key);
}

void Archive::SetInt(const std::string& key, int value) {
  Put({.Kind = PlaceKind::Number, .Name = key, .Number = value});
}

void Archive::SetFloat(const std::string& key, float value) {
  Put({.Kind = PlaceKind::Measure, .Name = key, .Measure = value});
}

void Archive::SetText(const std::string& key, std::string text) {
  Put({.Kind = PlaceKind::Text, .Name = key, .Content = std::move(text)});
}

const SavedPlace* Archive::Find(PlaceKind kind, const std::string& name) const {
  const auto found = std::ranges::find_if(_unfinished.Places, [&](const SavedPlace& place) {
    return place.Kind == kind && place.Name == name;
  });
  return found == _unfinished.Places.end() ? nullptr : &*found;
}

void Archive::Put(SavedPlace place) {
  std::erase_if(_unfinished.Places, [&](const SavedPlace& older) {
    return older.Kind == place.Kind && older.Name == place.Name;
  });
  _unfinished.Places.push_back(std::move(place));
  _isListed = false;
  WriteList();
}

/// Writes the list, if it has new changes. Returns true if all changes are safe.
bool Archive::WriteList() {
  if (_waiting > 0) return false;
  if (!_isListed) _isListed = _files.SaveWithoutBackup(_unfinished);
  return _isListed;
}

void Archive::WriteFiles() {
  auto& places = _unfinished.Places;
  if (places.empty()) return;
  // If one of the files cannot be written, all changes stay in the list.
  const bool isSaved = WriteList() &&
                       std::ranges::all_of(places, [this](auto& place) { return Write(place); }) &&
                       _settings.Flush() && _files.Delete(_files.FileOf<UnfinishedSave>(""));
  if (isSaved) places.clear();
}

bool Archive::Write(const SavedPlace& place) {
  if (place.Kind == PlaceKind::File) return _files.SaveText(place.Name, place.Content);
  if (_files.IsStopped()) return true;  // all data was wiped, nothing may be written any more
  if (place.Kind == PlaceKind::Number)
    _settings.SetInt(place.Name, place.Number);
  else if (place.Kind == PlaceKind::Measure)
    _settings.SetFloat(place.Name, place.Measure);
  else if (place.Kind == PlaceKind::Text)
    _settings.SetText(place.Name, place.Content);
  return true;
}

}  // namespace classic
