// Decides what the camera shows in a level: the bike in the lobby, the start line in the duel, the
// race, a fall or the winner. Other code can also ask CameraFollower for these views. Testers
// switch between the views of a race with the C key.
#pragma once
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

  void Constructor(GameFactory& factory, GameService& game, const Race& race);
  /// Returns to the race after a fall, without a transition.
  void BackToRace();
  /// Shows the next view of the race. For testers, by key or touch.
  void ShowNextView();

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Meet(engine::SceneObject& player);
  StateType Wanted() const;
  bool HasWon() const;
  void Light(StateType state) const;
  void Show(StateType state);
  /// Finds the rivals close behind the winner. The camera shows them together with the winner.
  void FindOthers();
  void PlaceOthers() const;
  /// Returns the hip of the player's rider after a fall, otherwise none.
  engine::Ref<engine::SceneObject> FlyingRider() const;

  GameFactory* _factory = nullptr;
  GameService* _game = nullptr;
  const Race* _race = nullptr;
  engine::Input* _input = nullptr;  // not set if the game runs without a player
  engine::Ref<engine::SceneObject> _player;
  engine::Ref<MotoDeath> _death;
  engine::Ref<PersonageOnGameMotoSpawner> _spawner;
  // Rivals behind the winner, the nearest first.
  std::vector<engine::Ref<engine::SceneObject>> _others;
  StateType _last = StateType::Unknown;
  size_t _raceView = 0;  // index of the current view in `Views`
  struct {
    bool isRace = false, isHeist = false;
  } _wanted;  // the view that the game asked for before the camera key was pressed
};

}  // namespace game
