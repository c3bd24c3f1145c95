// Decides what the camera shows in a level: the bike in the lobby, the start line in the duel, the
// race, a fall or the winner. Other code can ask CameraFollower for the same views. With the C key,
// testers go through the views of a race.
#pragma once
#include <vector>

#include "camera/camera_follower.h"

namespace engine {
class Input;
}

namespace game {

class GameFactory;
class GameService;
class MotoDeath;
class PersonageOnGameMotoSpawner;
class Race;

class CameraDirector : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CameraFollower> follower;

  void Constructor(GameFactory& factory, GameService& game, Race& race);
  /// Returns to the race after a fall, at once and without a transition.
  void BackToRace();
  /// Shows the next view of the race. Testers call it with a key or a touch.
  void ShowNextView();

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void ChooseView();
  void Meet(engine::SceneObject& player);
  StateType Wanted() const;
  /// Returns the rider whom the camera shows after the finish. Returns none before the finish, and
  /// if the race ended without a winner.
  engine::Ref<engine::SceneObject> Winner() const;
  void Light(StateType state) const;
  void Show(StateType state);
  /// Finds the rivals close behind the winner, whom the camera shows together with the winner.
  void FindOthers();
  void PlaceOthers() const;
  /// Returns the hip of the player's thrown rider, or none if the rider sits on the bike.
  engine::Ref<engine::SceneObject> FlyingRider() const;

  GameFactory* _factory = nullptr;
  GameService* _game = nullptr;
  Race* _race = nullptr;
  engine::Input* _input = nullptr;  // not set if nobody plays, for example in tests
  engine::Ref<engine::SceneObject> _player;
  engine::Ref<MotoDeath> _death;
  engine::Ref<PersonageOnGameMotoSpawner> _spawner;
  // Rivals behind the winner, the nearest one first.
  std::vector<engine::Ref<engine::SceneObject>> _others;
  StateType _last = StateType::Unknown;
  size_t _raceView = 0;  // index of the current view in `Views`
  struct {
    bool isRace = false, isHeist = false;
  } _wanted;  // the kind of view that the game itself wants, kept while a tester tries other views
};

}  // namespace game
