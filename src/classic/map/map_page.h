// The map of the campaign: its zones, and the levels of one of them along a road. Who touches a
// plate or drags the road looks at that level; RIDE begins it.
#pragma once
#include <vector>

#include "classic/map/map_road.h"
#include "engine/scene/scene.h"
#include "ui/kit/kit.h"

namespace classic {

struct Accident;
class GameLoader;
class JobManager;
class PlayedLevel;
class Zone;

/// A zone's button: its name, and a dash for each level that is open; or a lock.
class UIShortRunsBlockButton final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> button;
  engine::Ref<engine::Text> name;
  engine::Ref<engine::Dashes> progress;
  engine::Ref<engine::Rectangle> lock, edge;  // the edge is round the one that is shown

  void Setup(const Zone& zone, bool isShown);
};

/// The plate of a level.
class UIShortRunsButton final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> button;
  engine::Ref<game::Plate> plate;
  engine::Ref<engine::Rectangle> star;  // it was won without a scratch
  engine::Ref<engine::Rectangle> light;

  void Initialize(int number, bool isOpen, bool isComplited, bool isPerfect);
  /// So many levels farther than the one in view.
  void StandAt(float ahead);

 private:
  bool _isCompl = false;
};

/// What is known of the level in view, and the way into it.
class UIShortRunInfo final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> name, length, reward;
  engine::Ref<game::LabelButton> run;
  engine::Ref<engine::Rectangle> perfectMark;        // it was won without a scratch
  engine::Ref<engine::Image> kind;                   // what is special there
  std::vector<engine::Ref<engine::Image>> patients;  // who would ride along

  void Setup(const Accident& level, int mostGems, bool isRescued, bool isPerfect);
};

class ZoneRenderer final : public engine::Component, public engine::ITouched {
 public:
  // --- set by the template
  std::vector<engine::Ref<UIShortRunsBlockButton>> zones;
  std::vector<engine::Ref<UIShortRunsButton>> buttons;  // as many as the longest zone has
  engine::Ref<UIShortRunInfo> info;
  engine::Ref<MapRoad> road;

  void Constructor(JobManager& jobs, GameLoader& loader, const PlayedLevel& played);

  void Show(int zone);
  /// By its number in the campaign, with its zone.
  void ShowLevel(int number);
  /// By its place in the zone; what is closed is not there.
  void Select(int level);

  void OnDrag(const engine::Touch& touch) override;
  void OnRelease(const engine::Touch&) override { _isDragged = false; }
  void OnCancel() override { _isDragged = false; }
  bool WantsDrag(engine::Vector2 way) override { return std::abs(way.y) > std::abs(way.x); }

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
  int _next = -1;  // the campaign's next level when the map was last seen
  bool _isDragged = false;
};

}  // namespace classic
