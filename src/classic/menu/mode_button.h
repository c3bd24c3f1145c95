// A mode on the menu's main page. Until enough of the campaign is won it is closed, and says how
// much is missing; a press on it leads to the campaign's map and says what to do there.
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

/// Campaign wins after which a mode opens.
int WinsToOpen(GameType type, const game::legacy::FirebaseParameters& parameters);

class ModeButton final : public engine::Component {
 public:
  // --- set by the template
  GameType type = GameType::Normal;
  engine::Ref<engine::Button> open;
  engine::Ref<engine::Button> closed;  // none: it always is open
  engine::Ref<engine::Text> wins;      // "7/15"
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

/// PLAY: the campaign goes on with the level that stands on its plate.
class PlayPlate final : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::Text> number;

  void Constructor(JobManager& jobs) { _jobs = &jobs; }

 protected:
  void OnEnabled() override;

 private:
  JobManager* _jobs = nullptr;
};

/// Whoever started the program for one mode rides at once, also if it is still closed.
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
