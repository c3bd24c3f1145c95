// Tests how much health a bike loses in a hit. Here no hit throws the rider off.
#include "bike/health.h"

#include "race_fixture.h"

namespace {

using namespace engine;
using game::DamageReciver;
using game::Health;

// Calls the damage receiver directly with a made-up collision, so that each hit has an exact speed
// and a known layer. No rider is seated. `shown` holds the last value that the Damaged event
// reported.
class Knocks : public ride::Race {
 protected:
  Knocks() {
    Put();
    health = moto->Get<Health>();
    health->Damaged.Add(&*moto, [this](float value) { shown = value; });
  }
  /// Lets an object hit the front right of the bike. `layer` is the kind of object.
  void Hit(int layer, float speed, Ref<SceneObject> on = nullptr) {
    SceneObject& other = scene.Create("Other");
    other.layer = layer;
    Hit(other, speed, on ? *on : *moto);
  }
  // The relative velocity also has 7 m/s sideways, which must not count. A hit at 12 m/s has a
  // total of about 13.9 m/s, but the tests expect a loss of 12 percent.
  void Hit(SceneObject& other, float speed, SceneObject& on) {
    const Contact::Point point{on.Get<RigidBody>()->Position() + Vector3(0.3f, 0, 1), -Forward};
    const Collision collision{.object = other,
                              .impulse = -Forward * 1250.f * speed,
                              .relativeVelocity = Vector3(7, 0, -speed),
                              .contacts = {&point, 1}};
    on.Get<DamageReciver>()->OnCollisionEnter(collision);
  }
  /// Returns how much health the bike has lost, in percent.
  float Taken() { return (1 - health->Value()) * 100; }

  Ref<Health> health;
  float shown = 1;
};

TEST_F(Knocks, count_by_the_speed_at_which_the_two_met) {
  const struct {
    int layer;
    float speed, damage;
  } cases[] = {{game::Layer::Traffic, 1.9f, 0},     {game::Layer::Traffic, 2, 2},
               {game::Layer::Traffic, 12, 12},      {game::Layer::Walls, 6, 6},
               {game::Layer::KnockedOutCars, 9, 0}, {game::Layer::Level, 9, 0},
               {game::Layer::HitProps, 9, 0},       {game::Layer::Traffic, 300, 50}};
  // Against traffic and walls, each m/s costs one percent. Hits below 2 m/s cost nothing, and 300
  // m/s is cut to 50 percent.
  for (const auto& test : cases) {
    health->Heal(1);
    Hit(test.layer, test.speed);
    EXPECT_NEAR(Taken(), test.damage, 0.01f) << test.speed << " m/s on layer " << test.layer;
    // Separates the cases. Hits that follow closely share one limit, as the next test shows.
    Pass(0.6);
  }
  EXPECT_EQ(shown, health->Value());
}

TEST_F(Knocks, of_one_crash_together_cost_no_more_than_a_limit) {
  // The second hit would bring the sum to 60, but hits so close together cost at most 50. After a
  // pause the next hit counts in full again and gives 50 + 30 = 80.
  for (const float total : {30, 50, 50}) {
    Hit(game::Layer::Traffic, 30);
    EXPECT_NEAR(Taken(), total, 0.01f);
    Pass(0.15);
  }
  Pass(0.2);
  Hit(game::Layer::Traffic, 30);
  EXPECT_NEAR(Taken(), 80, 0.01f);
  Pass(0.6);
  Hit(game::Layer::Traffic, 30);
  // Only 20 percent are left, so a loss of 30 ends at 0 and not below. LastDamage() then reports
  // the full health instead of the 30 of this hit.
  EXPECT_EQ(health->Value(), 0);
  EXPECT_EQ(health->LastDamage(), health->Max());
  health->Heal(0.25f);
  EXPECT_NEAR(health->Value(), 0.25f, 0.001f);
  EXPECT_THROW(health->Heal(-1), std::out_of_range);
  EXPECT_THROW(health->ApplyDamage(-1), std::out_of_range);
}

TEST_F(Knocks, in_the_left_lanes_cost_nothing_while_nitro_burns) {
  // The right lane must come first. Its hit costs 10, and the total stays at 10 if the hit in the
  // left lane is free. There the sideways speed of 5 m/s is taken away as well.
  for (const float x : {2.f, -2.f}) {
    bike->nitro->FillMax();
    bike->nitro->Enable();
    bike->nitro->Begin();
    bike->body->SetPosition({x, 0, 0});
    bike->body->velocity = {5, 0, 100};
    Hit(game::Layer::Traffic, 10);
    EXPECT_NEAR(Taken(), 10, 0.01f);  // still 10 after the hit in the left lane
    EXPECT_EQ(bike->body->velocity.x < 1, x < 0);
  }
}

TEST_F(Knocks, push_a_rival_aside_and_cost_him_a_little_health_near_the_player) {
  const auto rival =
      game.services.Get<game::BikeFactory>().CreateOpponent({.position = {-2, 0, 5}}).Result();
  const auto steer = rival->Get<game::CarSteer>();
  Pass(0.1);
  const float calm = steer->RawCalculatedPosition.x;
  Hit(*moto, 8, *rival);
  Pass(1 / 60.);
  EXPECT_GT(steer->RawCalculatedPosition.x, calm + 0.5f);
  EXPECT_NEAR(rival->Get<Health>()->Value(), 0.975f, 0.001f);
  Pass(0.6);
  // Moves the rival 21 m behind the player, where the same hit must cost him nothing more.
  rival->Get<RigidBody>()->SetPosition({-2, 0, bike->body->Position().z - 21});
  Hit(*moto, 8, *rival);
  EXPECT_NEAR(rival->Get<Health>()->Value(), 0.975f, 0.001f);
}

TEST_F(Knocks, by_another_bike_cost_little_unless_a_booster_limits_all_hits) {
  const auto other =
      game.services.Get<game::BikeFactory>().CreateOpponent({.position = {-2, 0, 5}}).Result();
  // A hit of 15 m/s from another bike normally costs 5 percent. With a booster limit of 10 it
  // costs 10, so that limit replaces the small one for bikes.
  for (const auto& [most, taken] : {std::pair(game::Boosts().mostDamage, 5), {10.f, 10}}) {
    health->upgrades->boosts.mostDamage = most;
    health->Heal();
    Hit(*other, 15, *moto);
    EXPECT_NEAR(Taken(), taken, 0.01f);
    Pass(0.6);
  }
}

}  // namespace
