// What analytics want to know about this launch. Made afresh at every start, never saved.
#pragma once
#include <cstdint>
#include <string>

#include "engine/enum_names.h"

namespace game {

NAMED_ENUM(GarageOpenPlaceId, Unknown, FirstOpen, Pause, FailWindow, WinWindow);

struct AnalyticsData {
  struct UserRecord {
    std::string Id;  // a new one at every launch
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
    float FPS = 0;  // mean of the last seconds
  };

  explicit AnalyticsData(std::string userId) : User{.Id = std::move(userId)} {}

  UserRecord User;
  ApplicationRecord Application;
  Session CurrentSession;
  int SessionAmount = 0;           // in this launch
  int64_t FirstLoadTimestamp = 0;  // ms since 1970, UTC
  bool IsFirstOpen = false;        // there was no save
  bool IsUpdated = false;          // the save is from another version

  // Of the current race.
  int ContinueCountOnCurrentLevel = 0;
  bool HasBoostOnDragRace = false;
  int NitroActivationCount = 0;
  int CollisionsCount = 0;
  float FirstRivalFinishTime = 0;  // s; 0 until then

  // Of this launch.
  int GarageOpenCount = 0;
  int LevelLoadingCount = 0;
  GarageOpenPlaceId GarageOpenedPlace = GarageOpenPlaceId::Unknown;
};

}  // namespace game
