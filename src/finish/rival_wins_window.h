// The window that says which rival has won.
#pragma once
#include "engine/async/event.h"
#include "ui/window_base.h"

namespace game {

class IMatchMakingService;

class RivalWinsWindow : public WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::Text> label;
  engine::Ref<engine::Button> othersButton;

  /// Reported when the player wants other opponents.
  engine::Event<> OthersWanted;

  void Constructor(IMatchMakingService& opponents) { _matchMakingService = &opponents; }

 protected:
  void Initialize() override;

 private:
  IMatchMakingService* _matchMakingService = nullptr;
};

}  // namespace game
