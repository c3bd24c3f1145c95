#include "classic/heist/heist_manager.h"

#include <fmt/format.h>

#include "classic/journal/analytics_events.h"
#include "classic/levels/level_progression.h"
#include "classic/purse/archive.h"
#include "classic/video/ad_serving.h"
#include "engine/content/content_error.h"
#include "engine/content/resources.h"
#include "engine/scene/time.h"

namespace classic {

HeistManager::HeistManager(PlayedLevel& played, const LevelBook& book, engine::Resources& resources,
                           Archive& archive, AdServingZelq& ads,
                           game::legacy::FirebaseParameters& parameters)
    : LevelManager(played), _archive(archive), _parameters(parameters) {
  ads.Watched.Add(this, [this] { ++Analytic.Ads; });
  constexpr const char* Path = "StaticData/Classic/Heists";
  const auto* chain = resources.Load<HeistLevelChain>(Path);
  if (!chain || chain->Heists.empty())
    throw engine::ContentError(std::string(Path) + ".json: there is no heist");
  for (const HeistRow& row : chain->Heists) {
    const auto place = fmt::format("Heists.json: Heists[{}].Stages", _heists.size());
    _heists.push_back(book.Make(row.Stages, place));
    if (row.Stages.empty())
      throw engine::ContentError(fmt::format("StaticData/Classic/{} is empty", place));
    for (Accident& stage : _heists.back()) stage.bike = chain->Bike;
  }
}

int HeistManager::Progress() const {
  return _archive.GetCount(ProgressKey);
}

const std::vector<Accident>& HeistManager::Stages() const {
  return _heists[static_cast<size_t>(Progress()) % _heists.size()];
}

int HeistManager::TotalStage() const {
  return static_cast<int>(Stages().size());
}

/// Starts a new heist. Entering from the menu abandons an unfinished one.
void HeistManager::Enter() {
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
  _archive.SetInt(ProgressKey, Progress() + 1);
}

}  // namespace classic
