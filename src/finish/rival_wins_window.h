// A rival was faster: says who.
#pragma once
#include "ui/window_base.h"

namespace game {

class IMatchMakingService;

class RivalWinsWindow : public WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::Text> label;

  void Constructor(IMatchMakingService& opponents) { _matchMakingService = &opponents; }

 protected:
  void Initialize() override;

 private:
  IMatchMakingService* _matchMakingService = nullptr;
};

}  // namespace game
