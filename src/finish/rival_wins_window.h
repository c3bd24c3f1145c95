// A rival was faster: says who.
#pragma once
#include "ui/window_base.h"

namespace modes {
class IMatchMakingService;
}

namespace garage_ui {

class RivalWinsWindow : public ui::WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::Text> label;

  void Constructor(modes::IMatchMakingService& opponents) { _matchMakingService = &opponents; }

 protected:
  void Initialize() override;

 private:
  modes::IMatchMakingService* _matchMakingService = nullptr;
};

}  // namespace garage_ui
