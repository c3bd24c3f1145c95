/*
 * Shows which modes are open and starts them. Each time a ModeButton is enabled, it compares the
 * campaign wins with WinsToOpen and activates either its open or its closed button; the first
 * leads to Play, the second to ShowMap. PlayPlate shows the number of the campaign level.
 * AskedRide hands the mode held in AskedMode to the loader as soon as it starts.
 */
#include "classic/menu/mode_button.h"

#include <fmt/format.h>

#include <utility>

#include "classic/levels/job_manager.h"
#include "classic/loading/game_loader.h"
#include "classic/menu/menu_pages.h"
#include "classic/widgets/menu_notice.h"
#include "data/firebase_parameters.h"
#include "sound/ui_sound.h"

namespace classic {

// Both race modes share one limit. Modes without a limit give 0, so they need no wins.
int WinsToOpen(GameType type, const game::legacy::FirebaseParameters& parameters) {
  switch (type) {
    case GameType::Race:
    case GameType::RaceKnockout:
      return parameters.RaceUnlockLevel;
    case GameType::Cyber:
      return parameters.CyberUnlockLevel;
    case GameType::Heist:
      return parameters.HeistUnlockLevel;
    default:
      return 0;
  }
}

void ModeButton::Constructor(GameLoader& loader, JobManager& jobs,
                             game::legacy::FirebaseParameters& parameters, MenuReturn& wayBack,
                             game::legacy::UISound& sound) {
  _loader = &loader;
  _jobs = &jobs;
  _parameters = &parameters;
  _wayBack = &wayBack;
  _sound = &sound;
}

void ModeButton::OnStart() {
  open->Clicked.Add(this, &ModeButton::Play);
  if (closed) closed->Clicked.Add(this, &ModeButton::ShowMap);
}

void ModeButton::OnEnabled() {
  if (!closed) return;
  const int needed = WinsToOpen(type, *_parameters), won = _jobs->Progress();
  const bool isOpen = won >= needed;
  open->object.SetActive(isOpen);
  closed->object.SetActive(!isOpen);
  if (isOpen) return;
  wins->text = fmt::format("{}/{}", won, needed);
  progress->count = needed;
  // Only closed modes get here, so `needed` is greater than `won` and, as wins count from 0, never
  // zero. With 7 of 15 wins, the bar is filled to about 0.47.
  progress->fill = static_cast<float>(won) / static_cast<float>(needed);
}

/// Starts the mode. For Cyber, only opens its map page.
void ModeButton::Play() {
  if (type == GameType::Cyber) {
    _sound->ClickElektronik();
    return GetInParents<MenuPages>()->Open(MenuPage::Cyber);
  }
  _sound->ToGame();
  // After a run of the campaign, the menu opens with the map, so that the player sees the new
  // level.
  if (type == GameType::Normal) _wayBack->page = MenuPage::Map;
  _loader->Play(type);
}

void ModeButton::ShowMap() {
  _sound->ClickDisabled();
  GetInParents<MenuPages>()->Open(MenuPage::Map);
  ShowNotice(
      *this,
      type == GameType::Heist ? "Win level {0} to unlock HEIST" : "Win level {0} to unlock CYBER",
      WinsToOpen(type, *_parameters));
}

void PlayPlate::OnEnabled() {
  // Level numbers start at 0, so level 0 is shown as 1.
  number->text = std::to_string(_jobs->GetLevel().number + 1);
}

void AskedRide::Constructor(AskedMode& asked, GameLoader& loader) {
  _asked = &asked;
  _loader = &loader;
}

void AskedRide::OnStart() {
  // The exchange leaves Unknown behind, so the same request is not carried out twice.
  _loader->Play(std::exchange(_asked->type, GameType::Unknown));
}

}  // namespace classic
