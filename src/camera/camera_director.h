// Shows whatever happens in a level without being told: the bike in the lobby, the start line while
// the duel runs, the race, and the thrown rider. States that ask CameraFollower for a view
// themselves do no harm: what is shown already is not shown anew. The key C goes through the views
// of the race.
#pragma once
#include "camera/camera_follower.h"

namespace bike {
class MotoDeath;
}
namespace core {
class IGameFactory;
}
namespace engine {
class Input;
}
namespace flow {
class IGameService;
}
namespace riders {
class PersonageControl;
}

namespace presentation {

class CameraDirector : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CameraFollower> follower;

  void Constructor(core::IGameFactory& factory, flow::IGameService& game);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Meet(engine::SceneObject& player);
  StateType Wanted() const;
  void Show(StateType state);
  void RiderFlies(engine::Ref<riders::PersonageControl> rider) { _thrown = rider; }

  core::IGameFactory* _factory = nullptr;
  flow::IGameService* _game = nullptr;
  engine::Input* _input = nullptr;  // none where nobody plays
  engine::Ref<engine::SceneObject> _player;
  engine::Ref<bike::MotoDeath> _death;
  engine::Ref<riders::PersonageControl> _thrown;
  StateType _last = StateType::Unknown;
};

}  // namespace presentation
