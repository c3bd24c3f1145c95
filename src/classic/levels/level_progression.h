// Makes the campaign harder. Traffic becomes denser with each round through the campaign, above all
// on police levels.
#pragma once

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

struct Accident;

/// The player's place in the campaign.
struct CampaignPlace {
  int loop = 0;  // number of finished rounds through the campaign
  int totalLevels = 1;
};

struct LevelProgression {
  float DensityCoefficient = 1;
  bool IsBossLevel = false;  // true for every fourth level, which has police
  int BossLevelNumber = 0;
  // The time limit is multiplied by this. Stays 1 as long as BombLevelTimeCoefficient is 0.6.
  float TimerCoefficient = 1;

  /// Calculates the difficulty of a campaign level. Other modes must not use this.
  LevelProgression(const Accident& level, const CampaignPlace& place,
                   const game::legacy::FirebaseParameters& parameters);
};

/// Returns the time limit in seconds, or 0 if the level has none. Levels of type `Time` always have
/// one.
int SecondsAtStart(const Accident& level, const game::legacy::FirebaseParameters& parameters);

/// Returns by how much a heist's traffic is multiplied. The value grows with each round through all
/// heists.
float HeistDensity(int loop, const game::legacy::FirebaseParameters& parameters);

/// Returns the value of a gem on a bonus level. Gems of later levels are worth more.
int BonusGemPrice(int levelsBefore, const game::legacy::FirebaseParameters& parameters);

/// Returns by how many levels the police levels are shifted in this round through the campaign. The
/// shift keeps them `frequency` levels apart, even where a new round begins.
int SequenceOffset(const CampaignPlace& place, int frequency);

}  // namespace classic
