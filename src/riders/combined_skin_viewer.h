// Dresses a figure: a top with its gloves, trousers, boots and a helmet, each made on its own and
// put on the same skeleton. Of several wishes for one place of the body the last one counts, in
// whatever order their content comes, and never two of them are seen.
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

/// On every helmet.
class HelmetItem : public engine::Component {
 public:
  bool HaveHairs = false;  // it leaves hair visible
};

class CombinedSkinViewer : public engine::Component {
 public:
  using Object = engine::Ref<engine::SceneObject>;

  // --- set by the template
  Object bonesRoot;    // of the skeleton
  Object clothField;   // garments hang here
  Object helmetField;  // the head
  Object hair;         // shown below helmets that leave room for it
  Object scarf;        // belongs to the first outfit's top; the player's only

  void Constructor(GameFactory& factory, StaticDataService& staticData);

  /// Before he is dressed, or at any time after: but the number is that of tops put on from now on.
  void SetLook(const RiderLook& look);
  /// He may show hair, if the balance has any.
  void EnableHair(bool hairActive) { _hairActive = hairActive; }

  // In place of what he wears there, as soon as its content is there; if that never comes, he keeps
  // what he has. Done when he wears it, or when something else is wanted by now.
  engine::Task<> ShowClothElement(const ClothStaticData& clothData);
  engine::Task<> ShowHelmet(const HelmetStaticData& helmetData);

 private:
  /// A place of the body that wears one thing.
  struct Slot {
    Object worn;
    int wishes = 0;
  };
  /// None if its content does not come.
  engine::Task<Object> Finished(engine::Task<Object> item);
  /// Takes the old thing off; false if there is no new one, or if something else is wanted by now.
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
