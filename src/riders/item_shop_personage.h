// The rider off his bike: he stands there, shows what he wears, and changes his pose now and then.
//
//   figure->Init();
//   co_await figure->UpdateHelmet(helmet);
#pragma once
#include "data/type_ids.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "save/player_data.h"

namespace game {

class CombinedSkinViewer;
class StaticDataService;

class ItemShopPersonage : public engine::Component {
 public:
  static constexpr int Poses = 5;  // 0 is the one at rest

  // --- set by the template
  engine::Ref<CombinedSkinViewer> skin;
  engine::Animation<"AnimID"> animator;

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  /// In the player's colours.
  void Init();
  // Each stays on until the next one is there.
  engine::Task<> UpdateClothItem(ClothTypeID type);
  engine::Task<> UpdateHelmet(HelmetTypeId type);

  /// At the end of each pose: mostly he stays at rest, and no other pose comes twice in a row.
  void ChangeAnimationID();

 private:
  StaticDataService* _staticData = nullptr;
  int _pose = 0;
};

}  // namespace game
