// The records behind IStaticDataService, all together. Include the single ones where you can.
#pragma once
#include "core/static_data/balance_static_data.h"
#include "core/static_data/game_static_data.h"
#include "core/static_data/i_static_data_service.h"
#include "core/static_data/item_static_data.h"
#include "core/static_data/level_static_data.h"
#include "core/static_data/mission_static_data.h"
#include "core/static_data/preload_static_data.h"
#include "core/static_data/window_static_data.h"
