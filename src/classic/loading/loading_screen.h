// The screen that is visible while a level loads. It shows the level's name, a picture, a hint and
// a progress bar. Some modes wait before loading, because they look for rivals first.
#pragma once
#include "classic/rules/game_type.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

struct Accident;
class CarStorage;
class LoadingScreenMissions;
class LoadingStartFinishSetter;
class PlayedLevel;
class TryNewCarRenderer;

/// An icon and a sentence that describe a mode or a kind of level.
struct LevelKind {
  engine::Sprite sign;
  std::string_view words;
};
LevelKind KindOf(GameType mode);
LevelKind KindOf(const Accident& level);
LevelKind KindOf(const PlayedLevel& played);

class UILoadingScreen : public engine::Component {
 public:
  // --- set by the template; not every screen has all of them
  engine::Ref<engine::Rectangle> bar;
  engine::Ref<engine::Rectangle> infoPanel;  // contains `helpText` and fades in
  engine::Ref<engine::Text> levelName, kind, helpText;
  engine::Ref<engine::Text> time;       // time that the player has at the start of the run
  engine::Ref<engine::Image> kindSign;  // icon for the kind of level
  engine::Ref<LoadingScreenMissions> missions;
  engine::Ref<LoadingStartFinishSetter> startFinish;  // puts the signs on the road map
  engine::Ref<TryNewCarRenderer> tryNewCar;

  void Constructor(PlayedLevel& played, game::legacy::FirebaseParameters& parameters,
                   CarStorage& cars) {
    _played = &played;
    _parameters = &parameters;
    _cars = &cars;
  }

  /// Shows the screen. Loading must wait until `CanLoad` is true.
  virtual void StartLoader();
  bool CanLoad() const;
  /// Moves the bar towards `progress`, from 0 to 1.
  void ShowProgress(float progress);

 protected:
  void OnUpdate() override;

  PlayedLevel& Played() const { return *_played; }
  const game::legacy::FirebaseParameters& Parameters() const { return *_parameters; }
  bool _canLoad = true;

 private:
  void ShowHint();

  PlayedLevel* _played = nullptr;
  game::legacy::FirebaseParameters* _parameters = nullptr;
  CarStorage* _cars = nullptr;
  float _progress = 0;  // the real progress, from 0 to 1; the bar moves towards it
};

}  // namespace classic
