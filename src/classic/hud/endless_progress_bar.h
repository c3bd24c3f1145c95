// The progress bar of an endless ride. The player's mark moves to the middle and stays there. Marks
// for the records of player and leader and for the next gate move towards it. Marks that are too
// far ahead wait at the right end.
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

class PlayerStats;
class Run;
class RunClock;

class EndlessProgressBar final : public engine::Component {
 public:
  /// A record and its mark on the bar.
  struct Record {
    // --- set by the template
    engine::Ref<engine::Rectangle> mark;
    engine::Ref<engine::Text> score;
    engine::Ref<game::ElementBumper> bumper;

    int metres = 0;  // distance of the record in m, or 0 if there is none
    bool isBeaten = false;
  };

  // --- set by the template; `width` is in units
  float width = 1160;
  engine::Ref<engine::Rectangle> user;
  Record best, leader;
  engine::Ref<engine::Image> gate;        // mark of the next gate
  engine::Color timeColor, gemsColor;     // colours of a gate that adds time or gems
  engine::Ref<engine::Rectangle> passed;  // the part of the bar up to the player's mark
  engine::Ref<engine::Text> distance;
  engine::Animation<"EndlessBar_showGate", "EndlessBar_hideGate"> gateAnimator;
  float view = 5000;            // length of road that the whole bar stands for, m
  float seenAfterwards = 2250;  // after a record is beaten, its mark stays for this distance, m

  void Constructor(game::Race& race, Run& run, const RunClock& clock, Endless& endless,
                   const PlayerStats& stats, game::legacy::FirebaseParameters& parameters,
                   engine::Resources& resources);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void ReadBoard();
  /// Returns where on the bar a place on the road is shown, in units from the left end. The place
  /// is `metres` from the start, and the player has ridden `ridden` metres.
  float PlaceOf(float metres, float ridden) const;
  float EndForRecords() const;
  void Follow(Record& record, float ridden, float alpha) const;
  void FollowGate(float ridden);

  game::Race* _race = nullptr;
  Run* _run = nullptr;
  const RunClock* _clock = nullptr;
  Endless* _endless = nullptr;
  const PlayerStats* _stats = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;
  bool _hasGates = false;
  int _gate = 1;  // number of the gate whose mark is on the bar, from 1
  bool _isGateShown = false;
};

}  // namespace classic
