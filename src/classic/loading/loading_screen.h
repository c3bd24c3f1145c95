// What is seen while a level loads: its picture and name, a hint, and how far it is. Some modes
// need a while of their own before anything may load: they look for rivals.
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

/// What awaits the player: in a mode, or on a level of the campaign.
struct LevelKind {
  engine::Sprite sign;
  std::string_view words;
};
LevelKind KindOf(GameType mode);
LevelKind KindOf(const Accident& level);
LevelKind KindOf(const PlayedLevel& played);

class UILoadingScreen : public engine::Component {
 public:
  // --- set by the template; what a screen does not have stays none
  engine::Ref<engine::Rectangle> bar;
  engine::Ref<engine::Rectangle> infoPanel;  // fades in
  engine::Ref<engine::Text> levelName, kind, helpText;
  engine::Ref<engine::Text> time;       // that the clock will have at the start
  engine::Ref<engine::Image> kindSign;  // beside its kind
  engine::Ref<LoadingScreenMissions> missions;
  engine::Ref<LoadingStartFinishSetter> startFinish;  // on the road map
  engine::Ref<TryNewCarRenderer> tryNewCar;

  void Constructor(PlayedLevel& played, game::legacy::FirebaseParameters& parameters,
                   CarStorage& cars) {
    _played = &played;
    _parameters = &parameters;
    _cars = &cars;
  }

  /// It is seen from now on. Nothing loads before `CanLoad`.
  virtual void StartLoader();
  bool CanLoad() const;
  /// 0 to 1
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
  float _progress = 0;  // the bar follows it
};

}  // namespace classic
