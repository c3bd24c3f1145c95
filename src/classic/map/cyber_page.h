// The map of the Cyber mode. It shows the levels of one map along a road. The moon shows the reward
// for the last level. The player can drag the road to look at other levels.
#pragma once

#include "classic/map/map_road.h"
#include "engine/scene/scene.h"
#include "ui/kit/kit.h"

namespace classic {

class CyberManager;
class GameLoader;

class CyberMode_MissionVisual final : public engine::Component {
 public:
  enum class CyberLevelState { Checked, Disable, Current };

  // --- set by the template
  engine::Ref<game::Plate> plate;
  engine::Ref<engine::Rectangle> tick, light;

  void UpdateVisual(int number, CyberLevelState state);
  void StandAt(float ahead);
};

/// The reward for finishing a map.
class CyberMode_RewardItem final : public engine::Component {
 public:
  // The picture of the reward. Set by the template.
  engine::Ref<engine::Image> image;
  engine::Ref<engine::Text> name;

  void UpdateRewardItem(const CyberManager& cyber);
};

class CyberPage final : public MapPage {
 public:
  struct MapPlate {
    engine::Ref<engine::Rectangle> all, edge, lock;
    engine::Ref<engine::Text> name;
    engine::Ref<engine::Dashes> progress;
  };

  // --- set by the template
  std::vector<MapPlate> maps;
  std::vector<engine::Ref<CyberMode_MissionVisual>> levels;
  engine::Ref<CyberMode_RewardItem> bonus;
  engine::Ref<engine::Text> name, length;
  engine::Ref<engine::Text> missionTimer;  // seconds on the clock of the next level
  engine::Ref<engine::Button> run;

  void Constructor(CyberManager& cyber, GameLoader& loader);

  void OnDrag(const engine::Touch& touch) override;

 protected:
  void OnStart() override;
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  void ShowMaps();

  CyberManager* _cyber = nullptr;
  GameLoader* _loader = nullptr;
  int _level = 0;
};

}  // namespace classic
