/*
 * Announces game modes that have opened, with at most one banner for each call of Tell.
 * BannersStartupInfo keeps one flag for each mode, saved as JSON in the settings store. Tell takes
 * the first open mode whose flag is not set, saves the flag, and waits until the banner is gone.
 * The button on the banner starts the mode through GameLoader.
 */
#include "classic/menu/mode_banners.h"

#include "classic/levels/job_manager.h"
#include "classic/levels/race_manager.h"
#include "classic/loading/game_loader.h"
#include "classic/loading/loading_screen.h"
#include "classic/menu/mode_button.h"
#include "content/game_factory.h"
#include "data/firebase_parameters.h"
#include "engine/content/content_error.h"
#include "engine/device/settings_store.h"
#include "engine/log.h"
#include "ui/kit/kit.h"

namespace classic {

namespace {
constexpr const char* Key = "BannersStartupInfo";
}

// Returns a reference so that Tell can read and set the flag in one step. Types without a branch
// here share the knockout flag, so a new mode needs its own.
bool& BannersStartupInfo::ShownOf(GameType type) {
  if (type == GameType::Cyber) return CyberBanerShowed;
  if (type == GameType::Heist) return HeistBanerShowed;
  return type == GameType::Endless ? EndlessBanerShowed : KnocoutBanerShowed;
}

BannersStartupInfo BannersStartupInfo::Load(engine::SettingsStore& store, int campaignProgress,
                                            int raceProgress,
                                            const game::legacy::FirebaseParameters& parameters) {
  BannersStartupInfo info;
  if (store.Has(Key)) {
    try {
      engine::ReadJson(info, store.GetText(Key), Key);
    } catch (const engine::ContentError& error) {
      engine::log::Warning("The saved banners can't be read, so all are shown again: {}",
                           error.what());
    }
    return info;
  }
  // With nothing saved, modes that the player has already passed count as shown. If the unlock
  // level is 5, progress 6 sets the flag, but progress 5 leaves it open for a banner.
  info.CyberBanerShowed = parameters.CyberUnlockLevel < campaignProgress;
  info.HeistBanerShowed = parameters.HeistUnlockLevel < campaignProgress;
  info.KnocoutBanerShowed = parameters.RaceUnlockLevel < raceProgress;
  info.Save(store);
  return info;
}

void BannersStartupInfo::Save(engine::SettingsStore& store) const {
  store.SetText(Key, engine::ToJson(*this));
}

// --- the banner

void ModeBanner::Show(GameType type) {
  _type = type;
  const auto [sign, words] = KindOf(type);
  icon->sprite = sign;
  name->Say(type == GameType::Cyber          ? "CYBER"
            : type == GameType::Heist        ? "HEIST"
            : type == GameType::RaceKnockout ? "KNOCKOUT"
                                             : "ENDLESS");
  sentence->Say(type == GameType::Cyber ? "Neon city. Ticking clock." : words);
  playButton->Clicked.Add(this, &ModeBanner::Play);
}

void ModeBanner::Play() {
  CloseWindow();
  _loader->Play(_type);
}

// --- choosing the mode

void ModeBanners::Constructor(GameLoader& loader, JobManager& jobs, RaceManager& races,
                              game::legacy::FirebaseParameters& parameters,
                              engine::SettingsStore& store, game::GameFactory& factory) {
  _loader = &loader;
  _jobs = &jobs;
  _races = &races;
  _parameters = &parameters;
  _store = &store;
  _factory = &factory;
}

engine::Task<> ModeBanners::Tell() {
  // Comes before the check for 0 wins, so that the first flags are saved from the early progress.
  // Saved later, they could mark a mode as shown without a banner.
  auto info =
      BannersStartupInfo::Load(*_store, _jobs->Progress(), _races->Progress(), *_parameters);
  if (_jobs->Progress() == 0) co_return;  // too early: the player has not won a level yet
  // The order decides which mode comes first if several have opened. The others wait for a later
  // call.
  for (const GameType type :
       {GameType::RaceKnockout, GameType::Endless, GameType::Cyber, GameType::Heist}) {
    const int needed = WinsToOpen(type, *_parameters);
    const bool hasOpened = _loader->Has(type) && needed > 0 && _jobs->Progress() >= needed;
    // Because of ||, the exchange runs only for an open mode, so a closed one keeps its flag
    // unset.
    if (!hasOpened || std::exchange(info.ShownOf(type), true)) continue;
    // Saved before the banner appears, so it does not return if the program ends while it is open.
    info.Save(*_store);
    const auto banner =
        (co_await _factory->Create("Classic/ModeBanner", object))->Get<ModeBanner>();
    banner->Show(type);
    // Keeps the task running while the banner exists, so that MenuNews does not show the next news
    // over it.
    co_await engine::Until([&] { return !banner; });
    co_return;
  }
}

}  // namespace classic
