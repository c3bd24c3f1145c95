#include "classic/heist/safe_on_board.h"

#include "bike/car_control.h"
#include "bike/health.h"
#include "bike/moto_death.h"
#include "bike/touch_observers.h"
#include "classic/heist/heist_manager.h"
#include "classic/heist/safe.h"
#include "classic/purse/run_reward.h"
#include "classic/run/run.h"
#include "content/game_factory.h"
#include "data/firebase_parameters.h"
#include "menu/pause_window.h"
#include "race/race.h"
#include "sound/ui_sound.h"
#include "ui/kit/kit.h"

namespace classic {

void SafeOnBoard::Constructor(Run& run, HeistManager& heist, RunReward& reward,
                              game::GameFactory& factory, game::Race& race,
                              game::legacy::FirebaseParameters& parameters,
                              game::legacy::UISound& sound) {
  _run = &run;
  _heist = &heist;
  _reward = &reward;
  _factory = &factory;
  _race = &race;
  _parameters = &parameters;
  _sound = &sound;
}

void SafeOnBoard::OnStart() {
  _run->Paused.Add(this, &SafeOnBoard::AskBeforeLeaving);
}

void SafeOnBoard::Begin() {
  _loading = Load();
}

engine::Task<> SafeOnBoard::Load() {
  const auto bike = _race->player;
  const engine::Ref leaning = bike->Find("RotationPoint/Model");
  const auto object = co_await _factory->Create("Classic/Safe", leaning ? leaning : bike);
  _safe = object->Get<Safe>();
  _safe->Begin(bike->Get<game::Health>(), bike->Get<game::CollisionObserver>(),
               _parameters->HeistSafeGems);
  _safe->CurrentGems = _heist->SavedGems.value_or(_safe->TotalGems);
  bike->Get<game::CarControl>()->Push(*this, pulls);
  _safe->GemsLossed.Add(this, [this](int loss, float) { Show(loss); });
  // Hides the display during a fall, like the other displays of the HUD.
  const auto death = bike->Get<game::MotoDeath>();
  death->Died.Add(this, [this] { SetAway(true); });
  death->Alive.Add(this, [this] { SetAway(false); });
  stage->Say("STAGE {0} OF {1}", _heist->CurrentStage + 1, _heist->TotalStage());
  Show(0);
}

void SafeOnBoard::SetAway(bool isAway) {
  _isAway = isAway;
  if (isAway)
    animator.Play("Away");
  else if (_loss > 0)
    animator.Play("Lost");
  else
    animator.Play("Rest");
}

/// Shows the gems left in the safe. Losses that follow each other closely are shown as one sum.
void SafeOnBoard::Show(int loss) {
  left->text = std::to_string(_safe->CurrentGems);
  if (loss == 0) return;
  _loss += loss;
  lost->text = "-" + std::to_string(_loss);
  if (!_isAway) animator.Play("Lost");
  Sound();
}

/// Plays the sound of a hit. Plays a breaking sound when no more gems can be lost.
void SafeOnBoard::Sound() const {
  if (_safe->CurrentGems > static_cast<int>(_parameters->HeistMinGems))
    _sound->Hit();
  else
    _sound->PiggyBankBrokes();
}

/// Keeps the gems in the safe for the next stage or another try. After the last stage, the player
/// gets them.
void SafeOnBoard::End(GameResult result) {
  SetAway(true);
  if (!_safe) return;
  _race->player->Get<game::MotoDeath>()->Alive.RemoveAll(this);
  _heist->SavedGems = _safe->CurrentGems;
  if (result != GameResult::Win || !_heist->IsLastStage()) return;
  _reward->earned.gems += _safe->CurrentGems;
  _reward->earned.tickets += _safe->TicketCount();
}

/// Makes the first tap on MENU in the pause window say what the player would lose. The second tap
/// leaves the heist. In the first stage, one tap is enough.
engine::Routine SafeOnBoard::AskBeforeLeaving() {
  constexpr float QuestionSize = 76;
  if (_heist->CurrentStage == 0) co_return;
  engine::Ref<game::PauseWindow> pause;
  co_await engine::Until([&] {
    // The window of the last pause may still be closing.
    for (const auto& window : world.FindAll<game::PauseWindow>())
      if (!window->IsClosing()) pause = window;
    return !!pause;
  });
  const auto menu = pause->menu->Find("LOBBY")->Get<game::LabelButton>();
  auto ways = menu->object.GetAll<game::ButtonAction>();
  std::erase_if(ways, [](const auto& way) { return engine::Cast<game::PlaySoundButton>(*way); });
  for (const auto& way : ways) way->SetEnabled(false);
  bool isAsked = false;
  menu->Clicked.Add(this, [&isAsked] { isAsked = true; });
  co_await engine::Until([&] { return isAsked || !menu; });
  if (!menu) co_return;

  menu->Clicked.RemoveAll(this);
  menu->icon->object.SetActive(false);
  menu->label->letters.size = QuestionSize;
  menu->label->Say("LEAVE AND LOSE\n{0} GEMS?", _safe->CurrentGems);
  for (const auto& way : ways) way->SetEnabled(true);
}

}  // namespace classic
