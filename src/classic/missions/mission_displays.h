// Shows missions outside their page: before a run, on the road when a mission has progressed, and
// in the menu after the run. A won run also lists the conditions for a perfect level. The drawing
// code is in scenes/mission_displays.cpp.
#pragma once

#include "classic/missions/conditions_progress.h"
#include "classic/missions/mission_list.h"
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

// --- before a run

struct MissionInfoCompact {
  engine::Ref<engine::Rectangle> line;
  engine::Ref<engine::Text> name, progress;

  void Startup(const Mission& mission);
};

/// The list on a loading screen. Shows open missions that can be done in the next run.
class LoadingScreenMissions : public engine::Component {
 public:
  std::vector<MissionInfoCompact> lines;  // a line for each mission; set by the template

  void Constructor(MissionManager& missions, ConditionsProgress& conditions, PlayedLevel& played,
                   engine::Resources& resources);
  void Startup();

 private:
  MissionManager* _missions = nullptr;
  ConditionsProgress* _conditions = nullptr;
  PlayedLevel* _played = nullptr;
  engine::Resources* _resources = nullptr;
};

// --- during a run

/// A line that appears for a while when a mission has progressed. The newest mission comes first.
class UIConditionProgressShower : public engine::Component {
 public:
  // --- set by the template
  float maxShowTime = 2;  // how long the line stays visible, s
  engine::Ref<engine::Text> description, progress;
  engine::Ref<engine::Dashes> bar;
  engine::Ref<engine::Image> tick;
  engine::Animation<"Shown"> motion;

  void Constructor(MissionManager& missions, ConditionsProgress& conditions, game::Race& race);

  void Add(const Mission& mission);

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  void TrackedMissionChanged();
  void Show(const Mission& mission);
  bool IsThrown() const;

  MissionManager* _missions = nullptr;
  ConditionsProgress* _conditions = nullptr;
  game::Race* _race = nullptr;
  std::vector<EarlierCount> _known;  // the open missions, with their counts at the last check
  std::vector<const Mission*> _queue;
  const Mission* _showing = nullptr;
  float _showTime = 0;  // time until the line disappears, s
};

// --- after a run

struct ConditionRenderer {
  engine::Ref<engine::Rectangle> line;
  engine::Ref<engine::Text> text;
  engine::Ref<engine::Image> tick;

  void Show(const ComplitionCondition& condition);
};

/// The list in the result window of a won campaign run: the distance and the conditions for a
/// perfect level. Reached conditions come first.
class ConditionListRenderer : public engine::Component {
 public:
  // --- set by the template
  std::vector<ConditionRenderer> lines;
  float delay = 0.3f;  // time until the next line appears, s

  void Constructor(Run& run, PlayedLevel& played, WinConditions& conditions);
  void Show() { ShowOneByOne(); }

 private:
  engine::Routine ShowOneByOne();

  Run* _run = nullptr;
  PlayedLevel* _played = nullptr;
  WinConditions* _conditions = nullptr;
};

/// The display in the menu. Shows one by one how far each mission has progressed in the last run.
class MissionProgressShower : public engine::Component {
 public:
  // --- set by the template
  // The panel that slides in. The template draws it hidden, at the place where it stops.
  engine::Ref<game::TimedMover> infoObject;
  engine::Ref<engine::Text> name, progress;

  void Constructor(MissionManager& missions) { _missions = &missions; }

  /// Shows all missions that progressed in the last run. A second call shows nothing.
  engine::Routine Show();

 protected:
  void OnCreated() override;

 private:
  engine::Routine ShowProgress(const Mission* mission, int oldValue);

  MissionManager* _missions = nullptr;
  engine::Vector2 _home{0, 0};
};

}  // namespace classic
