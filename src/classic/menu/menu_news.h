// News that open by themselves in the menu, such as a gift or yesterday's result. To add news, put
// a component with this interface on the menu's scene. News appear one by one, in the order in
// which they were added.
//
//   class DailyRewardCheker : public engine::Component, public IMenuNews { … };
#pragma once
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace classic {

class IMenuNews {
 public:
  virtual ~IMenuNews() = default;
  /// Shows the news. The task ends when the player has closed the window, or at once if there is no
  /// news.
  virtual engine::Task<> Tell() = 0;
};

class MenuNews final : public engine::Component {
 protected:
  void OnStart() override { TellAll().Forget(); }

 private:
  engine::Task<> TellAll();
};

}  // namespace classic
