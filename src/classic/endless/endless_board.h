// The page with the endless leaderboard. It lists all riders by their longest ride.
#pragma once
#include "classic/boards/board_list.h"
#include "engine/async/routine.h"

namespace game {
class LabelButton;
}

namespace classic {

class Endless;

class EndlessBoard final : public engine::Component {
 public:
  // --- set by the template; only one of `list`, `loading` and `noConnection` is visible
  engine::Ref<BoardList> list;
  engine::Ref<engine::SceneObject> loading, noConnection;
  engine::Ref<game::LabelButton> tryAgainButton;

  void Constructor(Endless& endless) { _endless = &endless; }

 protected:
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void Open();
  engine::Routine Load();
  void ShowOnly(const engine::Ref<engine::SceneObject>& part);
  void NamesCame(const LoadedBoard& board);

  Endless* _endless = nullptr;
  engine::Routine _loading;
};

}  // namespace classic
