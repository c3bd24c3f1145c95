// How the campaign grows harder: denser traffic with each round through it, and still denser on the
// levels with police; more time where the traffic is much denser.
#pragma once

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

struct Accident;

/// How far the player is in the campaign.
struct CampaignPlace {
  int loop = 0;  // rounds through all of it
  int totalLevels = 1;
};

struct LevelProgression {
  float DensityCoefficient = 1;
  bool IsBossLevel = false;  // every fourth one is a challenge
  int BossLevelNumber = 0;
  float TimerCoefficient = 1;

  /// Of a level of the campaign; other modes are as they are.
  LevelProgression(const Accident& level, const CampaignPlace& place,
                   const game::legacy::FirebaseParameters& parameters);
};

/// s on the clock as the level begins; 0: it has none. Only those of type `Time` always have one.
int SecondsAtStart(const Accident& level, const game::legacy::FirebaseParameters& parameters);

/// Of a heist's traffic: each round through all heists is denser.
float HeistDensity(int loop, const game::legacy::FirebaseParameters& parameters);

/// What a gem on a bonus level is worth: more, the later it comes.
int BonusGemPrice(int levelsBefore, const game::legacy::FirebaseParameters& parameters);

/// Keeps the challenges as far apart as in the first round when the campaign comes round again.
int SequenceOffset(const CampaignPlace& place, int frequency);

}  // namespace classic
