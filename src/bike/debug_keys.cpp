/*
 * Polls the keys on each update and turns them into calls on the bike, the race, the traffic and
 * the clock. The two keys for time work even when the game withholds control; the others do not.
 * Braking and pushing follow their key while it is held, and the other keys act once per press.
 * Both traffic keys change the same _toggle and send it whole, so neither undoes the other's
 * setting.
 */
#include "bike/debug_keys.h"

#include "bike/car_control.h"
#include "bike/car_trailer.h"
#include "bike/mind.h"
#include "bike/moto_death.h"
#include "bike/odometer.h"
#include "content/game_factory.h"
#include "engine/device/input.h"
#include "race/race.h"
#include "road/level_road_service.h"
#include "traffic/car_crawler.h"
#include "traffic/car_enemy_spawner.h"

namespace game {

using engine::Key;
using engine::Time;

void DebugKeys::Constructor(engine::Input& input, GameService& game, TrafficFactory& traffic,
                            GameFactory& factory, Race& race, LevelRoadService& road) {
  _road = &road;
  _factory = &factory;
  _race = &race;
  _traffic = &traffic;
  _input = &input;
  _game = &game;
}

void DebugKeys::OnUpdate() {
  if (_input->WasPressed(Key::SlowMotion)) SwitchTime(0.1f);
  if (_input->WasPressed(Key::FastMotion)) SwitchTime(5);
  // While this returns, _isBraking and _isPushing keep their old values, so a key released
  // meanwhile is noticed once control is back.
  if (!_game->ControllAllowed) return;
  // Checks IsHeld instead of an event, because the key may be released while the game is paused.
  if (const bool isHeld = _input->IsHeld(Key::Brake); std::exchange(_isBraking, isHeld) != isHeld)
    control->mind->SetBrakes(isHeld);
  if (const bool isHeld = _input->IsHeld(Key::Boost); std::exchange(_isPushing, isHeld) != isHeld)
    control->Push(*this, isHeld ? 2 : 1);
  if (_input->WasPressed(Key::Jump)) JumpAhead();
  if (_input->WasPressed(Key::Damage)) death->Die();
  if (_input->WasPressed(Key::TrafficDensity)) ThinOutTraffic();
  if (_input->WasPressed(Key::TrafficSpeed)) ChangeTrafficSpeed();
  if (_input->WasPressed(Key::Trailer)) HangTrailer().Forget();
  if (_input->WasPressed(Key::Rivals)) ThrowRivalsOff();
  if (_input->WasPressed(Key::Crawler)) DriveCarAhead();
}

void DebugKeys::SwitchTime(float scale) {
  // At scale 5 the key for slow motion sets 0.1 directly; pressed again, it sets 1.
  Time::SetScale(Time::Scale() == scale ? 1 : scale);
}

void DebugKeys::JumpAhead() {
  constexpr float Distance = 900, Height = 2;  // the bike jumps this far ahead and up, m
  engine::Vector3 place = control->body->Position() + engine::Forward * Distance;
  // From z = 1000 the bike would land at 1900, so there must be road data at 2050.
  constexpr float StoppingDistance = 150;  // road that the bike needs to roll to a stop, m
  // Does nothing if the road would end before the bike could stop.
  if (_road->HasRoad() && !_road->CanGetDataAtDistance(place.z + StoppingDistance)) return;
  place.y = _road->ClosestPointOnRoad(place).y + Height;
  control->body->SetPosition(place);
  odometer->Distance += Distance;
}

void DebugKeys::ThinOutTraffic() {
  // Full density has to be tested first, because 1 is also above 0.
  if (_toggle.density == 1)
    _toggle.RedudeSpawnRateCoefficient();
  else if (_toggle.density > 0)
    _toggle.SetZero();
  else
    _toggle.SetOne();
  _traffic->Toggle(_toggle);
}

engine::Task<> DebugKeys::HangTrailer() {
  if (const auto trailer = world.Find<CarTrailer>()) {
    trailer->object.Destroy();
    co_return;
  }
  co_await CarTrailer::HangOn(object, *_factory);
}

void DebugKeys::ThrowRivalsOff() {
  for (const auto& rival : _race->rivals) {
    // This local `death` hides the member, so the player's bike is not the one that crashes.
    const auto death = rival ? rival->Get<MotoDeath>() : nullptr;
    if (death && !death->IsDied()) death->Die();
  }
}

void DebugKeys::DriveCarAhead() {
  if (const auto crawler = world.Find<CarCrawler>()) return crawler->Destroy();
  const float own = transform.Position().z;
  engine::Ref<CarEnemy> next;
  for (const auto& car : _race->traffic->Get<CarEnemySpawner>()->ActiveUnits()) {
    const float z = car->CarPosition().z;
    const bool isOneWay = car->MoveDirection() == Direction::Forward;
    // Keeps the nearest car ahead: with own = 100 and cars at 180, 130 and 90, 180 is taken first,
    // 130 replaces it and 90 is behind.
    if (isOneWay && car->IsCruising() && z > own && (!next || z < next->CarPosition().z)) next = car;
  }
  if (next) next->object.Add<CarCrawler>();
}

void DebugKeys::ChangeTrafficSpeed() {
  constexpr float Fast = 1.6f, Slow = 0.5f;
  // Goes from 1 to 1.6, then 0.5, then 1.
  _toggle.speed = _toggle.speed == 1 ? Fast : _toggle.speed == Fast ? Slow : 1;
  _traffic->Toggle(_toggle);
}

}  // namespace game
