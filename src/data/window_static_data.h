// All windows by name, and which template stands behind each. Addresses are those of the content
// provider. Include it where a window is named, and nowhere else: then a new one builds little.
#pragma once
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/content/record.h"

namespace game {

/// New names go to the end, as in type_ids.h.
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
