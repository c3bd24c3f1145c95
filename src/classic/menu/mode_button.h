// The button of a mode on the main page. If the mode is closed, the button shows how many campaign
// wins the player has and needs. Pressing it then opens the map, with an explanation.
#pragma once
#include "classic/rules/game_type.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game::legacy {
struct FirebaseParameters;
class UISound;
}  // namespace game::legacy

namespace classic {

class GameLoader;
class JobManager;
struct AskedMode;
struct MenuReturn;

/// Returns the number of campaign wins that open the mode.
int WinsToOpen(GameType type, const game::legacy::FirebaseParameters& parameters);

class ModeButton final : public engine::Component {
 public:
  // --- set by the template
  GameType type = GameType::Normal;
  engine::Ref<engine::Button> open;
  // Shown while the mode is closed. Empty if the mode is always open.
  engine::Ref<engine::Button> closed;
  engine::Ref<engine::Text> wins;  // number of wins, such as "7/15"
  engine::Ref<engine::Dashes> progress;

  void Constructor(GameLoader& loader, JobManager& jobs,
                   game::legacy::FirebaseParameters& parameters, MenuReturn& wayBack,
                   game::legacy::UISound& sound);

 protected:
  void OnStart() override;
  void OnEnabled() override;

 private:
  void Play();
  void ShowMap();

  GameLoader* _loader = nullptr;
  JobManager* _jobs = nullptr;
  game::legacy::FirebaseParameters* _parameters = nullptr;
  MenuReturn* _wayBack = nullptr;
  game::legacy::UISound* _sound = nullptr;
};

/// The PLAY button. Starts the next level of the campaign and shows its number.
class PlayPlate final : public engine::Component {
 public:
  // The number of the next level. Set by the template.
  engine::Ref<engine::Text> number;

  void Constructor(JobManager& jobs) { _jobs = &jobs; }

 protected:
  void OnEnabled() override;

 private:
  JobManager* _jobs = nullptr;
};

/// Starts a run at once if the program was started with a certain mode, even if that mode is still
/// closed.
class AskedRide final : public engine::Component {
 public:
  void Constructor(AskedMode& asked, GameLoader& loader);

 protected:
  void OnStart() override;

 private:
  AskedMode* _asked = nullptr;
  GameLoader* _loader = nullptr;
};

}  // namespace classic
