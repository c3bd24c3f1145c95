// The Cyber mode: races against the clock in a neon city. Its levels are grouped in maps, and each
// level has its own time limit. The player gets a reward for each finished map. After all maps, the
// mode continues with random levels.
#pragma once
#include <string>

#include "classic/levels/level_book.h"
#include "classic/levels/level_manager.h"
#include "classic/purse/gifts.h"

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

class Archive;

struct CyberMapRow {
  RECORD(CyberMapRow);
  FIELD(std::string, Name);
  FIELD(std::vector<LevelRow>, Levels);
  FIELD(Gift, WinBonus);
};
struct CyberMaps {
  RECORD(CyberMaps);
  FIELD(std::vector<CyberMapRow>, Maps);
};

class CyberManager final : public LevelManager {
 public:
  struct Map {
    std::string name;
    std::vector<Accident> levels;
    Gift winBonus;
  };

  CyberManager(PlayedLevel& played, const LevelBook& book, engine::Resources& resources,
               Archive& archive, GiftGiver& giver, game::legacy::FirebaseParameters& parameters);

  Accident GetLevel() override;
  bool HasNumbers() const override { return !IsFullPassed(); }
  void SetProgress(int progress) override;
  void Won(const Accident& level, bool isPerfect) override;

  /// Returns the number of levels won.
  int Progress() const;
  /// Returns the number of finished maps.
  int MapProgress() const;
  bool IsFullPassed() const { return MapProgress() >= static_cast<int>(_maps.size()); }

  /// Returns a map that was just finished, so that the menu can show its reward. Later calls return
  /// none.
  const Map* TakePassedMap() { return std::exchange(_passedMap, nullptr); }

  const std::vector<Map>& Maps() const { return _maps; }
  /// Returns the current map. After the last map, the first one follows again.
  const Map& GetMap() const;
  /// Returns the index of the current level within its map.
  int GetCurrentLevelIndex() const;

 private:
  static constexpr const char* ProgressKey = "CyberProgress";

  /// Returns how many levels the maps before `map` have together.
  int LevelsBefore(int map) const;

  Archive& _archive;
  GiftGiver& _giver;
  std::vector<Map> _maps;
  const Map* _passedMap = nullptr;
};

}  // namespace classic
