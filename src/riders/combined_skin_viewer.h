// Dresses a figure in a top with gloves, trousers, boots and a helmet. Each item is a model of its
// own on the same skeleton. If several items were requested for one part of the body, the last
// request counts, whichever item loads first.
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

/// Says whether a helmet leaves room for hair. Every helmet has this component.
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
  Object helmetField;  // the head, to which the helmet is attached
  Object hair;         // only shown with helmets that leave room for it
  Object scarf;        // scarf of the player's first outfit

  void Constructor(GameFactory& factory, StaticDataService& staticData);

  /// Sets the colours and the number on the back. You can call it at any time, but a new number
  /// only appears on the next top that the rider puts on.
  void SetLook(const RiderLook& look);
  /// Lets hair show below the helmet, if the balance settings allow it.
  void EnableHair(bool hairActive) { _hairActive = hairActive; }

  // These functions put on an item as soon as it has loaded. If it cannot be loaded, the rider
  // keeps the old one. The task ends when the rider wears the item, or when another one was
  // requested.
  engine::Task<> ShowClothElement(const ClothStaticData& clothData);
  engine::Task<> ShowHelmet(const HelmetStaticData& helmetData);

 private:
  /// A part of the body that wears one item.
  struct Slot {
    Object worn;
    int wishes = 0;
  };
  /// Waits until the item has loaded. Returns none if it cannot be loaded.
  engine::Task<Object> Finished(engine::Task<Object> item);
  /// Puts on a new item in place of the old one. Returns false if `item` is empty, or if another
  /// item has been requested meanwhile.
  bool PutOn(Slot& slot, int wish, Object item);
  engine::Task<> WearCloth(ClothTypeID type, ClothCategory category);
  engine::Task<> WearHelmet(HelmetTypeId type);
  engine::Task<> SewOn(Object top, int digit, std::string place);
  void Paint(engine::SceneObject& item, engine::Color panels = {0, 0, 0, 0}) const;
  void TryInitHairs();

  GameFactory* _factory = nullptr;
  StaticDataService* _staticData = nullptr;
  std::array<Slot, 3> _clothes;  // what the rider wears, one for each ClothCategory
  Slot _helmet;
  RiderLook _look = PlayerLook;
  bool _hairActive = false;
};

}  // namespace game
