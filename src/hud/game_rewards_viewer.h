// Shows what tricks earn during a race. Each kind of trick has a line with the length of its
// streak, the money, and the time left for the next trick. Each trick also sends a token to the
// nitro tank.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "hud/nitro_view.h"

namespace game {

class Race;

/// The line on the screen that shows one kind of trick, such as overtakes.
class GameRewardViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Dashes> filler;  // shows the time left for the next trick
  engine::Ref<engine::Text> rewardCount, streakCount;
  engine::Ref<engine::Rectangle> nitroRewardField;  // where the nitro tokens appear
  void (*nitroReward)(engine::SceneObject&) = nullptr;
  /// In the template, the animations "Show" and "Add" must call CreateNitroReward, and "Hide" must
  /// call Deactivate.
  engine::Animation<"Show", "Hide", "Add", "Signal"> animator;
  engine::Animation<"Show", "Hide"> coinsReward;

  void Initialize(engine::Ref<NitroView> nitroView);
  /// Shows a new trick. `totalValue` is the money of the whole streak. `streak` is the number of
  /// the trick in the streak, from 0. `nitro` is what its token brings to the tank.
  void Add(int totalValue, int streak, float nitro = 0);
  /// Shows the time left for the next trick, from 1 (all of it) to 0.
  void Filler(float value);
  void Show();
  void EndStreak() {
    if (_isShowed) _ending = HideWhenRead();
  }
  void Hide();
  bool IsShowed() const { return _isShowed; }

  // Called by the animations.
  void CreateNitroReward();
  void Deactivate() { object.SetActive(false); }

 private:
  engine::Routine ShowCoinsReward();
  engine::Routine HideWhenRead();

  engine::Ref<NitroView> _nitroView;
  float _nitro = 0;  // what the next token brings
  engine::Routine _coins, _ending;
  bool _isShowed = false;
  bool _isSignaled = false;
};

class GameRewardsViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<GameRewardViewer> overtakeViewer, nearMissViewer, touchDownViewer;
  engine::Ref<NitroView> nitroView;
  engine::Ref<engine::Rectangle> lines;  // the parent of the three viewers
  // The viewers are hidden when the finish is less than this many metres away, because they would
  // cover it.
  float gateInView = 280;

  void Constructor(Race& race);

 protected:
  void OnUpdate() override;

 private:
  Race* _race = nullptr;
};

}  // namespace game
