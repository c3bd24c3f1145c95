// The neon city against the clock: maps of some levels, each level with a time of its own. After
// the last level of a map comes its bonus; when all maps are passed, any level may come.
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

  /// Levels and maps passed.
  int Progress() const;
  int MapProgress() const;
  bool IsFullPassed() const { return MapProgress() >= static_cast<int>(_maps.size()); }

  /// The map whose last level has just been won, for whoever tells of its prize. None: nothing is
  /// to be told any more.
  const Map* TakePassedMap() { return std::exchange(_passedMap, nullptr); }

  const std::vector<Map>& Maps() const { return _maps; }
  /// The one that is ridden now; the first again when all are passed.
  const Map& GetMap() const;
  /// Within its map.
  int GetCurrentLevelIndex() const;

 private:
  static constexpr const char* ProgressKey = "CyberProgress";

  /// In all maps before this one.
  int LevelsBefore(int map) const;

  Archive& _archive;
  GiftGiver& _giver;
  std::vector<Map> _maps;
  const Map* _passedMap = nullptr;
};

}  // namespace classic
