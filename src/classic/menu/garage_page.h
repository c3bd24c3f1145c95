// The garage page. The player looks through the bikes, buys them, and changes upgrades and colours.
//
// Sometimes the page offers an upgrade for a video, if the player cannot pay for it. There is at
// most one such offer for each visit to the menu.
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
  /// The row for Speed, Handling or Armour.
  struct Part {
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Text> level, price;
    engine::Ref<SpectsBar> steps;
    // The box `well` shows one of the other three: the price, the offer of a video, or MAX.
    engine::Ref<engine::Rectangle> well, priceLine, forVideo, top;
  };
  struct PaintView {
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Slab> color;
    engine::Ref<engine::Rectangle> mark, lock;
  };
  // --- set by the template
  engine::Ref<MenuBike> bike;
  engine::Ref<engine::Text> name, cost;
  engine::Ref<engine::Text> ridden;  // says whether the next run uses this bike
  std::array<Part, 3> parts;
  std::vector<PaintView> paints;
  engine::Ref<engine::Button> previous, next, play;
  engine::Ref<game::LabelButton> buy;
  /// Icons on the arrows. Shown if the player can afford something new in that direction.
  engine::Ref<engine::Rectangle> newsBefore, newsBehind;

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
  /// Selects this bike for the next run, if the player owns it.
  void Choose();
  void Buy();
  void Upgrade(CarParametr what);
  bool IsForVideo(CarParametr what) const;
  void GetFree();
  void Paint(int pattern);
  /// Says where the player can win this colour.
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
  std::optional<double> _askedAt;         // when the player first tapped the price, s
  std::optional<CarParametr> _freeParam;  // the upgrade offered for a video
  bool _hasPainted = false;               // true if the player changed the colour on this visit
};

/// The icon on the garage button. Shown if the player can afford something new.
class GarageBadge final : public engine::Component {
 public:
  engine::Ref<engine::Rectangle> sign;  // the icon; set by the template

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
