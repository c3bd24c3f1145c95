// The rider who stands beside the bike. Wears the chosen clothes, and changes the pose now and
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
  static constexpr int Poses = 5;  // number of poses; 0 is the pose at rest

  // --- set by the template
  engine::Ref<CombinedSkinViewer> skin;
  engine::Animation<"AnimID"> animator;

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  /// Gives the rider the player's colours.
  void Init();
  // The rider wears the old item until the new one has loaded.
  engine::Task<> UpdateClothItem(ClothTypeID type);
  engine::Task<> UpdateHelmet(HelmetTypeId type);

  /// Picks the next pose by chance. Called at the end of each pose. A rider at rest usually stays
  /// at rest. No other pose comes twice in a row.
  void ChangeAnimationID();

 private:
  StaticDataService* _staticData = nullptr;
  int _pose = 0;
};

}  // namespace game
