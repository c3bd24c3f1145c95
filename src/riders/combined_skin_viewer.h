// Dresses a figure: a top with its gloves, trousers, boots and a helmet, each made on its own and
// put on the same skeleton.
//
//   skin->SetLook(PlayerColor);
//   co_await skin->ShowClothElement(staticData.ForCloth(set.Top));
//   co_await skin->ShowHelmet(staticData.ForHelmet(selected));
#pragma once
#include <array>

#include "bike/rival_colors.h"
#include "data/type_ids.h"
#include "engine/scene/scene.h"

namespace game {

class IGameFactory;
class IStaticDataService;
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

  void Constructor(IGameFactory& factory, IStaticDataService& staticData);

  /// The colour by which everybody knows him, on all that he wears.
  void SetLook(engine::Color color);
  /// On the back of tops put on from now on; two digits.
  void SetNumber(int number) { _number = number; }

  /// He may show hair, if the balance has any.
  void EnableHair(bool hairActive) { _hairActive = hairActive; }

  /// In place of what he wears there, as soon as its content is there: then it is done.
  engine::Task<> ShowClothElement(const ClothStaticData& clothData);
  /// Done when it is on his head.
  engine::Task<> ShowHelmet(const HelmetStaticData& helmetData);

 private:
  engine::Task<> PutOn(ClothTypeID type, ClothCategory category, engine::Task<> previous);
  engine::Task<> SewOn(Object top, int digit, std::string place);
  engine::Task<> PutOnHelmet(HelmetTypeId type, engine::Task<> previous);
  void Paint(engine::SceneObject& item) const;
  void TryInitHairs();

  IGameFactory* _factory = nullptr;
  IStaticDataService* _staticData = nullptr;
  std::array<Object, 3> _clothes;  // by category
  std::array<engine::Task<>, 3> _dressing;
  Object _helmet;
  engine::Task<> _createHelmetTask;
  engine::Color _color;
  int _number = PlayerNumber;
  bool _hasLook = false, _hairActive = false;
};

}  // namespace game
