// What tricks bring, told while riding: one line for each kind, with the length of its streak, the
// money it has earned and the time left for the next one. Each trick also sends a token into the
// nitro tank.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "hud/nitro_view.h"

namespace game {

class Race;
class StaticDataService;

/// The line of one kind of trick.
class GameRewardViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Dashes> filler;  // the time left
  engine::Ref<engine::Text> rewardCount, streakCount;
  engine::Ref<engine::Rectangle> nitroRewardField;  // tokens appear here
  void (*nitroReward)(engine::SceneObject&) = nullptr;
  /// "Show" and "Add" call CreateNitroReward, "Hide" ends with Deactivate.
  engine::Animation<"Show", "Hide", "Add", "Signal"> animator;
  engine::Animation<"Show", "Hide"> coinsReward;

  /// `nitroPoints` for each trick. Without a view, tricks bring only money.
  void Initialize(engine::Ref<NitroView> nitroView, float nitroPoints);
  /// Money of the whole streak, and the number of this trick in it, from 0.
  void Add(int totalValue, int streak);
  /// 1 to 0: how much time is left.
  void Filler(float value);
  void Show();
  void Hide();
  bool IsShowed() const { return _isShowed; }

  // Called by its motions.
  void CreateNitroReward();
  void Deactivate() { object.SetActive(false); }

 private:
  engine::Routine ShowCoinsReward();

  engine::Ref<NitroView> _nitroView;
  float _nitroPoints = 0;
  engine::Routine _coins;
  bool _isShowed = false;
  bool _isSignaled = false;
};

class GameRewardsViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<GameRewardViewer> overtakeViewer, nearMissViewer, touchDownViewer;
  engine::Ref<NitroView> nitroView;
  engine::Ref<engine::Rectangle> lines;  // all three
  float gateInView = 280;                // m; from here on nothing is told where the gate stands

  void Constructor(Race& race, StaticDataService& staticData);

 protected:
  void OnUpdate() override;

 private:
  Race* _race = nullptr;
};

}  // namespace game
