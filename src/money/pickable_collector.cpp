/*
 * Handles the rider's contact with items on the road. A touched item first has to accept being
 * collected; then it extends the vibration series and is rewarded by its type. Nitro and shield
 * act on the bike directly, while money and prestige go to the race's reward and are also shown as
 * text beside the rider.
 */
#include "money/pickable_collector.h"

#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "money/pick_coins_info_viewer.h"
#include "money/race_reward_service.h"
#include "race/race.h"
#include "sound/vibration_service.h"

namespace game {

void PickableCollector::Constructor(IRaceRewardService& reward, VibrationService& vibration,
                                    StaticDataService& staticData, LevelDescriptionService& levels,
                                    const Race& race) {
  _reward = &reward;
  _vibration = &vibration;
  _nitroPerCollect = staticData.Balance().Gameplay.NitroPerCollect;
  const auto& level = levels.ForLevel(race.level);
  _coinsAddCount = level.CoinsAddCount;
  _coinsGroupAddCount = level.CoinsGroupAddCount;
  _isBonusLevel = level.LevelTypeId == LevelTypeId::Bonus;
}

void PickableCollector::OnTriggerEnter(engine::Collider& other) {
  // Items belong to the same series if no more than this time lies between them, s.
  constexpr float ChainTime = 0.75f;
  const auto item = other.object.Get<PickableItem>();
  // An item that refuses neither extends the series nor pays.
  if (!item || !item->Collect(object)) return;
  _chainTimeLeft = ChainTime;
  _vibration->TransientHaptic(static_cast<float>(++_pickableChain));
  Take(item->type);
}

// Ends the series when its time runs out. Items at 0, 0.5 and 1 s vibrate with 1, 2 and 3; one at
// 2 s starts again with 1.
void PickableCollector::OnUpdate() {
  if (_chainTimeLeft <= 0) return;
  _chainTimeLeft -= engine::Time::Delta();
  if (_chainTimeLeft <= 0) _pickableChain = 0;
}

void PickableCollector::Take(PickableTypeId type) {
  switch (type) {
    case PickableTypeId::Nitro:
      nitro->PickableSignal();
      return nitro->Add(_nitroPerCollect);
    case PickableTypeId::Shield:
      return shield->Activate();
    case PickableTypeId::Coins:
      _reward->AddMoney(_coinsAddCount);
      return DrawInfo(_coinsViewer, coinsInfo, _coinsAddCount);
    case PickableTypeId::CoinsGroup:
      // A coins group pays prestige, not money. Its amount comes from the level, while a prestige
      // item uses the template's amount.
      return TakePrestige(_coinsGroupAddCount);
    case PickableTypeId::Prestige:
      return TakePrestige(prestigeAddCount);
    default:
      break;
  }
}

void PickableCollector::TakePrestige(int amount) {
  _reward->AddPrestige(amount);
  DrawInfo(_prestigeViewer, prestigeInfo, amount);
}

/// Shows the collected amount beside the rider. Shows nothing on a bonus level, because the HUD's
/// counter is enough there.
void PickableCollector::DrawInfo(engine::Ref<PickCoinsInfoViewer>& viewer,
                                 void (*draw)(engine::SceneObject&), int amount) {
  if (_isBonusLevel) return;
  // The text is created when first needed. While it is still shown, amounts add up in it: two
  // items of 5 show +5, then +10.
  if (!viewer) viewer = object.Child("CoinsInfo", draw).Get<PickCoinsInfoViewer>();
  viewer->Add(amount);
}

}  // namespace game
