// Where else missions are seen: before a run, on the road when one moves, and in the menu after it.
// Beside them, after a run, what makes its level perfect.
// Their looks are in scenes/mission_displays.cpp.
#pragma once
#include <map>
#include <vector>

#include "classic/missions/conditions_progress.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "ui/element_motions.h"

namespace engine {
class Resources;
}
namespace game {
class Race;
}

namespace classic {

class MissionManager;
class PlayedLevel;
class Run;
class WinConditions;
struct Mission;

// --- before a run

struct MissionInfoCompact {
  engine::Ref<engine::Rectangle> line;
  engine::Ref<engine::Text> name, progress;

  void Startup(const Mission& mission);
};

/// On a loading screen: the open missions that can be done in the run that comes.
class LoadingScreenMissions : public engine::Component {
 public:
  std::vector<MissionInfoCompact> lines;  // set by the template

  void Constructor(MissionManager& missions, ConditionsProgress& conditions, PlayedLevel& played,
                   engine::Resources& resources);
  void Startup();

 private:
  MissionManager* _missions = nullptr;
  ConditionsProgress* _conditions = nullptr;
  PlayedLevel* _played = nullptr;
  engine::Resources* _resources = nullptr;
};

// --- on the road

/// A line that comes up when a mission has moved, and goes after a while. The newest comes first.
class UIConditionProgressShower : public engine::Component {
 public:
  // --- set by the template
  float maxShowTime = 2;  // s
  engine::Ref<engine::Text> description, progress;
  engine::Ref<engine::Dashes> bar;
  engine::Ref<engine::Image> tick;
  engine::Animation<"Shown"> motion;

  void Constructor(MissionManager& missions, ConditionsProgress& conditions, game::Race& race);

  void Add(const Mission& mission);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void TrackedMissionChanged(const ConditionsProgress::Results& changed);
  void Show(const Mission& mission);
  bool IsThrown() const;

  MissionManager* _missions = nullptr;
  ConditionsProgress* _conditions = nullptr;
  game::Race* _race = nullptr;
  std::map<const Mission*, int> _known;  // how each stood when somebody last looked
  std::vector<const Mission*> _queue;
  const Mission* _showing = nullptr;
  float _showTime = 0;  // s left
};

// --- after it

struct ConditionRenderer {
  engine::Ref<engine::Rectangle> line;
  engine::Ref<engine::Text> text;
  engine::Ref<engine::Image> tick;

  void Show(const ComplitionCondition& condition);
};

/// In the result of a campaign run: the way, and what else was to be done. What is done comes
/// first.
class ConditionListRenderer : public engine::Component {
 public:
  // --- set by the template
  std::vector<ConditionRenderer> lines;
  float delay = 0.3f;  // s between two of them

  void Constructor(Run& run, PlayedLevel& played, WinConditions& conditions);
  void Show() { ShowOneByOne(); }

 private:
  engine::Routine ShowOneByOne();

  Run* _run = nullptr;
  PlayedLevel* _played = nullptr;
  WinConditions* _conditions = nullptr;
};

/// In the menu: how far each mission has come in the last run, one after the other.
class MissionProgressShower : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<game::TimedMover> infoObject;  // hidden at first, where it will be seen
  engine::Ref<engine::Text> name, progress;

  void Constructor(MissionManager& missions) { _missions = &missions; }

  /// All that have moved since the run began; then none until the next one.
  engine::Routine Show();

 protected:
  void OnCreated() override;

 private:
  engine::Routine ShowProgress(const Mission* mission, int oldValue);

  MissionManager* _missions = nullptr;
  engine::Vector2 _home{0, 0};
};

}  // namespace classic
