// Shows the name of a rider, above the helmet or behind the rear wheel. A rival's name has a flag.
// It is larger at a distance, so that it stays readable. Far ahead an arrow replaces the name. If
// names overlap, only the nearest one is shown. The player's own name is only shown at low speed.
// It hides for a moment after a start or a crash, so that the road is visible.
#pragma once
#include "data/balance_static_data.h"
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"
#include "engine/ui/brush.h"
#include "save/player_data.h"

namespace game {

class CarControl;
class Race;
class RHDFlipper;

class RacerInfoUI : public engine::Component {
 public:
  // --- set by the code that adds the component
  engine::Ref<engine::WorldText> name, upIndicator;
  // The player's bike if this is the player's name, otherwise not set.
  engine::Ref<CarControl> player;
  // Distances from the camera, m. The name starts to fade at the first value and is invisible at
  // the second.
  engine::Vector2 farDistanceToHide{60, 110};
  engine::Vector2 nearDistanceToHide{7, 5};

  void Constructor(Race& race, const RHDFlipper& mirror);
  void InitializePlayer(const RacerProfile& profile, balance::RacerUIType type);
  void InitializeOpponent(const RacerProfile& profile, engine::Sprite flag,
                          balance::RacerUIType type);

 protected:
  void OnCreated() override;
  void OnStart() override;
  void OnLateUpdate() override;

 private:
  void Place(balance::RacerUIType type, float above);
  /// Shows a rival's name. `distance` is m ahead of the camera.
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
  // 1 is hidden, because something covers the name or the road must stay visible.
  float _hidden = 0;
  double _freeUntil = -1;  // game time until which the player's name stays hidden
};

}  // namespace game
