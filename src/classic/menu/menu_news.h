// What opens by itself in the menu: a gift, yesterday's result, a new mode. Whoever has something of
// that kind puts a component on the menu's scene; they get their turn in the template's order, one
// after the other.
//
//   class DailyRewardCheker : public engine::Component, public IMenuNews { … };
#pragma once
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace classic {

class IMenuNews {
 public:
  virtual ~IMenuNews() = default;
  /// Done when the player has closed it, or at once if there is nothing to tell.
  virtual engine::Task<> Tell() = 0;
};

class MenuNews final : public engine::Component {
 protected:
  void OnStart() override { TellAll().Forget(); }

 private:
  engine::Task<> TellAll();
};

}  // namespace classic
