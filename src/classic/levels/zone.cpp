/*
 * Keeps a zone's progress as lists of level numbers and saves the zone after each change. All four
 * lists go through Remember, which keeps them free of duplicates.
 */
#include "classic/levels/zone.h"

#include <algorithm>

#include "classic/purse/archive.h"

namespace classic {

namespace {
bool Has(const std::vector<int>& levels, int level) {
  return std::ranges::find(levels, level) != levels.end();
}
}  // namespace

Zone::Zone(Archive& archive, std::string name, int firstLevel, int levelCount)
    : _archive(archive), _name(std::move(name)), _first(firstLevel), _count(levelCount) {
  _archive.TryLoad(_data, _name);
  // Runs for closed zones too, so Progress() is at least 1. The addition is not written until the
  // next Save().
  if (!Has(_data._ids, _first)) _data._ids.push_back(_first);
}

bool Zone::IsOpened(int level) const {
  // An open level in a closed zone does not count as opened.
  return IsOpen() && Has(_data._ids, level);
}
bool Zone::IsComplited(int level) const {
  return Has(_data._idsComplited, level);
}
bool Zone::IsPerfect(int level) const {
  return Has(_data._idsPerfect, level);
}
bool Zone::IsRescued(int level) const {
  return Has(_data._idsRescued, level);
}

void Zone::Open() {
  if (IsOpen()) return;
  _data._isOpen = true;
  Save();
}

bool Zone::Remember(std::vector<int>& levels, int level) {
  if (Has(levels, level)) return false;
  levels.push_back(level);
  Save();
  return true;
}

void Zone::Save() {
  _data._progress = Progress();
  _archive.Save(_data, _name);
}

}  // namespace classic
