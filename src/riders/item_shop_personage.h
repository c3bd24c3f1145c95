// The rider who stands beside the bike. Shows the chosen clothes, and changes the pose now and
// then.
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
  static constexpr int Poses = 5;  // number of poses; pose 0 is the pose at rest

  // --- set by the template
  engine::Ref<CombinedSkinViewer> skin;
  engine::Animation<"AnimID"> animator;

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  /// Sets the player's colours.
  void Init();
  // The old item stays until the new item has loaded.
  engine::Task<> UpdateClothItem(ClothTypeID type);
  engine::Task<> UpdateHelmet(HelmetTypeId type);

  /// Picks the next pose at random. Called at the end of each pose. Usually picks the pose at rest,
  /// and never the same other pose twice in a row.
  void ChangeAnimationID();

 private:
  StaticDataService* _staticData = nullptr;
  int _pose = 0;
};

}  // namespace game
