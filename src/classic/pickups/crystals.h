// Crystals of three kinds between the rows of gems on bonus levels. They have no value. Collecting
// all of them is a challenge for the player.
#pragma once
#include <array>

#include "classic/run/i_run_part.h"
#include "data/type_ids.h"
#include "engine/async/event.h"
#include "engine/physics/touch_listener.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "road/pickable_item.h"

namespace game {
class Race;
class SoundEffectService;
}  // namespace game

namespace classic {

/// A crystal on the road. Any bike with a CrystalCollector can take it.
class CrystalItem final : public engine::Component, public engine::TouchListener {
 public:
  // Start of the address of a crystal's template. The kind of crystal follows, from 1 to 3.
  static constexpr const char* Address = "Classic/Crystal";

  // --- set by the template
  game::PickableTypeId type = game::PickableTypeId::Crystal1;
  engine::Ref<game::PickableItemGet> body;

  void Constructor(game::SoundEffectService& sounds) { _sounds = &sounds; }

  void OnTriggerEnter(engine::Collider& other) override;

 private:
  game::SoundEffectService* _sounds = nullptr;
};

/// Collects the crystals. A component of the player's bike.
class CrystalCollector final : public engine::Component {
 public:
  engine::Event<const CrystalItem&> CollectCrystal;
};

/// Shows how many crystals of each kind the player has.
class CrystalInfo final : public engine::Component, public IRunPart {
 public:
  std::array<engine::Ref<engine::Text>, 3> infos;  // a number for each kind; set by the template

  void Constructor(game::Race& race) { _race = &race; }

  void Begin() override;

 private:
  void Add(const CrystalItem& crystal);

  game::Race* _race = nullptr;
  std::array<int, 3> _counts{};
};

}  // namespace classic
