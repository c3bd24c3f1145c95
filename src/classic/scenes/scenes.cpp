#include "classic/scenes/scenes.h"

#include "classic/levels/job_manager.h"
#include "classic/rules/scene_list.h"
#include "classic/run/load_run.h"
#include "classic/run/set_up_run.h"
#include "classic/run/start_is_done.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/level_description_service.h"
#include "engine/content/content_catalogue.h"
#include "engine/scene/scene.h"
#include "ui/kit/kit.h"

namespace classic {

namespace {

/// Leads on to the menu as soon as the start is done.
class Splash final : public engine::Component {
 public:
  void Constructor(StartIsDone& start, game::GameStateMachine& machine) {
    _start = &start;
    _machine = &machine;
  }

 protected:
  void OnUpdate() override {
    if (*_start) _machine->Enter<game::GameStates::LoadGarage>(game::GuestLevel);
  }

 private:
  StartIsDone* _start = nullptr;
  game::GameStateMachine* _machine = nullptr;
};

void DrawSplash(engine::SceneObject& scene) {
  scene.Add<Splash>();
}

class PlayButton final : public engine::Component {
 public:
  void Constructor(JobManager& jobs, game::GameStateMachine& machine) {
    _jobs = &jobs;
    _machine = &machine;
  }
  void Play() {
    _jobs->RunLevel(_jobs->GetLevel());
    _machine->Enter<LoadRun>(game::GuestLevel);
  }

 private:
  JobManager* _jobs = nullptr;
  game::GameStateMachine* _machine = nullptr;
};

void DrawMenu(engine::SceneObject& scene) {
  auto& screen = engine::Screen(scene);
  auto& play = scene.Add<PlayButton>();
  game::MainButton(screen, "PLAY", {332, 400, 776, 236}).Clicked.Add(&play, &PlayButton::Play);
}

}  // namespace

void AddScenes(engine::ContentCatalogue& catalogue) {
  catalogue.Add(SceneList::NameOf(SceneList::Splash), DrawSplash);
  catalogue.Add(SceneList::NameOf(SceneList::Menu), DrawMenu);
  catalogue.Add(SetUpRun::Address, DrawRun);
  catalogue.Add("Classic/Gate", DrawGate);
  for (const char* poster : {"trams", "tea", "tyres"})
    catalogue.Add(std::string("Classic/Poster/") + poster, DrawBillboard);
}

}  // namespace classic
