// A stretch of the campaign, a page of its map: which of its levels are open, won, won without a
// scratch, and where patients were rescued. Each zone has a file of its own.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"

namespace classic {

class Archive;

/// As it lies in the file. Levels are numbered through the whole campaign.
struct ZoneData {
  static constexpr auto SavedAs = "ZoneData";
  RECORD(ZoneData);
  FIELD(int, _progress) = 0;  // levels that were open when it was saved
  FIELD(bool, _isOpen) = false;
  FIELD(std::vector<int>, _ids);
  FIELD(std::vector<int>, _idsComplited);
  FIELD(std::vector<int>, _idsPerfect);
  FIELD(std::vector<int>, _idsRescued);
};

class Zone {
 public:
  /// Reads what is known of it. Its first level is open as soon as the zone is.
  Zone(Archive& archive, std::string name, int firstLevel, int levelCount);

  const std::string& Name() const { return _name; }
  int FirstLevel() const { return _first; }
  int LevelCount() const { return _count; }
  bool Holds(int level) const { return level >= _first && level < _first + _count; }

  bool IsOpen() const { return _data._isOpen; }
  /// Levels that are open.
  int Progress() const { return static_cast<int>(_data._ids.size()); }
  bool IsOpened(int level) const;
  bool IsComplited(int level) const;
  bool IsPerfect(int level) const;
  bool IsRescued(int level) const;

  /// These tell whether it is new. Each change is saved.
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
