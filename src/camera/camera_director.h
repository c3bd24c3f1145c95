// Shows whatever happens in a level without being told: the bike in the lobby, the start line while
// the duel runs, the race, the thrown rider, and the winner. States that ask CameraFollower for a
// view themselves do no harm: what is shown already is not shown anew. In debug mode the key C goes
// through all views of the race.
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
  /// He sits on his bike again, and the very next picture shows it.
  void BackToRace();
  /// Of a race, for testers: by key and by touch.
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
  /// Rivals who are close behind the winner come into the picture of him, and stay there.
  void FindOthers();
  void PlaceOthers() const;
  /// His hip, as long as he is off the bike.
  engine::Ref<engine::SceneObject> FlyingRider() const;

  GameFactory* _factory = nullptr;
  GameService* _game = nullptr;
  const Race* _race = nullptr;
  engine::Input* _input = nullptr;  // none where nobody plays
  engine::Ref<engine::SceneObject> _player;
  engine::Ref<MotoDeath> _death;
  engine::Ref<PersonageOnGameMotoSpawner> _spawner;
  std::vector<engine::Ref<engine::SceneObject>> _others;  // behind the winner, the next one first
  StateType _last = StateType::Unknown;
  size_t _raceView = 0;  // of those that the camera key goes through
  struct {
    bool isRace = false, isHeist = false;
  } _wanted;  // by the run, before the key was pressed
};

}  // namespace game
