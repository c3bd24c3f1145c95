/*
 * Leads the player through the stages of one heist after another. The archive keeps only the
 * number of finished heists, which selects the current stage list; the stage and the saved gems
 * live in memory. Won moves to the next stage, or after the last one resets both and raises the
 * progress.
 */
#include "classic/heist/heist_manager.h"

#include "classic/journal/analytics_events.h"
#include "classic/levels/level_book.h"
#include "classic/levels/level_progression.h"
#include "classic/purse/archive.h"
#include "classic/video/ad_serving.h"
#include "engine/scene/time.h"

namespace classic {

HeistManager::HeistManager(PlayedLevel& played, const LevelBook& book, Archive& archive,
                           AdServingZelq& ads, game::legacy::FirebaseParameters& parameters)
    : LevelManager(played), _archive(archive), _parameters(parameters), _heists(book.ReadHeists()) {
  ads.Watched.Add(this, [this] { ++Analytic.Ads; });
}

int HeistManager::Progress() const {
  return _archive.GetCount(ProgressKey);
}
void HeistManager::SetProgress(int progress) {
  _archive.SetInt(ProgressKey, progress);
}

const std::vector<Accident>& HeistManager::Stages() const {
  // Starts over after the last heist: with 5 heists and a progress of 12, this is index 2, and
  // GetLevel passes round 2 to HeistDensity.
  return _heists[static_cast<size_t>(Progress()) % _heists.size()];
}

int HeistManager::TotalStage() const {
  return static_cast<int>(Stages().size());
}

/// Called when the player starts the heist mode from the menu. Abandons an unfinished heist and
/// starts a new one.
void HeistManager::Enter() {
  // Leaving during the first stage sends no event.
  if (CurrentStage > 0) journal::Send(journal::HeistLeave(CurrentStage));
  BeginAnew();
}
void HeistManager::BeginAnew() {
  CurrentStage = 0;
  SavedGems.reset();
}

Accident HeistManager::GetLevel() {
  Accident stage = Stages().at(static_cast<size_t>(CurrentStage));
  stage.density = HeistDensity(Progress() / static_cast<int>(_heists.size()), _parameters);
  return stage;
}

void HeistManager::PreRunInstalls() {
  if (CurrentStage == 0) {
    Analytic.ClearAll();
    // Must follow ClearAll, which sets StartTime to 0.
    Analytic.StartTime = engine::Time::Now();
  }
  Analytic.ClearStage();
}

void HeistManager::Won(const Accident&, bool) {
  if (!IsLastStage()) {
    ++CurrentStage;
    return;
  }
  BeginAnew();
  SetProgress(Progress() + 1);
}

}  // namespace classic
