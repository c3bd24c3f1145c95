#include "camera/camera_director.h"

#include "bike/moto_death.h"
#include "bike/thrown_off.h"
#include "camera/camera_orbit.h"
#include "camera/camera_script.h"
#include "camera/showroom_cameras.h"
#include "camera/victory_camera.h"
#include "content/game_factory.h"
#include "engine/device/input.h"
#include "engine/render/graphics.h"
#include "race/game_service.h"
#include "race/race.h"
#include "riders/personage_control.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "rivals/rival_spacing.h"

namespace game {

void CameraDirector::Constructor(GameFactory& factory, GameService& game, Race& race) {
  _factory = &factory;
  _game = &game;
  _race = &race;
}

void CameraDirector::OnStart() {
  // Shows the winner at once. Otherwise there would be one more picture of the race, without HUD.
  _race->Ended.Add(this, &CameraDirector::ChooseView);
  engine::Container& services = *world.Services();
  if (services.Has<engine::Input>()) _input = &services.Get<engine::Input>();
}

void CameraDirector::OnUpdate() {
  ChooseView();
  if (_input && _input->WasPressed(engine::Key::NextCamera)) ShowNextView();
}

void CameraDirector::ChooseView() {
  const auto player = _race->player;
  const bool isNew = player && player != _player;  // each race creates a new bike
  if (isNew) Meet(*player);
  if (_last == StateType::Victory) PlaceOthers();
  const StateType wanted = Wanted();
  if (wanted == StateType::Unknown || (wanted == _last && !isNew)) return;
  _last = wanted;
  Light(wanted);
  if (isNew || wanted != follower->State()) Show(wanted);
}

void CameraDirector::BackToRace() {
  Light(_last = StateType::Race);
  Show(_last);
}

namespace {

struct RaceView {
  RaceRig rig;
  // The classic game's view of a race, and its view of a heist (see RaceRigSettings). If neither is
  // chosen, the level decides.
  bool isRace = false, isHeist = false;
};
/// The views that the camera key shows one after the other. Between the first and the second, it
/// also shows the view out of the helmet.
constexpr RaceView Views[] = {{.rig = RaceRig::Chase},
                              {.rig = RaceRig::Normal},
                              {.rig = RaceRig::Normal, .isRace = true},
                              {.rig = RaceRig::Normal, .isHeist = true},
                              {.rig = RaceRig::FromAhead},
                              {.rig = RaceRig::ToBike},
                              {.rig = RaceRig::Crane}};

}  // namespace

void CameraDirector::ShowNextView() {
  if (follower->State() != StateType::Race) return;
  const auto chase = follower->object.Get<CameraScript>();
  const bool isInHelmet =
      follower->CurrentView() != static_cast<ICameraViewCalculator*>(chase.Get());
  if (!isInHelmet && _raceView == 0) return follower->NextCamera();
  if (isInHelmet) follower->NextCamera();
  _raceView = (_raceView + 1) % std::size(Views);
  const RaceView& next = Views[_raceView];
  RaceRigSettings& settings = chase->rigs.settings;
  if (_raceView == 1) _wanted = {settings.isRace, settings.isHeist};
  const bool isOwn = !next.isRace && !next.isHeist;
  settings.isRace = isOwn ? _wanted.isRace : next.isRace;
  settings.isHeist = isOwn ? _wanted.isHeist : next.isHeist;
  chase->SetCinematicCameraId(static_cast<int>(next.rig));
}

/// Points the extra light at the rider whom the camera shows, even during a fall.
void CameraDirector::Light(StateType state) const {
  auto& services = *world.Services();
  if (!services.Has<engine::Graphics>()) return;
  auto& graphics = services.Get<engine::Graphics>();
  const bool isThrown = state == StateType::Death || state == StateType::Flight;
  graphics.emptyBike = isThrown ? _player : nullptr;
  graphics.hero = isThrown                      ? FlyingRider()
                  : state == StateType::Garage  ? _factory->ShopView
                  : state == StateType::Victory ? Winner()
                                                : _player;
}

void CameraDirector::Meet(engine::SceneObject& player) {
  _player = player;
  _death = player.Get<MotoDeath>();
  _spawner = player.Get<PersonageOnGameMotoSpawner>();
}

engine::Ref<engine::SceneObject> CameraDirector::FlyingRider() const {
  const auto rider = _spawner ? _spawner->Personage() : nullptr;
  return rider && rider->IsDead() ? rider->Root() : nullptr;
}

StateType CameraDirector::Wanted() const {
  if (!_player) {
    const auto orbit = _factory->CameraOrbit;
    return orbit && orbit->Get<CameraOrbit>() ? StateType::Garage : StateType::Unknown;
  }
  if (_death && _death->IsDied()) {
    // Keeps the view of the race if the rider who falls is visible in it.
    const auto chase = follower->object.Get<CameraScript>();
    if (follower->State() == StateType::Race && chase->ShowsTheFallen()) return StateType::Race;
    if (!FlyingRider()) return StateType::Unknown;
    return _death->TimeSinceDeath() < SeenTogether ? StateType::Death : StateType::Flight;
  }
  if (Winner()) return StateType::Victory;
  return _game->StabilizationAllowed ? StateType::Race : StateType::DragRace;
}

engine::Ref<engine::SceneObject> CameraDirector::Winner() const {
  if (_race->player != _player) return nullptr;
  if (_race->result == RaceResult::Won) return _player;
  return _race->result == RaceResult::Lost ? _race->firstRival : nullptr;
}

void CameraDirector::Show(StateType state) {
  // The camera takes this long to change to the view of a fall, s. It is 0, because that view
  // begins with a movement of its own.
  constexpr float DeathTransit = 0;
  switch (state) {
    case StateType::Unknown:
      return;
    case StateType::Garage:
      return follower->GarageView(_factory->CameraOrbit);
    case StateType::DragRace: {
      engine::SceneObject& target = world.Create("DragRaceCameraTarget");
      target.transform.SetPosition(_player->transform.Position());
      if (const auto view = Get<DragRaceCameraCalculator>()) view->rivals = _race->rivals.size();
      return follower->DragRaceView(target);
    }
    case StateType::Race:
      return follower->RaceView(_player);
    case StateType::Death:
      return follower->DeathView(FlyingRider(), DeathTransit);
    case StateType::Flight:
      return follower->FlightView(FlyingRider());
    case StateType::Victory:
      follower->VictoryView(Winner());
      FindOthers();
      return PlaceOthers();
  }
}

void CameraDirector::FindOthers() {
  // Finds rivals up to `FarthestBehind` metres behind the player. After a win, also finds those who
  // have rolled past the player by up to `FarthestAhead` metres.
  constexpr float FarthestBehind = 60, FarthestAhead = 2;
  const auto place = [](const auto& rival) { return rival->transform.Position().z; };
  _others.clear();
  if (_race->result != RaceResult::Won) return;
  for (const auto& rival : _race->rivals) {
    if (!rival || rival->Get<MotoDeath>()->IsDied()) continue;
    const float lead = place(_player) - place(rival);
    if (lead < FarthestBehind && lead > (_race->place == 1 ? -FarthestAhead : 0))
      _others.push_back(rival);
  }
  std::ranges::sort(_others, std::greater(), place);
}

void CameraDirector::PlaceOthers() const {
  constexpr float GapToWinner = 5;       // distance from the winner to the next rider, m
  constexpr float GapBetweenRiders = 6;  // distance between the riders behind the winner, m
  float behind = GapToWinner;
  for (const auto& rival : _others) {
    if (const auto spacing = rival ? rival->Get<RivalSpacing>() : nullptr)
      spacing->RideAlong(Get<VictoryCamera>()->PlaceOfSecond(behind));
    behind += GapBetweenRiders;
  }
}

}  // namespace game
