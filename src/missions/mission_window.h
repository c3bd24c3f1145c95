// Shows the open missions in rows. Above the rows is the reward track. Each collected mission fills
// a part of the track. templates/mission_window.cpp defines the look.
#pragma once
#include <array>

#include "missions/mission_service.h"
#include "ui/kit/kit.h"
#include "ui/window_base.h"

namespace game {

class CollectedMissionService;

/// A row of the window, for one of the open missions.
class MissionView : public engine::Component {
 public:
  // Letter size of a mission's description. Long texts are smaller.
  static constexpr float LetterSize = 60;

  // --- set by the template
  engine::Ref<engine::Rectangle> edge;  // frame around a finished mission
  engine::Ref<engine::Text> description, progress, waitingReward;
  engine::Ref<engine::Dashes> dashes;
  engine::Ref<LabelButton> collectButton, skipButton;
  engine::Ref<engine::Rectangle> waiting;  // visible until the mission is finished
  engine::Animation<"New"> motion;

  void Constructor(MissionService& missions) { _missions = &missions; }
  void Show(const Mission& mission);

 protected:
  void OnStart() override;

 private:
  void PassMission() { _missions->Pass(_mission); }
  void SkipMission() { _missions->Skip(_mission); }

  MissionService* _missions = nullptr;
  Mission _mission{};
};

/// The track with its three rewards. The next reward is shown in front of a sun, which glows when
/// the player can collect the reward. The player collects it with a tap on the sun or on the
/// reward.
class MissionProgressBar : public engine::Component {
 public:
  static constexpr int TrackLength = 15;  // number of missions that fill the whole track

  struct Reward {
    engine::Ref<engine::Button> button;  // parent of the reward's other parts
    engine::Ref<Plate> plate;
    engine::Ref<engine::Image> tick;
    engine::Ref<engine::Rectangle> below;  // contains `sign` and `amount`
    engine::Ref<engine::Image> sign;
    engine::Ref<engine::Text> amount;
  };

  // --- set by the template
  engine::Ref<engine::Dashes> fullBarImage;
  // Each reward is placed on the bar at the number of missions that it needs.
  std::array<Reward, 3> rewards;
  engine::Ref<engine::Image> nextSign;
  engine::Ref<engine::Text> nextReward;
  engine::Ref<engine::Button> sun;
  engine::Animation<"Waits", "Taken"> motion;

  void Constructor(CollectedMissionService& collected) { _collected = &collected; }

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  void Refresh();
  void CollectReward();
  float Share() const;
  /// Returns the index of the first reward that the player has not collected.
  int Next() const;

  CollectedMissionService* _collected = nullptr;
};

class MissionWindow : public WindowBase {
 public:
  // --- set by the template
  std::vector<engine::Ref<MissionView>> rows;  // one row for each open mission

  void Constructor(MissionService& missions) { _missions = &missions; }

 protected:
  void Initialize() override;

 private:
  void Refresh();
  void UseOneLetterSize();

  MissionService* _missions = nullptr;
};

}  // namespace game
