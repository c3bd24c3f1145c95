#include "save/data_provider.h"

#include "engine/log.h"

namespace game::legacy {

namespace fs = std::filesystem;

fs::path DataProvider::PathOf(std::string_view type, std::string_view name) const {
  std::string file = std::string(type) + "_" + std::string(name) + ".json";
  // A name is a name, never a way to another folder.
  for (char& letter : file)
    if (letter == '/' || letter == '\\' || letter == '\0') letter = '_';
  return _folder / file;
}

void DataProvider::Write(const fs::path& path, std::string_view text) const {
  if (_isStopped) {
    engine::log::Warning("Progress save skiped in progress clean mode");
    return;
  }
  fs::create_directories(_folder);
  engine::WriteWholeFile(path, text);
}

void DataProvider::DeleteAll() const {
  std::error_code absent;
  std::vector<fs::path> files;
  for (const auto& entry : fs::recursive_directory_iterator(_folder, absent))
    if (entry.path().extension() == ".json") files.push_back(entry.path());
  for (const auto& file : files) fs::remove(file);
}

}  // namespace game::legacy
