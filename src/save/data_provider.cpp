#include "save/data_provider.h"

#include "engine/log.h"

namespace game::legacy {

namespace fs = std::filesystem;

std::string DataProvider::FileOf(std::string_view type, std::string_view name) {
  std::string file = std::string(type) + "_" + std::string(name) + ".json";
  // A name is a name, never a way to another folder.
  for (char& letter : file)
    if (letter == '/' || letter == '\\' || letter == '\0') letter = '_';
  return file;
}

void DataProvider::SaveText(std::string_view file, std::string_view text) const {
  if (_isStopped) {
    engine::log::Warning("Progress save skiped in progress clean mode");
    return;
  }
  if (_folder.empty()) return;
  fs::create_directories(_folder);
  engine::WriteWholeFile(_folder / file, text);
}

void DataProvider::Delete(std::string_view file) const {
  if (!_folder.empty()) fs::remove(_folder / file);
}

void DataProvider::DeleteAll() const {
  std::error_code absent;
  std::vector<fs::path> files;
  for (const auto& entry : fs::recursive_directory_iterator(_folder, absent))
    if (entry.path().extension() == ".json") files.push_back(entry.path());
  for (const auto& file : files) fs::remove(file);
}

}  // namespace game::legacy
