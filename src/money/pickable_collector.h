// Collects items on the road and rewards the player. If several items are collected in quick
// succession, the vibration gets stronger.
#pragma once
#include "bike/nitro.h"
#include "bike/shield.h"
#include "engine/physics/touch_listener.h"
#include "road/pickable_item.h"

namespace game {

class IRaceRewardService;
class LevelDescriptionService;
class PickCoinsInfoViewer;
class Race;
class StaticDataService;

class PickableCollector : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<Nitro> nitro;
  engine::Ref<Shield> shield;
  void (*coinsInfo)(engine::SceneObject&) = nullptr;
  void (*prestigeInfo)(engine::SceneObject&) = nullptr;
  int prestigeAddCount = 1;

  void Constructor(IRaceRewardService& reward, VibrationService& vibration,
                   StaticDataService& staticData, LevelDescriptionService& levels,
                   const Race& race);

  void OnTriggerEnter(engine::Collider& other) override;

 protected:
  void OnUpdate() override;

 private:
  void Take(PickableTypeId type);
  void TakePrestige(int amount);
  void DrawInfo(engine::Ref<PickCoinsInfoViewer>& viewer, void (*draw)(engine::SceneObject&),
                int amount);

  IRaceRewardService* _reward = nullptr;
  VibrationService* _vibration = nullptr;
  float _nitroPerCollect = 0;  // points that a nitro item adds to the tank
  int _coinsAddCount = 0, _coinsGroupAddCount = 0;
  bool _isBonusLevel = false;

  int _pickableChain = 0;    // number of items collected in quick succession
  float _chainTimeLeft = 0;  // time left to collect the next item, s
  engine::Ref<PickCoinsInfoViewer> _coinsViewer, _prestigeViewer;
};

}  // namespace game
