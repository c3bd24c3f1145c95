// The ids of all windows, and the template of each. Include this file only where you use a window's
// id. A new window then rebuilds little code.
#pragma once
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/content/record.h"

namespace game {

/// Add new names at the end, as in type_ids.h.
NAMED_ENUM(WindowTypeId, Unknown, Shop, Mission, Settings, Pause, EndGame, LooseGame, RivalWin,
           MatchMaking, DebugPause, ReviveWindow, PopupInfo, PauseWithoutGarage, GarageWindow,
           PauseNoInternet, PauseNoInternetWithoutGarage, Upgrades);

struct WindowConfig {
  RECORD(WindowConfig);
  FIELD(WindowTypeId, WindowTypeId) = WindowTypeId::Unknown;
  FIELD(std::string, AssetReference);
};
struct OnceShowedWindowConfig {
  RECORD(OnceShowedWindowConfig);
  FIELD(OnceShowedWindowTypeId, OnceShowedWindowTypeId) = OnceShowedWindowTypeId::Unknown;
  FIELD(std::string, AssetReference);
};
struct WindowStaticData {
  RECORD(WindowStaticData);
  FIELD(std::vector<WindowConfig>, Configs);
  FIELD(std::vector<OnceShowedWindowConfig>, OnceShowedConfigs);
};

}  // namespace game
