// Dresses a figure in a top with gloves, trousers, boots and a helmet. Each item is a separate
// model on the same skeleton. If several items are requested for one part of the body, the last
// request counts, whichever item loads first. Two items never show at once.
//
//   skin->SetLook(PlayerLook);
//   co_await skin->ShowClothElement(staticData.ForCloth(set.Top));
//   co_await skin->ShowHelmet(staticData.ForHelmet(selected));
#pragma once
#include <array>
#include <string>

#include "bike/rival_colors.h"
#include "data/type_ids.h"
#include "engine/scene/scene.h"

namespace game {

class GameFactory;
class StaticDataService;
struct ClothStaticData;
struct HelmetStaticData;

/// Settings of one helmet. Part of every helmet.
class HelmetItem : public engine::Component {
 public:
  bool HaveHairs = false;  // true if hair shows below this helmet
};

class CombinedSkinViewer : public engine::Component {
 public:
  using Object = engine::Ref<engine::SceneObject>;

  // --- set by the template
  Object bonesRoot;    // root of the skeleton
  Object clothField;   // parent of all garments
  Object helmetField;  // parent of the helmet: the head
  Object hair;         // hair; only shows with helmets that leave room for it
  Object scarf;        // scarf of the first outfit; only the player has one

  void Constructor(GameFactory& factory, StaticDataService& staticData);

  /// Sets the colours and the number on the back. Can be called at any time. A new number only
  /// shows on tops that are put on later.
  void SetLook(const RiderLook& look);
  /// Shows hair below the helmet, if the balance settings allow it.
  void EnableHair(bool hairActive) { _hairActive = hairActive; }

  // Replace an item as soon as the new item has loaded. If the new item cannot be loaded, the old
  // one stays. The task ends when the item is on, or when another item was requested.
  engine::Task<> ShowClothElement(const ClothStaticData& clothData);
  engine::Task<> ShowHelmet(const HelmetStaticData& helmetData);

 private:
  /// A part of the body that wears one item.
  struct Slot {
    Object worn;
    int wishes = 0;
  };
  /// Waits for the item. Returns none if it cannot be loaded.
  engine::Task<Object> Finished(engine::Task<Object> item);
  /// Replaces the old item. Returns false if `item` is empty, or if another item was requested
  /// since.
  bool PutOn(Slot& slot, int wish, Object item);
  engine::Task<> WearCloth(ClothTypeID type, ClothCategory category);
  engine::Task<> WearHelmet(HelmetTypeId type);
  engine::Task<> SewOn(Object top, int digit, std::string place);
  void Paint(engine::SceneObject& item, engine::Color panels = {0, 0, 0, 0}) const;
  void TryInitHairs();

  GameFactory* _factory = nullptr;
  StaticDataService* _staticData = nullptr;
  std::array<Slot, 3> _clothes;  // one for each category
  Slot _helmet;
  RiderLook _look = PlayerLook;
  bool _hairActive = false;
};

}  // namespace game
