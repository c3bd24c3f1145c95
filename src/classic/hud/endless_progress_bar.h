// The way of an endless ride: the player's plate runs to the middle and stays there. His own
// record, the leader's and the next gate come toward it; what is still out of sight waits at the
// right end.
#pragma once
#include "classic/endless/endless.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace engine {
class Resources;
}
namespace game {
class ElementBumper;
class Race;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class Run;
class RunClock;

class EndlessProgressBar final : public engine::Component {
 public:
  /// How far somebody came.
  struct Record {
    // --- set by the template
    engine::Ref<engine::Rectangle> mark;
    engine::Ref<engine::Text> score;
    engine::Ref<game::ElementBumper> bumper;

    int metres = 0;  // 0: there is none
    bool isBeaten = false;
  };

  // --- set by the template; they stand in a bar of this width
  float width = 1160;
  engine::Ref<engine::Rectangle> user;
  Record best, leader;
  engine::Ref<engine::Image> gate;        // the next one
  engine::Color timeColor, gemsColor;     // by what it gives
  engine::Ref<engine::Rectangle> passed;  // fills up to the player
  engine::Ref<engine::Text> distance;
  engine::Animation<"EndlessBar_showGate", "EndlessBar_hideGate"> gateAnimator;
  float view = 5000;            // m that the bar is long
  float seenAfterwards = 2250;  // m that a beaten record stays

  void Constructor(game::Race& race, Run& run, const RunClock& clock, Endless& endless,
                   game::legacy::FirebaseParameters& parameters, engine::Resources& resources);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void ReadBoard();
  /// Units from the left end of the bar.
  float PlaceOf(float metres, float ridden) const;
  float EndForRecords() const;
  void Follow(Record& record, float ridden, float alpha) const;
  void FollowGate(float ridden);

  game::Race* _race = nullptr;
  Run* _run = nullptr;
  const RunClock* _clock = nullptr;
  Endless* _endless = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
  bool _hasGates = false;
  int _gate = 1;  // the one that the mark stands for
  bool _isGateShown = false;
};

}  // namespace classic
