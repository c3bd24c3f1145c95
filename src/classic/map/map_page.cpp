/*
 * Lets the player pick a campaign level from a zone's road and start it. The page's state is the
 * shown zone, _zone, and the selected place in it, _level. Campaign numbers are that place plus
 * the zone's first level. Show fills the buttons of a zone, Select updates the details, and
 * OnUpdate then moves the road to the selection, while dragging works the other way and selects
 * from the road's position. Ride hands the selected level to the loader.
 */
#include "classic/map/map_page.h"

#include "classic/levels/job_manager.h"
#include "classic/loading/game_loader.h"
#include "classic/loading/loading_screen.h"
#include "classic/widgets/menu_notice.h"

namespace classic {

// --- zones

void UIShortRunsBlockButton::Setup(const Zone& zone, bool isShown) {
  name->Say(zone.Name());
  progress->count = zone.LevelCount();
  // A zone must have at least one level. With 3 wins in 12 levels the fill is 0.25, which covers 3
  // of the 12 dashes.
  progress->fill = static_cast<float>(zone.WonCount()) / static_cast<float>(zone.LevelCount());
  name->object.SetActive(zone.IsOpen());
  progress->object.SetActive(zone.IsOpen());
  lock->object.SetActive(!zone.IsOpen());
  edge->object.SetActive(isShown);
}

// --- levels

void UIShortRunsButton::Initialize(int number, bool isOpen, bool isComplited, bool isPerfect) {
  object.SetActive(isOpen);
  // Kept for StandAt, which chooses the plate's colours anew in each frame.
  _isCompl = isComplited;
  plate->figure->text = std::to_string(number + 1);
  star->object.SetActive(isPerfect);
}

void UIShortRunsButton::StandAt(float ahead) {
  const MapRoad::Spot spot = MapRoad::SpotOf(ahead);
  auto& place = *Get<engine::Rectangle>();
  place.place.position = spot.foot;
  place.scale = spot.size;
  place.alpha = spot.alpha;
  // A plate that has faded to half or less can no longer be tapped.
  button->interactable = spot.alpha > 0.5f;
  // True for one plate at most. At position 2.3, plate 2 is 0.3 behind and gets a light of 1 - 0.6
  // = 0.4, while plate 3 is 0.7 ahead and gets none.
  const bool isInView = std::abs(ahead) < 0.5f;
  plate->SetKind(isInView ? game::PlateKind::You : game::PlateKind::Night);
  if (!isInView && _isCompl) plate->figure->color = game::Second;
  light->alpha = engine::Clamp01(1 - 2 * std::abs(ahead));
}

void UIShortRunInfo::Setup(const Accident& level, int mostGems, bool isRescued, bool isPerfect) {
  const int number = level.number, metres = static_cast<int>(level.LevelLength);
  const bool hasPatients = level.Type == LevelType::Time;
  kind->sprite = KindOf(level).sign;
  // Levels with patients show the patients instead of the icon. A regular level has an icon only
  // if it has police.
  kind->object.SetActive(!hasPatients && (level.Type != LevelType::Regular || level.HasPolice()));
  for (const auto& patient : patients) {
    patient->object.SetActive(hasPatients);
    patient->color = isRescued ? game::Accent : game::White;
  }
  name->Say("LEVEL {0}", number + 1);
  length->Say("{0} M", metres);
  reward->text = std::to_string(mostGems);
  perfectMark->object.SetActive(isPerfect);
}

// --- the whole page

void ZoneRenderer::Constructor(JobManager& jobs, GameLoader& loader, const PlayedLevel& played) {
  _jobs = &jobs;
  _loader = &loader;
  _played = &played;
}

void ZoneRenderer::OnStart() {
  // Each handler captures its own copy of the index, which outlives the loop.
  for (size_t i = 0; i < zones.size(); ++i)
    zones[i]->button->Clicked.Add(this, [this, i] { OpenZone(static_cast<int>(i)); });
  for (size_t i = 0; i < buttons.size(); ++i)
    buttons[i]->button->Clicked.Add(this, [this, i] { Select(static_cast<int>(i)); });
  info->run->Clicked.Add(this, &ZoneRenderer::Ride);
}

/// Opens the map at the last played level. If the player has won it, the road moves on to the next
/// level.
void ZoneRenderer::OnEnabled() {
  const int next = _jobs->GetLevel().number;
  // Stores the new value and compares the old one. If the campaign has not moved on, the player's
  // last selection is kept. The initial -1 makes the first opening go on to the code below.
  if (std::exchange(_next, next) == next) return ShowLevel(Shown().FirstLevel() + _level);
  // After a run in another mode there is no campaign level to return to, so the next level is
  // used.
  const int ridden = _played->manager == _jobs ? _played->CurrentJob.number : next;
  // True if the player has won the last played level. After the last level of the campaign, the
  // first one follows again.
  const bool isWon = (ridden + 1) % _jobs->TotalLevels() == next;
  ShowLevel(isWon ? next : ridden);
  // Replaces the position that ShowLevel has just set, so that OnUpdate visibly moves the road by
  // one level. The first level of a zone has no earlier place to start from.
  if (isWon && _level > 0) road->position = static_cast<float>(_level - 1);
}

void ZoneRenderer::ShowLevel(int number) {
  const auto& all = _jobs->Zones();
  // The zone must be shown before Select, which works with places in the shown zone. For number 15
  // in a zone that starts at 12, the place is 3.
  for (size_t i = 0; i < all.size(); ++i)
    if (all[i].Holds(number)) Show(static_cast<int>(i));
  Select(number - Shown().FirstLevel());
  road->position = static_cast<float>(_level);
}

void ZoneRenderer::OpenZone(int zone) {
  const Zone& asked = _jobs->Zones()[static_cast<size_t>(zone)];
  if (asked.IsOpen()) return Show(zone);
  // FirstLevel counts from 0 and plates count from 1. For a zone that starts at number 12, the
  // notice therefore names level 12, the one just before the zone.
  ShowNotice(*this, "Win level {0} to unlock it", asked.FirstLevel());
}

const Zone& ZoneRenderer::Shown() const {
  return _jobs->Zones()[static_cast<size_t>(_zone)];
}

// Counts from the start of the zone and stops at the first closed level.
int ZoneRenderer::OpenLevels() const {
  int count = 0;
  while (count < Shown().LevelCount() && Shown().IsOpened(Shown().FirstLevel() + count)) ++count;
  return count;
}

void ZoneRenderer::Show(int zone) {
  // Set first, because Shown, OpenLevels and Select below all depend on it.
  _zone = zone;
  const auto& all = _jobs->Zones();
  for (size_t i = 0; i < zones.size(); ++i) {
    zones[i]->object.SetActive(i < all.size());
    if (i < all.size()) zones[i]->Setup(all[i], static_cast<int>(i) == zone);
  }
  // The lands repeat after four zones, so zone 5 looks like zone 1.
  road->land = static_cast<MapRoad::Land>(zone % 4);
  const Zone& shown = Shown();
  for (int i = 0; i < static_cast<int>(buttons.size()); ++i) {
    const int level = shown.FirstLevel() + i;
    buttons[static_cast<size_t>(i)]->Initialize(level,
                                                i < shown.LevelCount() && shown.IsOpened(level),
                                                shown.IsComplited(level), shown.IsPerfect(level));
  }
  const int next = _jobs->GetLevel().number;
  // Prefers the campaign's next level. In other zones it takes the last open one: with 8 open
  // levels, place 7.
  Select(shown.Holds(next) ? next - shown.FirstLevel() : OpenLevels() - 1);
  // Jumps there at once, since a slide along a different zone's road would mean nothing.
  road->position = static_cast<float>(_level);
}

void ZoneRenderer::Select(int level) {
  // The inner max keeps the upper limit at 0 or more when no level is open, as std::clamp
  // requires. The road is not moved here, so after a tap it glides to the plate in OnUpdate.
  _level = std::clamp(level, 0, std::max(0, OpenLevels() - 1));
  const int number = Shown().FirstLevel() + _level;
  info->Setup(_jobs->GetLevel(number), _jobs->GetMaxPossibleReward(number),
              Shown().IsRescued(number), Shown().IsPerfect(number));
}

void ZoneRenderer::OnUpdate() {
  constexpr float Speed = 6;  // how fast the road moves to the selected level, 1/s
  MoveTo(_level, Speed);
  for (size_t i = 0; i < buttons.size(); ++i)
    buttons[i]->StandAt(static_cast<float>(i) - road->position);
}

void ZoneRenderer::OnDrag(const engine::Touch& touch) {
  Drag(touch, std::max(0, OpenLevels() - 1));
  // Selects the level nearest to the road's position, so 2.6 gives place 3, and the details change
  // during the drag.
  Select(engine::RoundToInt(road->position));
}

void ZoneRenderer::Ride() {
  _loader->Play(GameType::Normal, _jobs->GetLevel(Shown().FirstLevel() + _level));
}

}  // namespace classic
