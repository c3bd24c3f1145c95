// The missions page in the menu. It has a row for each open mission. Above the rows are the stars
// that the player has earned with missions. The drawing code is in scenes/missions_page.cpp.
#pragma once

#include "classic/missions/mission_list.h"
#include "engine/scene/scene.h"
#include "ui/kit/kit.h"

namespace game {
namespace legacy {
class UISound;
}
}  // namespace game

namespace classic {

class GemParticle;
class MissionBigReward;
class MissionManager;
class PlayerStats;
class UIGemsGenerator;

/// The button that opens the page with the missions. Its badge shows how many missions are
/// finished. If none are finished, it shows how many are new.
class MissionButton : public engine::Component {
 public:
  engine::Ref<game::Plate> badge;  // the badge with the number; set by the template

  void Constructor(MissionManager& missions) { _missions = &missions; }
  void Setup(int unreadCount, int complitedCount);

 protected:
  void OnEnabled() override;

 private:
  MissionManager* _missions = nullptr;
};

/// Shows a mission's progress as a bar of blocks. New blocks shine.
class StageBarProgressRenderer : public engine::Component {
 public:
  static constexpr int MostFragments = 20;

  // --- set by the template
  engine::Ref<engine::Dashes> reached;  // bright blocks for all progress so far
  engine::Ref<engine::Dashes> before;   // white blocks that cover all but the new progress

  void Show(int current, int target, int progress);
};

class MissionRow : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> edge;  // highlights a finished mission
  engine::Ref<engine::Text> description, progress, waitingReward;
  engine::Ref<StageBarProgressRenderer> bar;
  engine::Ref<game::LabelButton> collectButton;
  engine::Ref<engine::Rectangle> waiting;  // visible until the mission is done
  engine::Ref<GemParticle> gems;           // gems that fly to the purse
  engine::Animation<"New"> motion;

  void Constructor(MissionManager& missions) { _missions = &missions; }
  void Show(const Mission& mission);

 protected:
  void OnStart() override;

 private:
  void Close();

  MissionManager* _missions = nullptr;
  const Mission* _mission = nullptr;
};

/// Shows how many stars the player has earned with missions, and the reward for enough stars.
class BigMissionRenderer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> rewardText, progressText;
  engine::Ref<engine::Dashes> stars;
  engine::Ref<engine::Rectangle> track;  // the progress bar; hidden when there are enough stars
  engine::Ref<game::LabelButton> collectButton;
  engine::Ref<UIGemsGenerator> gems;
  engine::Animation<"AddProgress", "Waits"> motion;

  void Constructor(MissionBigReward& reward, PlayerStats& stats, game::legacy::UISound& sound);

 protected:
  void OnStart() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Startup();
  void CollectReward();
  void AddProgress();
  engine::Routine ShowLater();

  MissionBigReward* _reward = nullptr;
  PlayerStats* _stats = nullptr;
  game::legacy::UISound* _sound = nullptr;
};

class MissionMenuWindow : public engine::Component {
 public:
  // --- set by the template
  std::vector<engine::Ref<MissionRow>> rows;

  void Constructor(MissionManager& missions) { _missions = &missions; }

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Refresh();

  MissionManager* _missions = nullptr;
};

}  // namespace classic
