// Shows a rider's name above the helmet or behind the rear wheel. Rivals also have a flag. Rivals
// beside the player have no name. Far ahead, an arrow replaces the name. If names overlap, only the
// nearest one is shown. The player's own name is hidden at high speed, and for a moment after a
// start or a crash, so that the player sees the road.
#pragma once
#include "data/balance_static_data.h"
#include "engine/animation/animation_system.h"
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"
#include "engine/ui/brush.h"
#include "save/player_data.h"

namespace game {

class CarControl;
class Race;
class RHDFlipper;

class RacerInfoUI : public engine::PoseSolver {
 public:
  // --- set by the code that adds the component
  engine::Ref<engine::WorldText> name, upIndicator;
  // The player's bike, if this is the name of the player. Otherwise not set.
  engine::Ref<CarControl> player;
  // A rival this close to the camera has no name, m.
  float nearDistanceToHide = 16;
  // Between these distances from the camera, an arrow replaces a rival's name, m. They are so close
  // together that no name stays half transparent.
  engine::Vector2 farDistanceToHide{60, 61};

  void Constructor(Race& race, const RHDFlipper& mirror);
  void InitializePlayer(const RacerProfile& profile, balance::RacerUIType type);
  void InitializeOpponent(const RacerProfile& profile, engine::Sprite flag,
                          balance::RacerUIType type);

 protected:
  void OnCreated() override;
  void OnStart() override;
  void PlaceWords() override;

 private:
  void Place(balance::RacerUIType type, float above);
  /// Shows a rival's name. `distance` is how far ahead of the camera the rival seems to be, m.
  void ShowRival(float distance);
  engine::Box Seen(const engine::WorldText& text) const;
  static engine::Box WithRoom(const engine::Box& seen);
  engine::Box SeenPlayer() const;
  bool IsCut(const engine::Box& seen) const;
  bool IsInTheWay() const;
  bool ComesBefore(const RacerInfoUI& other) const;
  bool IsBelowSign(const engine::Box& seen) const;
  void ShowPlayer();
  void FollowHelmet();
  void KeepRoadFree();

  Race* _race = nullptr;
  const RHDFlipper* _mirror = nullptr;
  engine::Ref<engine::SceneObject> _camera;
  engine::Vector3 _place{0, 0, 0};
  engine::Ref<engine::SceneObject> _head;
  float _hidden = 0;         // how far the player's name has faded out: 0 is visible, 1 is hidden
  double _hiddenUntil = -1;  // game time until which the player's name stays hidden, s
};

}  // namespace game
