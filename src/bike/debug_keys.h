// Keys for developers, active with --debug: they brake, push the bike, change the speed of time,
// thin out the traffic or crash the bike. `corvanta --help` lists them.
#pragma once
#include "engine/scene/scene.h"
#include "traffic/traffic_streams.h"

namespace engine {
class Input;
}
namespace game {

class CarControl;
class MotoDeath;
class Odometr;
class GameFactory;
class GameService;
class LevelRoadService;
class Race;

class DebugKeys : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<MotoDeath> death;
  engine::Ref<Odometr> odometer;

  void Constructor(engine::Input& input, GameService& game, TrafficFactory& traffic,
                   GameFactory& factory, Race& race, LevelRoadService& road);

 protected:
  void OnUpdate() override;

 private:
  /// Changes the speed of time. Pressing the same key again restores the normal speed.
  static void SwitchTime(float scale);
  void JumpAhead();
  /// Switches between few cars, no cars and all cars.
  void ThinOutTraffic();
  /// Attaches a trailer. If the bike has a trailer, removes it.
  engine::Task<> HangTrailer();
  /// Crashes all rivals. They revive by themselves.
  void ThrowRivalsOff();
  /// Lets the player drive the next car ahead with the keys of the bike. Pressing the same key
  /// again ends this.
  void DriveCarAhead();
  /// Switches between fast, slow and normal traffic.
  void ChangeTrafficSpeed();

  engine::Input* _input = nullptr;
  GameService* _game = nullptr;
  TrafficFactory* _traffic = nullptr;
  GameFactory* _factory = nullptr;
  Race* _race = nullptr;
  LevelRoadService* _road = nullptr;
  TrafficToggle _toggle;
  bool _isBraking = false;  // true while the brake key is held
  bool _isPushing = false;  // true while the key that pushes the bike is held
};

}  // namespace game
