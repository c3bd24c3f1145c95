// Tests the clothes and helmets of riders.
#include <gtest/gtest.h>

#include "bike/rival_colors.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/log.h"
#include "held_bike.h"
#include "riders/cloth_bones_collection.h"
#include "riders/combined_skin_viewer.h"
#include "riders/loose_cloth.h"
#include "templates/rider.h"

namespace game {
namespace {

using namespace engine;

/// Returns the addresses of all garments that the rider wears now.
std::vector<std::string> Worn(SceneObject& rider) {
  std::vector<std::string> names;
  // The lambda takes itself as its first argument, because a lambda has no name by which it could
  // call itself.
  const auto look = [&](auto& self, SceneObject& object) -> void {
    // Leaves out an object that is being destroyed, together with its children, so a garment that
    // has just been replaced does not count beside its successor.
    if (object.IsDying()) return;
    if (object.name.starts_with("Cloth/") || object.name.starts_with("Helmet/"))
      names.push_back(object.name);
    for (SceneObject* child : object.Children()) self(self, *child);
  };
  look(look, rider);
  // Sorting makes the result independent of the order in which garments were attached, so tests
  // can compare it with a fixed list.
  std::sort(names.begin(), names.end());
  return names;
}

/// True if the rider wears this garment, and four garments in total.
bool Wears(SceneObject& rider, const std::string& address) {
  const auto worn = Worn(rider);
  // Four means boots, legs, top and helmet. The count fails if an old garment remains or another
  // one gets lost, which a search for the address alone would miss.
  return worn.size() == 4 && std::ranges::find(worn, address) != worn.end();
}

TEST(Outfit, the_first_one_stays_and_each_garment_moves_with_the_rider) {
  Stage stage;
  SceneObject& bike = stage.MakeBike(Families[0], {});
  // Stands in the sorted order that Worn returns. A bare head counts too, as "Helmet/Nothing".
  const std::vector<std::string> first{"Cloth/SpeedBootsBlackLong", "Cloth/SpeedLegsRedJeans",
                                       "Cloth/SpeedTopRedJacket", "Helmet/Nothing"};
  EXPECT_EQ(Worn(stage.Seat(bike)->object), first);
  auto spawner = bike.Get<PersonageOnGameMotoSpawner>();
  // Asks for other clothes and another helmet on a bike that already has a rider. No frame runs
  // before the checks, so they see the state right after the call.
  spawner
      ->CreatePersonage({ClothTypeID::VIPTopMototSuit1, ClothTypeID::VIPLegsMotoTrouses1,
                         ClothTypeID::VIPBootsHigh},
                        HelmetTypeId::Triumph, false)
      .Forget();
  SceneObject& rider = spawner->Personage()->object;
  EXPECT_EQ(Worn(rider), first);
  for (const auto& garment : rider.GetAllInChildren<ClothBonesCollection>())
    for (const auto& bone : garment->mesh->bones) ASSERT_TRUE(bone);
  for (const auto& mesh : rider.GetAllInChildren<SkinnedRenderer>())
    EXPECT_EQ(mesh->material->Get(PaintSlot::Rider), RivalColor(0))
        << "the rival keeps the clothes and gets a new colour";
}

TEST(Outfit, every_item_of_the_shop_can_be_worn) {
  // Is created before the stage, so it also catches messages logged while the stage is built.
  log::Capture log;
  Stage stage;
  SceneObject& rider = stage.Seat(stage.MakeBike(Families[0], {}))->object;
  auto skin = rider.GetInChildren<CombinedSkinViewer>();
  auto& data = stage.game.services.Get<StaticDataService>();
  // The items go onto the same rider one after another, so each step also proves that the new
  // garment has pushed out its predecessor.
  for (const ClothStaticData* cloth : data.AllClothStaticData()) {
    skin->ShowClothElement(*cloth).Forget();
    EXPECT_TRUE(Wears(rider, cloth->AssetReference)) << cloth->AssetReference;
  }
  for (const HelmetStaticData* helmet : data.AllHelmsStaticData()) {
    skin->ShowHelmet(*helmet).Forget();
    EXPECT_TRUE(Wears(rider, helmet->AssetReference)) << helmet->AssetReference;
  }
  EXPECT_TRUE(log.lines.empty());
}

TEST(Outfit, the_rider_in_the_shop_never_jerks) {
  // At 60 pictures per second this is a speed of 3 m/s.
  constexpr float FarthestMove = 0.05f;  // of a hand between two pictures, m
  Stage stage;
  stage.scene.Create("Rider", templates::DrawStandingRider);
  const Transform* hands[] = {&stage.scene.FindByName("HandLeft")->transform,
                              &stage.scene.FindByName("HandRight")->transform};
  // Lets the first pose take effect, so that the jump into it is not measured.
  stage.scene.Frame(false);
  float farthest = 0;
  // One minute at 60 frames per second.
  for (int frame = 0; frame < 60 * 60; ++frame) {
    const Vector3 before[] = {hands[0]->Position(), hands[1]->Position()};
    stage.scene.Frame(false);
    for (int i = 0; i < 2; ++i)
      farthest = std::max(farthest, Distance(hands[i]->Position(), before[i]));
  }
  EXPECT_LT(farthest, FarthestMove);
}

TEST(Outfit, hair_shows_only_if_helmet_balance_and_rider_allow_it) {
  Stage stage;
  auto& data = static_cast<StaticDataService&>(stage.game.services.Get<StaticDataService>());
  auto skin = stage.Seat(stage.MakeBike(Families[0], {}))->GetInChildren<CombinedSkinViewer>();
  const struct {
    HelmetTypeId helmet;
    // The first row meets all three conditions, and each of the others breaks exactly one. The
    // second row must hide hair that the first has shown, although the helmet stays the same.
    bool balance, rider, isShown;
  } cases[] = {{HelmetTypeId::Retro_Base, true, true, true},
               {HelmetTypeId::Retro_Base, false, true, false},
               {HelmetTypeId::Retro_Base, true, false, false},
               {HelmetTypeId::Nothing, true, true, false}};
  for (const auto& test : cases) {
    data.Tables().balance->Rider.Hair = test.balance;
    skin->EnableHair(test.rider);
    skin->ShowHelmet(data.ForHelmet(test.helmet)).Forget();
    EXPECT_EQ(skin->hair->IsActive(), test.isShown);
  }
}

TEST(Outfit, hair_lies_on_the_back_without_sinking_into_it) {
  Stage stage;
  auto skin = stage.Seat(stage.MakeBike(Families[0], {}))->GetInChildren<CombinedSkinViewer>();
  // Switches the hair on directly, so this test does not depend on helmet, balance or rider.
  skin->hair->SetActive(true);
  for (int i = 0; i < 90; ++i) stage.scene.Frame(false);
  const auto hair = skin->hair->Get<LooseCloth>();
  const Vector3 back = hair->back->transform.Position();
  // Compares the distance from the middle of the back with its radius and lets a piece sink in by
  // 3 cm. The first piece is left out.
  for (size_t i = 1; i < hair->pieces.size(); ++i)
    EXPECT_GT(Length(hair->pieces[i]->transform.Position() - back), hair->backRadius - 0.03f) << i;
  EXPECT_LT(hair->pieces.back()->transform.Position().y, hair->transform.Position().y) << "down";
}

TEST(Outfit, a_scarf_does_not_hang_below_the_chest_while_the_bike_stands) {
  Stage stage;
  auto skin = stage.Seat(stage.MakeBike(Families[0], {}))->GetInChildren<CombinedSkinViewer>();
  for (int i = 0; i < 90; ++i) stage.scene.Frame(false);
  const auto scarf = skin->scarf->Get<LooseCloth>();
  const Vector3 hanging = scarf->pieces.back()->transform.Position() - scarf->transform.Position();
  // Both values are negative for a scarf that trails down and backwards: with y = -0.1 and z =
  // -0.3 the check passes, with the two swapped it fails.
  EXPECT_LT(hanging.z, hanging.y) << "more behind the rider than below";
}

TEST(Outfit, a_scarf_slows_down_in_slow_motion) {
  Stage stage;
  auto skin = stage.Seat(stage.MakeBike(Families[0], {}))->GetInChildren<CombinedSkinViewer>();
  const auto scarf = skin->scarf->Get<LooseCloth>();
  // Keeps the scarf's own waving out of the measurement, which is about the push below.
  scarf->wave = 0;
  const auto moves = [&] {
    const auto end = [&] {
      // Is relative to the scarf's own place, so movements of the rider's body do not count.
      return scarf->pieces.back()->transform.Position() - scarf->transform.Position();
    };
    const Vector3 before = end();
    // Is set again before each frame, so the fast and the slow measurement get the same push.
    scarf->externalAcceleration = {0, 0, -60};
    stage.scene.Frame(false);
    return Length(end() - before);
  };
  // Gets the scarf moving first, so that neither measurement starts from rest.
  for (int i = 0; i < 5; ++i) moves();
  const float fast = moves();
  Time::SetScale(0.1f);
  const float slow = moves();
  // The scale is global and would slow down later tests if it stayed at 0.1.
  Time::SetScale(1);
  EXPECT_GT(fast, 0.01f);
  // A tenth of the time should give about a tenth of the way. The limit is twice that: if the fast
  // step is 5 cm, the slow one must stay below 1 cm.
  EXPECT_LT(slow, fast * 0.2f);
}

}  // namespace
}  // namespace game
