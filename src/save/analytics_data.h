// Data about the present run of the game, for analytics. Created at every start and never saved.
#pragma once
#include <cstdint>
#include <string>

#include "engine/enum_names.h"

namespace game {

NAMED_ENUM(GarageOpenPlaceId, Unknown, FirstOpen, Pause, FailWindow, WinWindow);

struct AnalyticsData {
  struct UserRecord {
    std::string Id;  // different at every start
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
    float FPS = 0;  // average frames per second of the last seconds
  };

  explicit AnalyticsData(std::string userId) : User{.Id = std::move(userId)} {}

  UserRecord User;
  ApplicationRecord Application;
  Session CurrentSession;
  int SessionAmount = 0;           // number of sessions since the game was started
  int64_t FirstLoadTimestamp = 0;  // ms since 1970, UTC
  bool IsFirstOpen = false;        // true if there was no saved game
  bool IsUpdated = false;          // true if another version of the game wrote the saved game

  // About the current race.
  int ContinueCountOnCurrentLevel = 0;
  bool HasBoostOnDragRace = false;
  int NitroActivationCount = 0;
  int CollisionsCount = 0;
  float FirstRivalFinishTime = 0;  // s; 0 if no rival has finished yet

  // About this launch.
  int GarageOpenCount = 0;
  int LevelLoadingCount = 0;
  GarageOpenPlaceId GarageOpenedPlace = GarageOpenPlaceId::Unknown;
};

}  // namespace game
