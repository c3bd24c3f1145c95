// Data for analytics, collected since the program was started. They are never saved.
#pragma once
#include <cstdint>
#include <string>

#include "engine/enum_names.h"

namespace game {

NAMED_ENUM(GarageOpenPlaceId, Unknown, FirstOpen, Pause, FailWindow, WinWindow);

struct AnalyticsData {
  struct UserRecord {
    std::string Id;  // a new id at every start
    std::string Location;
    std::string AdvertisingId;
  };
  struct ApplicationRecord {
    std::string Version;
    std::string EngineVersion;
    std::string BundleID;
  };
  struct Session {
    int64_t Id = 0;
    float FPS = 0;  // average of the last seconds, frames/s
  };

  explicit AnalyticsData(std::string userId) : User{.Id = std::move(userId)} {}

  UserRecord User;
  ApplicationRecord Application;
  Session CurrentSession;
  int SessionAmount = 0;           // number of sessions since the program was started
  int64_t FirstLoadTimestamp = 0;  // time when the progress was loaded, ms since 1970, UTC
  bool IsFirstOpen = false;        // true if there was no saved game
  bool IsUpdated = false;          // true if the saved game comes from another version of the game

  // Counted in the current race: revives, uses of nitro and collisions. Also notes an excellent
  // start.
  int ContinueCountOnCurrentLevel = 0;
  bool HasBoostOnDragRace = false;
  int NitroActivationCount = 0;
  int CollisionsCount = 0;
  // Time in which the first rival finished, s; 0 if no rival has finished yet.
  float FirstRivalFinishTime = 0;

  // Counted since the program was started.
  int GarageOpenCount = 0;
  int LevelLoadingCount = 0;
  GarageOpenPlaceId GarageOpenedPlace = GarageOpenPlaceId::Unknown;
};

}  // namespace game
