// Includes all records of StaticDataService. Where you can, include only the headers that you need.
#pragma once
#include "data/balance_static_data.h"
#include "data/driving_static_data.h"
#include "data/game_static_data.h"
#include "data/item_static_data.h"
#include "data/level_static_data.h"
#include "data/mission_static_data.h"
#include "data/preload_static_data.h"
#include "data/riding_static_data.h"
#include "data/static_data_service.h"
#include "data/template_static_data.h"
