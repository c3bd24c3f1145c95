// The ids of all windows, and the template of each window. Include this file only where you use the
// id of a window. Otherwise each new window makes more code compile again.
#pragma once
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/content/record.h"

namespace game {

/// The ids of all windows. Add new ids at the end, as in type_ids.h.
NAMED_ENUM(WindowTypeId, Unknown, Shop, Mission, Settings, Pause, EndGame, LooseGame, RivalWin,
           MatchMaking, DebugPause, ReviveWindow, PopupInfo, PauseWithoutGarage, GarageWindow,
           PauseNoInternet, PauseNoInternetWithoutGarage, Upgrades);

struct WindowConfig {
  RECORD(WindowConfig);
  FIELD(game::WindowTypeId, WindowTypeId) = WindowTypeId::Unknown;
  FIELD(std::string, AssetReference);
};
struct OnceShowedWindowConfig {
  RECORD(OnceShowedWindowConfig);
  FIELD(game::OnceShowedWindowTypeId, OnceShowedWindowTypeId) = OnceShowedWindowTypeId::Unknown;
  FIELD(std::string, AssetReference);
};
struct WindowStaticData {
  RECORD(WindowStaticData);
  FIELD(std::vector<WindowConfig>, Configs);
  FIELD(std::vector<OnceShowedWindowConfig>, OnceShowedConfigs);
};

}  // namespace game
