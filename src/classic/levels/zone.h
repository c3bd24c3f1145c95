// A zone is a part of the campaign and a page of its map. It remembers which levels are open, won,
// or won without damage, and where patients were rescued. Each zone is saved in its own file.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"

namespace classic {

class Archive;

/// The saved progress of a zone. Levels have the same numbers as in the campaign.
struct ZoneData {
  static constexpr auto SavedAs = "ZoneData";
  RECORD(ZoneData);
  FIELD(int, _progress) = 0;  // number of open levels at the time of saving
  FIELD(bool, _isOpen) = false;
  FIELD(std::vector<int>, _ids);
  FIELD(std::vector<int>, _idsComplited);
  FIELD(std::vector<int>, _idsPerfect);
  FIELD(std::vector<int>, _idsRescued);
};

class Zone {
 public:
  /// Loads the zone's progress. If the zone is open, its first level is open as well.
  Zone(Archive& archive, std::string name, int firstLevel, int levelCount);

  const std::string& Name() const { return _name; }
  int FirstLevel() const { return _first; }
  int LevelCount() const { return _count; }
  bool Holds(int level) const { return level >= _first && level < _first + _count; }

  bool IsOpen() const { return _data._isOpen; }
  /// Returns the number of open levels.
  int Progress() const { return static_cast<int>(_data._ids.size()); }
  /// Returns the number of won levels.
  int WonCount() const { return static_cast<int>(_data._idsComplited.size()); }
  bool IsOpened(int level) const;
  bool IsComplited(int level) const;
  bool IsPerfect(int level) const;
  bool IsRescued(int level) const;

  /// Opens a level and saves the zone. Returns false if the level was already open. The next three
  /// functions work in the same way, for won, perfect and rescued levels.
  bool OpenID(int level) { return Remember(_data._ids, level); }
  bool CompliteLevel(int level) { return Remember(_data._idsComplited, level); }
  bool SetAsPerfect(int level) { return Remember(_data._idsPerfect, level); }
  bool SetAsRescued(int level) { return Remember(_data._idsRescued, level); }
  void Open();

 private:
  bool Remember(std::vector<int>& levels, int level);
  void Save();

  Archive& _archive;
  std::string _name;
  int _first, _count;
  ZoneData _data;
};

}  // namespace classic
