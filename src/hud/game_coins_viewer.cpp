/*
 * Shows the coin counter when the race's money changes, and hides it 3 s after the last change. On
 * a bonus level it stays once shown. Each change restarts the hiding delay.
 */
#include "hud/game_coins_viewer.h"

#include "money/race_reward_service.h"

namespace game {

void GameCoinsViewer::ActivateViewer(bool isBonusLevel) {
  _isBonusLevel = isBonusLevel;
  object.SetActive(true);
}

void GameCoinsViewer::OnEnabled() {
  _reward->RewardChanged.Add(this, &GameCoinsViewer::CoinsChanged);
  animator.SetBool("Show", _isShowed = false);
}

void GameCoinsViewer::OnDisabled() {
  _reward->RewardChanged.RemoveAll(this);
}

void GameCoinsViewer::CoinsChanged(CurrencyTypeId currency) {
  if (currency != CurrencyTypeId::Money || !IsActive()) return;
  // Drops a count that still waits for the counter to appear. A second change within 0.5 s updates
  // the number at once.
  _counting.Stop();
  if (_isShowed) {
    animator.Play("Add");
    coinsText->OnValueChanged(_reward->Money());
  } else {
    animator.SetBool("Show", _isShowed = true);
    _counting = CountWhenSeen();
  }
  _hiding.Stop();
  if (!_isBonusLevel) _hiding = HideLater();
}

engine::Routine GameCoinsViewer::CountWhenSeen() {
  co_await engine::Seconds(0.5);
  // Reads the money after the wait, so the number is current.
  coinsText->OnValueChanged(_reward->Money());
}

engine::Routine GameCoinsViewer::HideLater() {
  co_await engine::Seconds(3);
  animator.SetBool("Show", _isShowed = false);
}

}  // namespace game
