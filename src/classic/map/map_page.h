// The map of the campaign, with buttons for the zones and a road with the levels of one zone. The
// player chooses a level by tapping its plate or dragging the road. RIDE starts it.
#pragma once

#include "classic/map/map_road.h"
#include "engine/scene/scene.h"
#include "ui/kit/kit.h"

namespace classic {

struct Accident;
class GameLoader;
class JobManager;
class PlayedLevel;
class Zone;

/// The button of a zone. It shows the zone's name and a dash for each level, lit if the player has
/// won the level. Closed zones show a lock.
class UIShortRunsBlockButton final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> button;
  engine::Ref<engine::Text> name;
  engine::Ref<engine::Dashes> progress;
  engine::Ref<engine::Rectangle> lock;
  engine::Ref<engine::Rectangle> edge;  // marks the zone that the map shows now

  void Setup(const Zone& zone, bool isShown);
};

/// The button of a level: a plate on the road of the map.
class UIShortRunsButton final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> button;
  engine::Ref<game::Plate> plate;
  engine::Ref<engine::Rectangle> star;  // shown if the level was won without damage
  engine::Ref<engine::Rectangle> light;

  void Initialize(int number, bool isOpen, bool isComplited, bool isPerfect);
  /// Moves the plate to its place on the road. `ahead` is the number of levels from the selected
  /// level to this one, and is below 0 for earlier levels.
  void StandAt(float ahead);

 private:
  bool _isCompl = false;
};

/// Details of the selected level, and the button that starts it.
class UIShortRunInfo final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> name, length, reward;
  engine::Ref<game::LabelButton> run;
  engine::Ref<engine::Rectangle> perfectMark;        // shown if the level was won without damage
  engine::Ref<engine::Image> kind;                   // icon for the kind of level
  std::vector<engine::Ref<engine::Image>> patients;  // patients on board in this level

  void Setup(const Accident& level, int mostGems, bool isRescued, bool isPerfect);
};

class ZoneRenderer final : public MapPage {
 public:
  // --- set by the template
  std::vector<engine::Ref<UIShortRunsBlockButton>> zones;
  std::vector<engine::Ref<UIShortRunsButton>> buttons;  // as many as the longest zone has levels
  engine::Ref<UIShortRunInfo> info;

  void Constructor(JobManager& jobs, GameLoader& loader, const PlayedLevel& played);

  void Show(int zone);
  /// Selects a level by its number in the campaign, and opens its zone.
  void ShowLevel(int number);
  /// Selects an open level by its place in the zone.
  void Select(int level);

  void OnDrag(const engine::Touch& touch) override;

 protected:
  void OnStart() override;
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  const Zone& Shown() const;
  int OpenLevels() const;
  void OpenZone(int zone);
  void Ride();

  JobManager* _jobs = nullptr;
  GameLoader* _loader = nullptr;
  const PlayedLevel* _played = nullptr;
  int _zone = 0, _level = 0;
  int _next = -1;  // the campaign's next level when the page was last open
};

}  // namespace classic
