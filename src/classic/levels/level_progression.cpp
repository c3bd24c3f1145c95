/*
 * Derives difficulty from the round and the level's `ID`. Density grows in two capped steps, first
 * by round and then by police level, and the time limit follows the final density.
 */
#include "classic/levels/level_progression.h"

#include <algorithm>
#include <cmath>

#include "classic/levels/accident.h"
#include "data/firebase_parameters.h"

namespace classic {

namespace {
// Traffic gets at most this many times as dense. With more cars, a fast bike would find no gap.
constexpr float MostTrafficInChase = 1.35f;  // on police levels and in heists; 1 is usual traffic
constexpr float MostTraffic = 1.25f;         // on all other levels; 1 is usual traffic
}  // namespace

int SequenceOffset(const CampaignPlace& place, int frequency) {
  constexpr int First = 5;
  // With 42 levels and a frequency of 4, the offset is 1 in round 0 and 1 - 2 = -1 in round 1. The
  // frequency must not be 0.
  return First - frequency - place.loop * (place.totalLevels % frequency) % frequency;
}

int BonusGemPrice(int levelsBefore, const game::legacy::FirebaseParameters& parameters) {
  const float steps = static_cast<float>(levelsBefore + 1) /
                      static_cast<float>(std::max(parameters.PoliceLevelFrequency, 1));
  // With a frequency of 4 and 9 levels before, there are 2.5 steps. A cost of 10 and an increment
  // of 2 then give 15.
  return parameters.BonusLevelDiamondCost +
         static_cast<int>(std::nearbyint(parameters.BonusLevelDiamondCostIncrement * steps));
}

int SecondsAtStart(const Accident& level, const game::legacy::FirebaseParameters& parameters) {
  return level.Type == LevelType::Time || parameters.TimerLevelsGlobalSwitch ? level.TimeOnStart
                                                                             : 0;
}

float HeistDensity(int loop, const game::legacy::FirebaseParameters& parameters) {
  return std::min(1 + parameters.HeistLoopDensityIncrement * static_cast<float>(loop),
                  MostTrafficInChase);
}

LevelProgression::LevelProgression(const Accident& level, const CampaignPlace& place,
                                   const game::legacy::FirebaseParameters& parameters) {
  // Bonus levels keep the default values of all fields.
  if (level.Type == LevelType::Bonus) return;
  const float more = std::min(parameters.LoopDensityIncrement * static_cast<float>(place.loop),
                              parameters.MaxLoopDensityIncrement);
  DensityCoefficient = std::min(1 + more, MostTraffic);
  const int frequency = parameters.PoliceLevelFrequency;
  if (parameters.EnablePolice && frequency > 0) {
    const int number = level.ID + 1 - SequenceOffset(place, frequency);
    // The second condition keeps out 0 and negative multiples: in round 0 with a frequency of 4,
    // ID 0 gives 0, and ID 4 is the first match.
    IsBossLevel = number % frequency == 0 && number >= frequency;
    if (IsBossLevel) BossLevelNumber = number / frequency;
  }
  // Adds nothing on other levels, where BossLevelNumber is 0. From 1.25, the third police level at
  // 0.05 each reaches 1.4, which is cut to 1.35.
  DensityCoefficient +=
      parameters.ChallengeLevelDensityIncrement * static_cast<float>(BossLevelNumber);
  DensityCoefficient = std::min(DensityCoefficient, MostTrafficInChase);
  // The limit never gets shorter: 1.35 times 0.8 gives 1.08, but times 0.6 it gives 0.81, which
  // becomes 1.
  TimerCoefficient = std::max(DensityCoefficient * parameters.BombLevelTimeCoefficient, 1.f);
}

}  // namespace classic
