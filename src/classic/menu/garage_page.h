// The garage: one bike after the other, what it costs, what can be improved, its colours. A bike of
// his own that the player looks at is the one he rides.
//
// Now and then a part that he cannot pay is to be had for a video: one each time he comes to the
// menu.
#pragma once
#include <array>
#include <optional>

#include "classic/bikes/car_storage.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace engine {
class Resources;
}
namespace game {
class IAdsService;
class LabelButton;
class StaticDataService;
}  // namespace game

namespace game::legacy {
class UISound;
}
namespace classic {

class CyberManager;
class DailyGifts;
class Leagues;
class MenuBike;
class PlayerStats;
class SpectsBar;

class GaragePage final : public engine::Component {
 public:
  /// Speed, Handling or Armour.
  struct Part {
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Text> level, price;
    engine::Ref<SpectsBar> steps;
    engine::Ref<engine::Rectangle> well, priceLine, forVideo, top;  // the well holds the others
  };
  struct PaintView {
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Slab> color;
    engine::Ref<engine::Rectangle> mark, lock;
  };
  // --- set by the template
  engine::Ref<MenuBike> bike;
  engine::Ref<engine::Text> name, cost;
  engine::Ref<engine::Text> ridden;  // whether the next run is on this one
  std::array<Part, 3> parts;
  std::vector<PaintView> paints;
  engine::Ref<engine::Button> previous, next, play;
  engine::Ref<game::LabelButton> buy;
  engine::Ref<engine::Rectangle> newsBefore, newsBehind;  // on the arrows: there he can pay more

  void Constructor(CarStorage& storage, PlayerStats& stats, game::StaticDataService& staticData,
                   game::legacy::UISound& sound, game::IAdsService& ads, const Leagues& leagues,
                   const CyberManager& cyber, const DailyGifts& gifts,
                   engine::Resources& resources);

 protected:
  void OnCreated() override;
  void OnStart() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  const CarProps& Car() const { return *_storage->InGarage().at(_place); }
  void Turn(int step);
  /// The next run is on it, if it is his.
  void Choose();
  void Buy();
  void Upgrade(CarParametr what);
  bool IsForVideo(CarParametr what) const;
  void GetFree();
  void Paint(int pattern);
  /// Where a colour can be won that he does not have.
  void ExplainColour(int pattern);
  void ExplainStep(CarParametr what);
  void Refuse(int cost);
  void Refresh();
  void ShowParts(const CarProps& car);
  void ShowPaints(const CarProps& car);

  CarStorage* _storage = nullptr;
  PlayerStats* _stats = nullptr;
  game::StaticDataService* _staticData = nullptr;
  game::legacy::UISound* _sound = nullptr;
  game::IAdsService* _ads = nullptr;
  const Leagues* _leagues = nullptr;
  const CyberManager* _cyber = nullptr;
  const DailyGifts* _gifts = nullptr;
  engine::Resources* _resources = nullptr;
  size_t _place = 0;
  bool _isAsked = false;                  // the next tap on this bike's price buys it
  std::optional<CarParametr> _freeParam;  // what a video would bring
  bool _hasPainted = false;               // since the page was opened
};

/// On the way to the garage: there is something to buy that he has not seen.
class GarageBadge final : public engine::Component {
 public:
  engine::Ref<engine::Rectangle> sign;  // set by the template

  void Constructor(CarStorage& storage, PlayerStats& stats) {
    _storage = &storage;
    _stats = &stats;
  }
  void Refresh();

 protected:
  void OnCreated() override;
  void OnEnabled() override { Refresh(); }

 private:
  CarStorage* _storage = nullptr;
  PlayerStats* _stats = nullptr;
};

}  // namespace classic
