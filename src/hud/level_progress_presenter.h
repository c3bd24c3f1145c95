// The way to the gate with everybody on it, who is first, and how close the next one behind is.
#pragma once
#include <vector>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "ui/kit/kit.h"

namespace game {

class RHDFlipper;
class WorldLoop;

/// One racer on the way: a plate that moves along it and says his place.
struct RacerMark {
  engine::Ref<engine::SceneObject> racer;
  engine::Ref<Plate> plate;
  float progress = 0;  // 0 to 1
  int place = 0;
};

class LevelProgressPresenter : public engine::Component {
 public:
  static constexpr int Nobody = -100;  // a distance, where there is nobody

  // --- set by the template
  engine::Ref<engine::Dashes> way;
  engine::Ref<Plate> playerMark;
  engine::Ref<engine::Rectangle> placePlate;  // who rides alone has none
  engine::Ref<engine::Text> placeText;
  engine::Ref<engine::Rectangle> rivalsInProgressBar;  // rivals' plates are made in here
  engine::Animation<"Gained", "Lost"> placeMotion;

  void Constructor(WorldLoop& loop);

  /// Where the race begins and how long it is, m; who rides besides the player.
  void Init(engine::Ref<engine::SceneObject> player, float startDistance, float length,
            const std::vector<engine::Ref<engine::SceneObject>>& rivals);

  int PlayerPlace() const { return _racers.empty() ? 0 : _racers.front().place; }
  float PlayerProgress() const { return _racers.empty() ? 0 : _racers.front().progress; }
  /// m to the rider right behind the player, and right ahead of him.
  int DistanceToNearPlace() const { return _behind; }
  int DistanceToFarPlace() const { return _ahead; }
  /// m that he is to the right of the player.
  float AsideOfRiderBehind() const;
  /// m from the player to the first; 0 if it is he.
  int DistanceToFirst() const { return _behindFirst; }

 protected:
  void OnUpdate() override;

 private:
  void FindPlaces();
  void ShowPlace(int place);
  void Draw();

  std::vector<RacerMark> _racers;  // the player first
  std::vector<RacerMark*> _order;  // of them, the first in the race first
  float _start = 0, _length = 1;
  int _behind = Nobody, _ahead = Nobody;
  int _behindFirst = 0;
  int _shownPlace = 0;
  engine::Ref<engine::SceneObject> _riderBehind;
};

/// Beside the place, how far the first one is ahead: "+12" m. Of a player who leads the sign of the
/// rider behind tells the same.
class RaceLeaderView : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<LevelProgressPresenter> progress;
  engine::Ref<engine::Text> text;
  float fullColorAt = 40;  // m

 protected:
  void OnUpdate() override;
};

/// Warns of the rider behind: how far he is and, when he is close, on which side. Farther away the
/// sign wanders, as if somebody looked for him in the mirror.
class RivalDistancePresentor : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<LevelProgressPresenter> progress;
  engine::Ref<engine::Rectangle> sign;
  engine::Ref<LabelButton> nearSign, farSign;  // in it, one of them is seen
  engine::Animation<"Glow"> animator;
  int nearDistance = 30;    // m
  int distanceToGlow = 15;  // m

  void Constructor(RHDFlipper& mirror) { _mirror = &mirror; }

 protected:
  void OnUpdate() override;

 private:
  float RivalX() const;
  void Wander();

  RHDFlipper* _mirror = nullptr;
  // To the side of the middle, in halves of the screen.
  float _x = 0;
  float _wanderTo = 0, _wanderSpeed = 1, _wanderSide = 1;
  double _wanderUntil = 0;
};

}  // namespace game
