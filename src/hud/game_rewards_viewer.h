// Shows what the player earns with tricks during the race. Each kind of trick has one line. The
// line shows the length of the streak, its money, and the time left for the next trick. Each trick
// also sends a token to the nitro tank.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "hud/nitro_view.h"

namespace game {

class Race;
class StaticDataService;

/// Shows one kind of trick.
class GameRewardViewer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Dashes> filler;  // time left for the next trick
  engine::Ref<engine::Text> rewardCount, streakCount;
  engine::Ref<engine::Rectangle> nitroRewardField;  // tokens appear here
  void (*nitroReward)(engine::SceneObject&) = nullptr;
  /// The animations call CreateNitroReward ("Show" and "Add") and Deactivate ("Hide").
  engine::Animation<"Show", "Hide", "Add", "Signal"> animator;
  engine::Animation<"Show", "Hide"> coinsReward;

  /// Sets how much nitro each trick adds. Without a `nitroView`, tricks only pay money.
  void Initialize(engine::Ref<NitroView> nitroView, float nitroPoints);
  /// Shows a new trick. `totalValue` is the money of the whole streak. `streak` is the number of
  /// this trick, from 0.
  void Add(int totalValue, int streak);
  /// Sets the time left for the next trick, from 1 down to 0.
  void Filler(float value);
  void Show();
  void Hide();
  bool IsShowed() const { return _isShowed; }

  // Called by the animations.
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
  engine::Ref<engine::Rectangle> lines;  // holds all three lines
  float gateInView = 280;  // m to the finish; the lines are hidden from this distance on

  void Constructor(Race& race, StaticDataService& staticData);

 protected:
  void OnUpdate() override;

 private:
  Race* _race = nullptr;
};

}  // namespace game
