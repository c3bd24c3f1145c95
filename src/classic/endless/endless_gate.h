// A gate on the endless road. Each one adds time. Every second one also raises the value of the
// gems, and every fifth one repairs the bike.
#pragma once
#include <array>

#include "engine/async/routine.h"
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"

namespace game {
class Race;
class VibrationService;
namespace legacy {
class UISound;
struct FirebaseParameters;
}  // namespace legacy
}  // namespace game

namespace classic {

class CoinCounter;
class Run;
class RunClock;

class EndlessGate final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::WorldText> timer, multiple;
  engine::Ref<engine::SceneObject> timeLook, gemsLook;
  engine::Ref<engine::WorldText> repairSign;
  std::array<engine::Sprite, 2> repairSprites;

  void Constructor(game::legacy::FirebaseParameters& parameters, game::Race& race, Run& run,
                   RunClock& clock, CoinCounter& gems, game::VibrationService& vibration,
                   game::legacy::UISound& sound);

  /// Sets up the gate with the number `gateId`, counted from 0. A gems gate raises the value of the
  /// player's gems by `percent`.
  void Begin(int gateId, int percent);
  bool IsGemsGate() const;
  bool IsRepairGate() const;
  /// True until the player passes the gate.
  bool IsAhead() const { return _isActive; }

 protected:
  void OnUpdate() override;

 private:
  void Pass();
  engine::Routine CheckpointBonusAnimate();

  game::legacy::FirebaseParameters* _parameters = nullptr;
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  RunClock* _clock = nullptr;
  CoinCounter* _gems = nullptr;
  game::VibrationService* _vibration = nullptr;
  game::legacy::UISound* _sound = nullptr;
  int _gateId = 0, _percent = 0;
  bool _isActive = false;
};

}  // namespace classic
