/*
 * Keeps a number on screen in step with one currency of the player, and throws out icons when that
 * number is about to fall. A change of the saved amount reaches Changed, which starts a count
 * through ChangeCount; the count writes each value with Draw and switches sound and animation with
 * SetCounting. CurrencyRemoved links the bar to CurrencyFieldParticleGenerator, which builds its
 * own short-lived images.
 */
#include "ui/currency_count_bar.h"

#include "money/wallet_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "sound/sound_effect_service.h"
#include "ui/text_count_renderer.h"

namespace game {

using engine::Time;

namespace {

// Links a currency to its amount and its change event through member pointers, so the bar needs no
// branch for each currency. A currency without a row in Accounts makes AccountOf throw.
struct Account {
  CurrencyTypeId type;
  int PlayerProgressData::*amount;
  engine::Event<> PlayerProgressData::*changed;
};
constexpr Account Accounts[]{
    {CurrencyTypeId::Money, &PlayerProgressData::Money, &PlayerProgressData::MoneyChanged},
    {CurrencyTypeId::Prestige, &PlayerProgressData::Prestige, &PlayerProgressData::PrestigeChanged},
    {CurrencyTypeId::Cup, &PlayerProgressData::Cup, &PlayerProgressData::CupChanged}};

const Account& AccountOf(CurrencyTypeId type) {
  for (const Account& account : Accounts)
    if (account.type == type) return account;
  throw std::out_of_range("nobody can hold " + std::string(engine::NameOf(type)));
}

}  // namespace

void CurrencyCountBar::Constructor(PersistenceProgressService& progress, SoundEffectService& sounds,
                                   WalletService& wallet) {
  _progress = &progress;
  _sounds = &sounds;
  _wallet = &wallet;
}

PlayerProgressData& CurrencyCountBar::Purse() const {
  return _progress->Player().Progress;
}
int CurrencyCountBar::GetCurrentCount() const {
  return Purse().*AccountOf(currency).amount;
}

// Changes made while the bar was off were not heard, so the current amount is drawn at once,
// without a count.
void CurrencyCountBar::OnEnabled() {
  (Purse().*AccountOf(currency).changed).Add(this, &CurrencyCountBar::Changed);
  _wallet->CantWithdrawCurrency.Add(this, &CurrencyCountBar::CantWithdraw);
  RefreshCount();
}

void CurrencyCountBar::OnDisabled() {
  (Purse().*AccountOf(currency).changed).RemoveAll(this);
  _wallet->CantWithdrawCurrency.RemoveAll(this);
  SetCounting(false);
}

void CurrencyCountBar::Changed() {
  ChangeCount(GetCurrentCount(), forTime);
}

// The event names the currency that is lacking, and bars for other currencies ignore it.
void CurrencyCountBar::CantWithdraw(CurrencyTypeId lacking) {
  if (lacking == currency && animation) animation.Play("CurrencyField_Warn");
}

// Stops the old count first, so that two counts never write the number in turn. The new one starts
// from the number on screen. If a count was cut short, _isCounting is still true and the coin loop
// goes on without a gap.
void CurrencyCountBar::ChangeCount(int newValue, float seconds) {
  _counting.Stop();
  if (newValue < _currentValue) CurrencyRemoved();
  _counting = seconds > 0 ? CountEvenly(newValue, seconds) : CountInSteps(newValue);
}

void CurrencyCountBar::ForceSetValue(int newValue) {
  SetCounting(false);
  Draw(newValue);
}

engine::Routine CurrencyCountBar::CountInSteps(int target) {
  static constexpr CountStep Steps[]{{5000, 5000}, {2000, 1000}, {500, 500}, {100, 100},
                                     {50, 10},     {20, 5},      {10, 2},    {0, 1}};
  SetCounting(true);
  // The loop ends only when the number equals the target exactly, so NextCount must never step
  // past it for good.
  for (engine::Rhythm steps(changeValueSpeed, true); _currentValue != target;) {
    Draw(NextCount(_currentValue, target, Steps));
    co_await steps.Next();
  }
  SetCounting(false);
}

engine::Routine CurrencyCountBar::CountEvenly(int target, float seconds) {
  SetCounting(true);
  const int start = _currentValue;
  for (float time = 0; time < seconds;) {
    co_await engine::NextFrame();
    time += Time::RealDelta();
    // From 100 to 40 in 2 s, the share after 0.5 s is 0.25 and the bar shows 85. The clamp makes a
    // late last frame end on the target. `seconds` must be above 0, which ChangeCount checks.
    const float share = engine::Clamp01(time / seconds);
    Draw(start + engine::RoundToInt(share * static_cast<float>(target - start)));
  }
  SetCounting(false);
}

void CurrencyCountBar::SetCounting(bool isOn) {
  // Repeated calls do nothing, so the sound loop starts and stops once per change of state.
  if (isOn == _isCounting) return;
  _isCounting = isOn;
  if (hasSound) _sounds->LoopCoins(isOn);
  if (!animation) return;
  if (isOn)
    animation.Play("CurrencyField_AddLoop");
  else if (animation.IsPlaying("CurrencyField_AddLoop"))
    animation.Stop();
}

// The only place that sets _currentValue, which keeps it equal to the text.
void CurrencyCountBar::Draw(int value) {
  _currentValue = value;
  countText->text = std::to_string(value);
}

// --- icons that fly out

void CurrencyFieldParticleGenerator::OnEnabled() {
  currencyViewer->CurrencyRemoved.Add(this, &CurrencyFieldParticleGenerator::Play);
}
void CurrencyFieldParticleGenerator::OnDisabled() {
  if (currencyViewer) currencyViewer->CurrencyRemoved.RemoveAll(this);
  Clear();
}

void CurrencyFieldParticleGenerator::Clear() {
  for (const Particle& particle : _particles)
    if (particle.image) particle.image->object.Destroy();
  _particles.clear();
}

void CurrencyFieldParticleGenerator::GenerateParticles(int count) {
  using engine::looks;
  // A new payment replaces icons that are still flying. A count of 0 or less only clears them.
  Clear();
  for (; count > 0; --count) {
    auto& image = sky->Draw(icon->sprite, {0, 0, icon->Width(), icon->Height()}, icon->color);
    image.SetScreenPosition(icon->ScreenPosition());
    _particles.push_back({.image = image,
                          .velocity = {looks::Range(-speed, speed), looks::Range(-speed, speed)},
                          .life = looks::Range(life.x, life.y)});
  }
}

void CurrencyFieldParticleGenerator::OnLateUpdate() {
  for (Particle& particle : _particles) {
    particle.time += Time::RealDelta();
    // Speed, scale and opacity shrink together: an icon with a life of 1 s has 75% of each left
    // after 0.25 s. It thus covers about half of velocity times life.
    const float left = engine::Clamp01(1 - particle.time / particle.life);
    particle.image->place.position += particle.velocity * left * Time::RealDelta();
    particle.image->scale = particle.image->alpha = left;
  }
  // Icons that finish early stay in the list at scale 0 until the longest-lived one is done, then
  // all are destroyed together.
  if (std::ranges::all_of(_particles, [](const Particle& p) { return p.time >= p.life; })) Clear();
}

}  // namespace game
