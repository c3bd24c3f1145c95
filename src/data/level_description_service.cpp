/*
 * Finds levels in the static data and continues past the last one by cycling through those that
 * may repeat. A guest level is kept as a copy and is checked first, under its own number. Progress
 * uses the same lookup, so it covers guest and repeated levels too.
 */
#include "data/level_description_service.h"

#include <vector>

#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "engine/content/resources.h"

namespace game {

namespace {
constexpr int FirstRepeated = 5;

bool IsRepeated(const ScriptableAccident& level) {
  return level.ID >= FirstRepeated &&
         (level.LevelTypeId == LevelTypeId::Standard || level.LevelTypeId == LevelTypeId::Bonus);
}
}  // namespace

const ScriptableAccident& LevelDescriptionService::ForLevel(int level) const {
  if (level == GuestLevel && _guest) return *_guest;
  const int count = TotalLevel();
  if (level < count) return _staticData.ForLevel(level);
  std::vector<const ScriptableAccident*> repeated;
  for (int id = 0; id < count; ++id)
    if (const auto& shipped = _staticData.ForLevel(id); IsRepeated(shipped))
      repeated.push_back(&shipped);
  if (repeated.empty()) throw MissingStaticData("there is no level that may be ridden again");
  // If 20 levels exist and 5 to 19 repeat, level 36 gives 16 % 15 = 1, which is level 6.
  return *repeated[static_cast<size_t>(level - count) % repeated.size()];
}

int LevelDescriptionService::GetProgressOnLevel(int level, float passedDistance) const {
  const float length = ForLevel(level).LevelLength;
  // Avoids dividing by zero for a level without a length.
  if (length <= 0) return 0;
  return static_cast<int>(engine::Clamp(passedDistance / length * 100, 0, 100));
}

// Replaces the previous copy, so a reference from ForLevel(GuestLevel) must not be kept across
// this call.
void LevelDescriptionService::SetGuest(const ScriptableAccident& level) {
  _guest = std::make_shared<const ScriptableAccident>(level);
}

int LevelDescriptionService::TotalLevel() const {
  return _staticData.LevelDescriptorsCount();
}

const ScriptableAccident* FindTrial(const std::string& name, engine::Resources& resources) {
  return resources.Load<ScriptableAccident>("levels/trials/" + name);
}

std::vector<ScriptableAccident*> LoadTrials(engine::Resources& resources) {
  return resources.LoadAll<ScriptableAccident>("levels/trials");
}

}  // namespace game
