// For developers, on the player's bike: with --debug some keys brake, push, hurry time, thin out
// the traffic or throw him off. `corvanta --help` lists them.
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
  /// The same key again gives the usual time back.
  static void SwitchTime(float scale);
  void JumpAhead();
  /// Hardly any cars, none, and all again.
  void ThinOutTraffic();
  /// On the hook, and off again.
  engine::Task<> HangTrailer();
  /// They get up by themselves, back on the road.
  void ThrowRivalsOff();
  /// With the bike's own keys, until this one is pressed again.
  void DriveCarAhead();
  /// Faster, slower, and as usual.
  void ChangeTrafficSpeed();

  engine::Input* _input = nullptr;
  GameService* _game = nullptr;
  TrafficFactory* _traffic = nullptr;
  GameFactory* _factory = nullptr;
  Race* _race = nullptr;
  LevelRoadService* _road = nullptr;
  TrafficToggle _toggle;
  bool _isBraking = false, _isPushing = false;  // by their keys
};

}  // namespace game
