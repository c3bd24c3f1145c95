// Shows the path to the finish with all riders, the player's place, and the distance to the next
// rider.
#pragma once
#include <vector>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "ui/kit/kit.h"

namespace game {

class RHDFlipper;
class WorldLoop;

/// The plate of a rider on the progress bar. It shows the rider's place.
struct RacerMark {
  engine::Ref<engine::SceneObject> racer;
  engine::Ref<Plate> plate;
  float progress = 0;  // 0 to 1
  int place = 0;
};

class LevelProgressPresenter : public engine::Component {
 public:
  static constexpr int Nobody = -100;  // the distance if there is no such rider

  // --- set by the template
  engine::Ref<engine::Dashes> way;
  engine::Ref<Plate> playerMark;
  engine::Ref<engine::Rectangle> placePlate;  // not set if the player rides alone
  engine::Ref<engine::Text> placeText;
  engine::Ref<engine::Rectangle> rivalsInProgressBar;  // parent of the rivals' plates
  engine::Animation<"Gained", "Lost"> placeMotion;

  void Constructor(WorldLoop& loop);

  /// Sets the racers, the start and the length of the race (both in m).
  void Init(engine::Ref<engine::SceneObject> player, float startDistance, float length,
            const std::vector<engine::Ref<engine::SceneObject>>& rivals);

  int PlayerPlace() const { return _racers.empty() ? 0 : _racers.front().place; }
  float PlayerProgress() const { return _racers.empty() ? 0 : _racers.front().progress; }
  /// Return the distance to the next rider behind the player, and to the next rider ahead, m.
  int DistanceToNearPlace() const { return _behind; }
  int DistanceToFarPlace() const { return _ahead; }
  /// Returns how far the next rider behind is to the right of the player, m.
  float AsideOfRiderBehind() const;
  /// Returns the distance to the leading rider, m. Returns 0 if the player leads.
  int DistanceToFirst() const { return _behindFirst; }

 protected:
  void OnUpdate() override;

 private:
  void FindPlaces();
  void ShowPlace(int place);
  void Draw();

  std::vector<RacerMark> _racers;  // the player comes first
  std::vector<RacerMark*> _order;  // sorted by place
  float _start = 0, _length = 1;
  int _behind = Nobody, _ahead = Nobody;
  int _behindFirst = 0;
  int _shownPlace = 0;
  engine::Ref<engine::SceneObject> _riderBehind;
};

/// Shows how far the leading rider is ahead, such as "+12" (in m). Hidden while the player leads,
/// because RivalDistancePresentor then shows the next rider behind.
class RaceLeaderView : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<LevelProgressPresenter> progress;
  engine::Ref<engine::Text> text;
  float fullColorAt = 40;  // distance at which the text has its full colour, m

 protected:
  void OnUpdate() override;
};

/// Warns of the next rider behind. Shows the distance. If the rider is close, also shows the side.
/// Otherwise the sign moves slowly from side to side.
class RivalDistancePresentor : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<LevelProgressPresenter> progress;
  engine::Ref<engine::Rectangle> sign;
  engine::Ref<LabelButton> nearSign, farSign;  // children of `sign`; only one of them is shown
  engine::Animation<"Glow"> animator;
  int nearDistance = 30;    // m; closer than this, the sign shows the side
  int distanceToGlow = 15;  // m; the sign glows if the rider behind is closer than this

  void Constructor(RHDFlipper& mirror) { _mirror = &mirror; }

 protected:
  void OnUpdate() override;

 private:
  float RivalX() const;
  void Wander();

  RHDFlipper* _mirror = nullptr;
  // Position of the sign, from -1 (left edge) to 1 (right edge).
  float _x = 0;
  float _wanderTo = 0, _wanderSpeed = 1, _wanderSide = 1;
  double _wanderUntil = 0;
};

}  // namespace game
