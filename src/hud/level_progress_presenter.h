// Shows where all riders are on the way to the finish, the player's place, and how far away the
// next rider is.
#pragma once
#include <vector>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "ui/kit/kit.h"

namespace game {

class RHDFlipper;
class WorldLoop;

/// The small plate that stands for one rider on the progress bar. It shows the rider's place.
struct RacerMark {
  engine::Ref<engine::SceneObject> racer;
  engine::Ref<Plate> plate;
  float progress = 0;  // share of the race that is done, 0 to 1
  int place = 0;
};

class LevelProgressPresenter : public engine::Component {
 public:
  /// Returned instead of a distance if no rider is ahead or behind.
  static constexpr int Nobody = -100;

  // --- set by the template
  engine::Ref<engine::Dashes> way;
  engine::Ref<Plate> playerMark;
  engine::Ref<engine::Rectangle> placePlate;  // not set if there are no rivals
  engine::Ref<engine::Text> placeText;
  engine::Ref<engine::Rectangle> rivalsInProgressBar;  // the rivals' plates are its children
  engine::Animation<"Gained", "Lost"> placeMotion;

  void Constructor(WorldLoop& loop);

  /// Sets the riders, and the start and length of the race in metres.
  void Init(engine::Ref<engine::SceneObject> player, float startDistance, float length,
            const std::vector<engine::Ref<engine::SceneObject>>& rivals);

  int PlayerPlace() const { return _racers.empty() ? 0 : _racers.front().place; }
  float PlayerProgress() const { return _racers.empty() ? 0 : _racers.front().progress; }
  /// Return the distance to the next rider behind, and to the next rider ahead, m. Return `Nobody`
  /// if there is none.
  int DistanceToNearPlace() const { return _behind; }
  int DistanceToFarPlace() const { return _ahead; }
  /// Returns how far to the right of the player the next rider behind is, m. Below 0: to the left.
  float AsideOfRiderBehind() const;
  /// Returns how far ahead the leading rider is, m. Returns 0 if the player leads.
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

/// Shows how many metres the leading rider is ahead, such as "+12". Hidden while the player leads,
/// because RivalDistancePresentor shows the next rider behind then.
class RaceLeaderView : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<LevelProgressPresenter> progress;
  engine::Ref<engine::Text> text;
  float fullColorAt = 40;  // from this distance on, the text is fully red, m

 protected:
  void OnUpdate() override;
};

/// Warns of the next rider behind and shows the distance. If the rider is close, the sign is on the
/// rider's side. Otherwise it moves slowly from side to side.
class RivalDistancePresentor : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<LevelProgressPresenter> progress;
  engine::Ref<engine::Rectangle> sign;
  engine::Ref<LabelButton> nearSign, farSign;  // children of `sign`; only one is visible
  engine::Animation<"Glow"> animator;
  // The sign shows on which side the rider behind is, if that rider is at most this many metres
  // away.
  int nearDistance = 30;
  int distanceToGlow = 15;  // the sign glows if the rider behind is closer than this many metres

  void Constructor(RHDFlipper& mirror) { _mirror = &mirror; }

 protected:
  void OnUpdate() override;

 private:
  float RivalX() const;
  void Wander();

  RHDFlipper* _mirror = nullptr;
  // Position of `sign` on the screen, from -1 (left edge) to 1 (right edge).
  float _x = 0;
  float _wanderTo = 0, _wanderSpeed = 1, _wanderSide = 1;
  double _wanderUntil = 0;
};

}  // namespace game
