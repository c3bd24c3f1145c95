// The splash screen of the classic game. It counts the starts of the program and loads the next
// scene behind progress bars. It waits up to five seconds for services that are still starting. The
// very first start leads to the first ride, all others to the menu.
#pragma once

#include "engine/async/routine.h"
#include "engine/content/content_catalogue.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace engine {
class Graphics;
class Network;
class SettingsStore;
}  // namespace engine
namespace game {
class GameStateMachine;
}

namespace classic {

struct AskedMode;
struct ZelqState;
class LevelLoader;
class LevelSettingsLoader;

class MainMenuLoader final : public engine::Component {
 public:
  static constexpr float LongestWait = 5;  // longest wait for services that are still starting, s
  static constexpr float CloseTime = 0.2f;  // time in which the game's name fades out, s

  // --- set by the template
  std::vector<engine::Ref<engine::Rectangle>> progresses;  // all show the same progress
  engine::Animation<"Open", "Close"> motion;
  float shortest = 1.4f;  // shortest time that the game's name is visible, s

  void Constructor(ZelqState& start, AskedMode& asked, engine::SettingsStore& store,
                   engine::Network& network, engine::ContentCatalogue& catalogue,
                   game::GameStateMachine& machine, LevelSettingsLoader& firstRide,
                   LevelLoader& levelLoader, engine::Graphics& graphics);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  bool IsFirstLaunch();
  engine::Routine Load();
  bool WaitsForStart(double since) const;
  void Open();
  void ShowProgress(float progress);

  ZelqState* _start = nullptr;
  AskedMode* _asked = nullptr;
  engine::SettingsStore* _store = nullptr;
  engine::Network* _network = nullptr;
  engine::ContentCatalogue* _catalogue = nullptr;
  game::GameStateMachine* _machine = nullptr;
  LevelSettingsLoader* _firstRide = nullptr;
  LevelLoader* _levelLoader = nullptr;
  engine::Graphics* _graphics = nullptr;

  bool _isFirstRide = false, _isOpen = false;
  engine::ContentHandle _scene;  // the next scene
  engine::Routine _loading;
  float _progress = 0;  // progress that the bars move towards
  int _frames = 0;
};

}  // namespace classic
