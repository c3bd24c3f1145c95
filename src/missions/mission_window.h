// The open missions, a row each, and above them the track that every passed one fills. Its look is
// in templates/mission_window.cpp.
#pragma once
#include <array>
#include <vector>

#include "missions/mission_service.h"
#include "ui/kit/kit.h"
#include "ui/window_base.h"

namespace game {

class CollectedMissionService;
struct RewardSlot;

/// One row. It stays where it is and shows whichever mission has its slot.
class MissionView : public engine::Component {
 public:
  static constexpr float LetterSize = 60;  // of the description; less where it has no room

  // --- set by the template
  engine::Ref<engine::Rectangle> edge;  // round what is done
  engine::Ref<engine::Text> description, progress, waitingReward;
  engine::Ref<engine::Dashes> dashes;
  engine::Ref<LabelButton> collectButton, skipButton;
  engine::Ref<engine::Rectangle> waiting;  // what is seen until it is done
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

/// The track with its three rewards. The next one stands in the sun; when it waits to be taken, the
/// sun glows, and a touch on it or on the plate takes it.
class MissionProgressBar : public engine::Component {
 public:
  static constexpr int TrackLength = 15;  // missions

  struct Reward {
    engine::Ref<engine::Button> button;  // holds all of it
    engine::Ref<Plate> plate;
    engine::Ref<engine::Image> tick;
    engine::Ref<engine::Rectangle> below;  // its amount
    engine::Ref<engine::Image> sign;
    engine::Ref<engine::Text> amount;
  };

  // --- set by the template
  engine::Ref<engine::Dashes> fullBarImage;
  std::array<Reward, 3> rewards;  // moved along the bar to the dash of their `Level`
  engine::Ref<engine::Image> nextSign;
  engine::Ref<engine::Text> nextReward;
  engine::Ref<engine::Button> sun;
  engine::Animation<"Waits", "Taken"> motion;

  void Constructor(CollectedMissionService& collected) { _collected = &collected; }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Refresh();
  void CollectReward();
  float Share() const;
  /// The first that was not taken yet.
  int Next() const;

  CollectedMissionService* _collected = nullptr;
};

class MissionWindow : public WindowBase {
 public:
  // --- set by the template
  std::vector<engine::Ref<MissionView>> rows;  // one a slot

  void Constructor(MissionService& missions) { _missions = &missions; }

 protected:
  void Initialize() override;

 private:
  void Refresh();
  void WriteAlike();

  MissionService* _missions = nullptr;
};

}  // namespace game
