// Tests how the patient on the bike is hurt by hits. The patient loses half as much health as the
// bike, in whole percent.
#include "classic/rescue/patient.h"

#include <gtest/gtest.h>

namespace classic {
namespace {

TEST(Patient, loses_half_of_each_hit_and_never_falls_below_zero) {
  Patient patient;
  patient.Damage(1);
  EXPECT_TRUE(patient.IsNotDamaged());
  patient.Damage(7);
  patient.Damage(9);
  EXPECT_EQ(patient.Health(), 93);
  patient.Damage(1000);
  EXPECT_EQ(patient.Health(), 0);
  EXPECT_FALSE(patient.IsAlive());
  EXPECT_THROW(patient.Damage(-1), std::out_of_range);
}

}  // namespace
}  // namespace classic
