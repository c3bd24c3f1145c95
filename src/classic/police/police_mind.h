// Steers a police rider. The rider waits beside the road until the player comes, and then follows
// close behind or pushes from the side. The rider is never much faster than the player. The first
// two riders always stay close. Any other rider who falls too far behind is moved far ahead of the
// player, and waits there again.
#pragma once
#include "bike/mind.h"
#include "classic/police/police_settings.h"

namespace game {
class RoadTrafficService;
class LevelRoadService;
class Race;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class PlayedLevel;
class Police;
class RunClock;

class PoliceMind final : public game::Mind {
 public:
  // --- set by the police factory
  engine::Ref<Police> police;

  float farthest = 60;  // the first police rider can fall this far behind the player, m
  // Each next police rider can fall this much farther behind than the one before, m.
  float fartherEach = 15;

  void Constructor(game::legacy::FirebaseParameters& parameters, game::RoadTrafficService& traffic,
                   game::LevelRoadService& road, game::Race& race, PlayedLevel& played,
                   RunClock& clock);
  void Initialize(const PoliceSettings& settings) { _settings = settings; }
  /// Places the rider beside the road, `metres` ahead of the player. The first rider waits on the
  /// left, the next one on the right.
  void WaitAhead(float metres);

  bool Waits() const { return _state == State::Waits; }
  bool Chases() const { return _state == State::Chases; }
  /// Ends the chase. The rider brakes and stays behind.
  void LeavePlayer();

  float Throttle() override { return _pulls ? 1.f : 0.f; }
  float Place() override;
  float AvoidCars(float wanted) override;
  void BeforeDrive() override;
  float Power() override;
  float SafeDistanceFactor() override;
  bool IsPlayer() const override { return false; }
  engine::Ref<game::CarControl> PlayerBike() const override;

 protected:
  void OnStart() override;

 private:
  enum class State { Waits, Chases, Leaves };

  float BehindPlayer() const;
  bool IsOnLeft() const;
  bool IsBesideRoad() const;
  void Wait();
  void TurnAbout();
  engine::Routine GoAway();
  bool IsRoadFree() const;
  void Govern(float behindPlayer);
  void KeepNear(float behindPlayer);
  void PutBehind(float metres);
  void Join(float wanted);

  game::legacy::FirebaseParameters* _parameters = nullptr;
  game::RoadTrafficService* _traffic = nullptr;
  game::LevelRoadService* _road = nullptr;
  game::Race* _race = nullptr;
  PlayedLevel* _played = nullptr;
  RunClock* _clock = nullptr;
  PoliceSettings _settings;
  State _state = State::Waits;
  bool _pulls = false;
  bool _joins = false;    // true while the bike rides from the roadside to the lanes
  float _pace = 0;        // the player's speed without nitro, m/s
  float _wayThrough = 0;  // x of the free path between the cars, m
  engine::Routine _end;
};

}  // namespace classic
