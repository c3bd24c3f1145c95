// Dresses a figure in a top with gloves, trousers, boots and a helmet. They are separate models on
// one skeleton. If several items are requested for one part of the body, the last request counts,
// whichever loads first. Two items never show at once.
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

/// Part of every helmet.
class HelmetItem : public engine::Component {
 public:
  bool HaveHairs = false;  // hair shows below this helmet
};

class CombinedSkinViewer : public engine::Component {
 public:
  using Object = engine::Ref<engine::SceneObject>;

  // --- set by the template
  Object bonesRoot;    // root of the skeleton
  Object clothField;   // parent of all garments
  Object helmetField;  // parent of the helmet: the head
  Object hair;         // only shows with helmets that leave room for it
  Object scarf;        // belongs to the first outfit's top; only the player has one

  void Constructor(GameFactory& factory, StaticDataService& staticData);

  /// Sets colours and number. Can be called at any time, but a new number only shows on tops that
  /// are put on later.
  void SetLook(const RiderLook& look);
  /// Allows hair to show, if the balance settings allow it, too.
  void EnableHair(bool hairActive) { _hairActive = hairActive; }

  // Replace what the figure wears there as soon as the new item has loaded. If it cannot be loaded,
  // the old one stays. Done when the item is on, or when another one was requested.
  engine::Task<> ShowClothElement(const ClothStaticData& clothData);
  engine::Task<> ShowHelmet(const HelmetStaticData& helmetData);

 private:
  /// A part of the body that wears one item.
  struct Slot {
    Object worn;
    int wishes = 0;
  };
  /// Waits for the item. None if it cannot be loaded.
  engine::Task<Object> Finished(engine::Task<Object> item);
  /// Replaces the old item. False if there is no new one, or if another one was requested since.
  bool PutOn(Slot& slot, int wish, Object item);
  engine::Task<> WearCloth(ClothTypeID type, ClothCategory category);
  engine::Task<> WearHelmet(HelmetTypeId type);
  engine::Task<> SewOn(Object top, int digit, std::string place);
  void Paint(engine::SceneObject& item, engine::Color panels = {0, 0, 0, 0}) const;
  void TryInitHairs();

  GameFactory* _factory = nullptr;
  StaticDataService* _staticData = nullptr;
  std::array<Slot, 3> _clothes;  // by category
  Slot _helmet;
  RiderLook _look = PlayerLook;
  bool _hairActive = false;
};

}  // namespace game
