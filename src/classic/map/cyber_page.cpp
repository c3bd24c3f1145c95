/*
 * Shows the progress through the Cyber maps and lays out the levels of the current map along a
 * moving road. OnEnabled reads the progress from CyberManager each time the page opens, and fills
 * the plates, the reward and the details of the next level. After that, OnUpdate moves the road
 * towards _level and places the level plates relative to road->position, which dragging also
 * changes.
 */
#include "classic/map/cyber_page.h"

#include "classic/levels/cyber_manager.h"
#include "classic/loading/game_loader.h"
#include "classic/widgets/currency_renderer.h"

namespace classic {

void CyberMode_MissionVisual::UpdateVisual(int number, CyberLevelState state) {
  using enum CyberLevelState;
  plate->figure->text = std::to_string(number);
  plate->SetKind(state == Current ? game::PlateKind::You : game::PlateKind::Night);
  // Comes after SetKind, so that this colour is the last one applied.
  if (state == Disable) plate->figure->color = game::Inactive;
  tick->object.SetActive(state == Checked);
  light->object.SetActive(state == Current);
}

// `ahead` is the distance from the road's position in levels, and is below 0 for levels already
// passed.
void CyberMode_MissionVisual::StandAt(float ahead) {
  const MapRoad::Spot spot = MapRoad::SpotOf(ahead);
  auto& place = *Get<engine::Rectangle>();
  place.place.position = spot.foot;
  place.scale = spot.size;
  place.alpha = spot.alpha;
}

void CyberMode_RewardItem::UpdateRewardItem(const CyberManager& cyber) {
  const auto& bonus = cyber.GetMap().winBonus;
  object.SetActive(!cyber.IsFullPassed());
  // A skin has no count to show. Of the other rewards, all but tickets appear as gems.
  if (bonus.Type == BonusType::Skin) {
    image->sprite = game::Icon::Gift;
    return name->Say("A NEW COLOUR");
  }
  image->sprite = bonus.Type == BonusType::Ticket ? game::Icon::Ticket : game::Icon::Gem;
  name->text = "+" + std::to_string(bonus.Count);
}

// --- the whole page

void CyberPage::Constructor(CyberManager& cyber, GameLoader& loader) {
  _cyber = &cyber;
  _loader = &loader;
}

void CyberPage::OnStart() {
  // Passes only the mode and no level, so dragging the road does not change what starts.
  run->Clicked.Add(this, [this] { _loader->Play(GameType::Cyber); });
}

void CyberPage::OnEnabled() {
  ShowMaps();
  road->land = MapRoad::Land::City;
  const bool isAllPassed = _cyber->IsFullPassed();
  const auto& map = _cyber->GetMap();
  // The map must have at least one level, because _level is used as an index below.
  const int last = static_cast<int>(map.levels.size()) - 1;
  // When all maps are passed there is no current level, so the page rests on the last one.
  _level = isAllPassed ? last : _cyber->GetCurrentLevelIndex();
  // The road starts at the previous level and moves to the current one.
  road->position = static_cast<float>(std::max(0, _level - 1));
  // The template may have more plates than the map has levels. With 10 plates and 7 levels, the
  // last 3 are hidden.
  for (int i = 0; i < static_cast<int>(levels.size()); ++i) {
    levels[i]->object.SetActive(i <= last);
    if (i > last) continue;
    using enum CyberMode_MissionVisual::CyberLevelState;
    // At _level 2, plates 1 and 2 are checked, plate 3 is current and the rest are disabled.
    levels[i]->UpdateVisual(i + 1, isAllPassed || i < _level ? Checked
                                   : i == _level             ? Current
                                                             : Disable);
  }
  bonus->UpdateRewardItem(*_cyber);
  name->Say(isAllPassed ? "ANY ROAD" : "LEVEL {0}", _level + 1);
  // Also read when everything is passed, but its length and time are then hidden.
  const Accident& next = map.levels[static_cast<size_t>(_level)];
  length->Say("{0} M", static_cast<int>(next.LevelLength));
  length->object.SetActive(!isAllPassed);
  missionTimer->text = MinutesAndSeconds(next.TimeOnStart);
  missionTimer->object.SetActive(!isAllPassed);
}

// The progress is the index of the map being played. At 2, maps 0 and 1 are open and full, map 2
// is open and framed, and later maps are locked.
void CyberPage::ShowMaps() {
  const auto& all = _cyber->Maps();
  for (size_t i = 0; i < maps.size(); ++i) {
    const MapPlate& plate = maps[i];
    plate.all->object.SetActive(i < all.size());
    if (i >= all.size()) continue;
    const int passed = _cyber->MapProgress(), number = static_cast<int>(i);
    const bool isOpen = number <= passed, isShown = number == passed;
    plate.name->Say(all[i].name);
    plate.progress->count = static_cast<int>(all[i].levels.size());
    // The casts keep the fraction: 3 of 10 levels gives 0.3, where whole numbers would give 0.
    plate.progress->fill = number < passed ? 1
                           : isShown       ? static_cast<float>(_cyber->GetCurrentLevelIndex()) /
                                           static_cast<float>(all[i].levels.size())
                                     : 0;
    plate.edge->object.SetActive(isShown);
    plate.lock->object.SetActive(!isOpen);
    plate.name->object.SetActive(isOpen);
    plate.progress->object.SetActive(isOpen);
  }
}

// Leaves _level as it is, so OnUpdate still aims for the current level.
void CyberPage::OnDrag(const engine::Touch& touch) {
  Drag(touch, static_cast<int>(_cyber->GetMap().levels.size()) - 1);
}

void CyberPage::OnUpdate() {
  constexpr float Speed = 4;  // how fast the road moves to the current level, 1/s
  // Moves the road first, so that the plates use this frame's position. At position 2.5, the plate
  // with index 3 stands 0.5 ahead.
  MoveTo(_level, Speed);
  for (size_t i = 0; i < levels.size(); ++i)
    levels[i]->StandAt(static_cast<float>(i) - road->position);
}

}  // namespace classic
