#pragma once
#include <gtest/gtest.h>

#include "race_stage.h"

namespace ride {

class Race : public testing::Test, public RaceStage {};

}  // namespace ride
