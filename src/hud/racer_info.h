// The name of a racer, above his head or behind his rear wheel. A rival's has his flag, grows with
// the distance, so that it can be read, and fades when he is too near or too far; far ahead an
// arrow takes over. Where several ride close together one reads the nearest one's. The player reads
// his own while he is slow; at speed, and just after a start or a crash, it would hide the road.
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
  // --- set by whoever adds it
  engine::Ref<engine::WorldText> name, upIndicator;
  engine::Ref<CarControl> player;  // whose own name it is; none for a rival's
  // m from the camera: whole at the first, gone at the second.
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
  /// `distance`: ahead of the eye.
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
  float _hidden = 0;       // 1: something nearer is there, or the road is wanted
  double _freeUntil = -1;  // so long his own name waits
};

}  // namespace game
