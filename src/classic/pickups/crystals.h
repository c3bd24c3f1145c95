// Crystals of three kinds lie between the rows of gems on a bonus level. They pay nothing: whoever
// wants them all rides the level again.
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

/// Whoever carries a collector takes it by riding through it.
class CrystalItem final : public engine::Component, public engine::TouchListener {
 public:
  static constexpr const char* Address = "Classic/Crystal";  // then 1, 2 or 3

  // --- set by the template
  game::PickableTypeId type = game::PickableTypeId::Crystal1;
  engine::Ref<game::PickableItemGet> body;

  void Constructor(game::SoundEffectService& sounds) { _sounds = &sounds; }

  void OnTriggerEnter(engine::Collider& other) override;

 private:
  game::SoundEffectService* _sounds = nullptr;
};

/// On the player's bike.
class CrystalCollector final : public engine::Component {
 public:
  engine::Event<const CrystalItem&> CollectCrystal;
};

/// Counts each kind.
class CrystalInfo final : public engine::Component, public IRunPart {
 public:
  std::array<engine::Ref<engine::Text>, 3> infos;  // set by the template

  void Constructor(game::Race& race) { _race = &race; }

  void Begin() override;

 private:
  void Add(const CrystalItem& crystal);

  game::Race* _race = nullptr;
  std::array<int, 3> _counts{};
};

}  // namespace classic
