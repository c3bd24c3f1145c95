#include "flow/bike_factory.h"

#include "bike/car_steer.h"
#include "bike/health.h"
#include "bike/moto_painter.h"
#include "bike/moto_wheelie.h"
#include "bike/rival_colors.h"
#include "bike/steer_target_setter.h"
#include "bike/upgrades.h"
#include "content/game_factory.h"
#include "data/item_static_data.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "data/template_static_data.h"
#include "effects/bike_lights.h"
#include "effects/bike_sound.h"
#include "garage/upgrade_service.h"
#include "hud/racer_info.h"
#include "money/game_reward_counter.h"
#include "race/race.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "rivals/enemy_nitro_initor.h"
#include "rivals/follow_the_path.h"
#include "rivals/player_skill_service.h"
#include "rivals/riding_along_player.h"
#include "rivals/rival_behaviour.h"
#include "rivals/rival_fighting_behaviour.h"
#include "rivals/rival_mind.h"
#include "rivals/rival_slow_downer.h"
#include "road/level_player_path_service.h"
#include "save/persistence_progress_service.h"

namespace game {

using engine::Clamp;
using engine::SceneObject;

namespace {

constexpr float NitroDiscountPerSpeed = 0.025f;

int LanesOf(LineCount lines) {
  return std::min(static_cast<int>(lines), 4);
}

/// Returns how far ahead of the player a rival tries to ride, m. A weak rival rides behind the
/// player. A strong rival can only be beaten with nitro.
float RivalLead(float skill) {
  constexpr float EvenSkill = 0.77f;  // a rival with this skill rides beside the player
  constexpr float LeadPerSkill = 27;  // how much the lead grows if the skill grows by 1, m
  return Clamp((skill - EvenSkill) * LeadPerSkill, -2, 7);
}

/// Switches off collisions between two rivals. At high speed a collision would throw both into the
/// air.
void PassThroughEachOther(SceneObject& one, SceneObject& other) {
  for (const auto& own : one.GetAllInChildren<engine::Collider>())
    for (const auto& others : other.GetAllInChildren<engine::Collider>()) own->Ignore(*others);
}

}  // namespace

BikeFactory::Making BikeFactory::CreateBike(BikeOrder order, std::string address, float maxSpeed) {
  const Object moto =
      co_await _factory.Create(std::move(address), nullptr, engine::Pose{order.position});
  moto->Get<CarControl>()->SetMaxSpeed(maxSpeed);
  moto->Get<CarSteer>()->lineCount = LanesOf(order.lineCount);
  moto->Get<SteerTargetSetter>()->SetLeftClamp(order.lineCount);
  const MotoStaticData& data = _staticData.ForCar(order.type);
  moto->Get<MotoWheelie>()->SetMotoWheelieAngle(data.WheelieAngle);
  moto->GetInChildren<BikeSound>()->enginePitch = data.EnginePitch;
  if (!order.withLight) moto->Get<MotoLight>()->TurnOff();
  co_return moto;
}

BikeFactory::Making BikeFactory::CreateBare(BikeOrder order) {
  const MotoStaticData& data = _staticData.ForCar(order.type);
  return CreateBike(order, BarePrefix + data.Prefab, data.MaxSpeed);
}

// --- player

BikeFactory::Making BikeFactory::CreatePlayer(BikeOrder order) {
  const MotoStaticData& data = _staticData.ForCar(order.type);
  const Object moto = co_await CreateBike(order, data.Prefab, data.MaxSpeed);
  moto->name = "Car_Player";
  const auto control = moto->Get<CarControl>();
  ApplyRide(*control, RideOf(order.type));
  moto->Get<Nitro>()->StartDiscount =
      NitroDiscountPerSpeed * static_cast<float>(_bought.Speed().Current(order.type));
  moto->Get<CarSteer>()->TriggerPosition = order.position.x;
  moto->Get<MotoPainter>()->InitializePlayer();
  moto->Get<GameRewardCounter>()->Initialize(_staticData.Balance());
  moto->GetInChildren<RacerInfoUI>()->InitializePlayer(order.profile,
                                                       _staticData.Balance().Gameplay.RacerUIType);
  _race.player = moto;
  co_return moto;
}

/// Calculates the speed and power of a bike from the filled dashes of its bars in the garage. Among
/// the dashes that the bike has from the start, each adds less than the one before. Among those
/// that the player buys, each adds more than the one before.
BikeFactory::Ride BikeFactory::RideOf(MotoTypeId type) const {
  const MotoStaticData& data = _staticData.ForCar(type);
  const auto& step = _staticData.Balance().Gameplay.UpgradeStep;
  const auto worth = [&](const CharacteristicUpgrade& upgrade) {
    const int own = upgrade.InitialValue(type);
    float sum = 0, next = 1;
    for (int dash = 1; dash < upgrade.Current(type); ++dash) {
      if (dash >= own) next *= step.Rise;
      sum += next;
      if (dash < own) next *= step.Next;
    }
    return sum;
  };
  const float power = worth(_bought.Power()), nitro = worth(_bought.Nitro());
  items::Upgrades points = data.BaseCharacteristics;
  points.Handle += step.Handling * (_bought.Power().Current(type) - _bought.Power().Base(type));
  points.Nitro += engine::RoundToInt(step.Tank * nitro);
  return {.points = points,
          .usualSpeed = data.MaxSpeed,
          .topSpeed = data.MaxSpeed + step.TopSpeed * worth(_bought.Speed()),
          .push = step.Push * power,
          .startPush = step.StartPush * power,
          .nitroPush = step.NitroPush * nitro};
}

void BikeFactory::ApplyRide(CarControl& control, const Ride& ride) {
  Upgrades& upgrades = *control.upgrades;
  upgrades.SetPoints(ride.points.Speed, ride.points.Handle, ride.points.Nitro);
  const float speedFactor = ride.topSpeed / ride.usualSpeed;
  upgrades.engine_power_mul *= speedFactor * speedFactor * (1 + ride.push);
  upgrades.start_push = ride.startPush;
  control.nitro->Strength = ride.nitroPush;
  control.SetMaxSpeed(ride.topSpeed);
}

// --- rivals

BikeFactory::Making BikeFactory::CreateOpponent(BikeOrder order) {
  const Object player = _race.player;
  const float skill = order.profile.skill.value_or(_skill.Value());
  const Ride ride = RivalRide(skill);
  const Object moto = co_await CreateBike(
      order, RivalPrefix + _staticData.ForCar(order.type).Prefab, ride.topSpeed);
  const auto control = moto->Get<CarControl>();
  ApplyRide(*control, ride);
  moto->Get<RivalMind>()->Initialize(static_cast<int>(_race.rivals.size()) + 1,
                                     order.profile.skill ? skill : skill + SkillOffset(),
                                     player->Get<CarControl>());
  ChooseLine(*moto);
  const auto& rules = _staticData.Balance().Gameplay;
  const auto nitro = moto->Get<EnemyNitroInitor>();
  nitro->nitroPerOvertake = rules.NitroPerOvertake;
  nitro->Initialize(rules.OpponentNitroDelay.Min, rules.OpponentNitroDelay.Max);
  moto->Get<Health>()->SetAsRivals();
  BeginRivalry(*moto);
  for (const Object& other : _race.rivals) PassThroughEachOther(*moto, *other);
  const auto flag =
      engine::Sprite::Named(_staticData.ForCountry(order.profile.Country).FlagAssetReference);
  const auto info = moto->GetInChildren<RacerInfoUI>();
  info->InitializeOpponent(order.profile, flag, rules.RacerUIType);
  const auto spawner = moto->Get<PersonageOnGameMotoSpawner>();
  spawner->SetSeed();
  while (IsLookTaken(spawner->PersonageSeed)) ++spawner->PersonageSeed;
  moto->Get<MotoPainter>()->InitializeRival(spawner->PersonageSeed);
  const engine::Color color = RivalColor(spawner->PersonageSeed);
  moto->Get<MotoLight>()->BecomeRivals(color);
  info->upIndicator->tint = color;
  co_return moto;
}

/// Gives the rival a recorded path of this level that no other rival follows. If no path is left,
/// the rival chooses its lanes itself.
void BikeFactory::ChooseLine(engine::SceneObject& moto) const {
  const auto lines = _lines.GetPathsIndexOf(_race.level);
  const size_t number = _race.rivals.size();
  if (number >= lines.size()) return;
  auto& line = moto.Add<FollowThePath>();
  line.mind = moto.Get<RivalMind>();
  line.steerTarget = moto.Get<SteerTargetSetter>();
  line.path = lines[number]->Path;
}

bool BikeFactory::IsLookTaken(int seed) const {
  return std::ranges::any_of(_race.rivals, [seed](const Object& rival) {
    const int other = rival->Get<PersonageOnGameMotoSpawner>()->PersonageSeed;
    return RivalColor(other) == RivalColor(seed) || RivalNumber(other) == RivalNumber(seed);
  });
}

/// Prepares the rival to race and fight against the player. During the race, BattleService switches
/// RivalBehaviour and RivalSlowDowner on and off.
void BikeFactory::BeginRivalry(engine::SceneObject& moto) const {
  const auto player = _race.player->Get<CarControl>();
  const auto& rules = _staticData.Balance().Gameplay;
  const bool isFighter = rules.Fighting.IsEnabled;
  const auto along = moto.Get<RidingAlongPlayer>();
  along->Initialize(player);
  along->speedCurve = RidingAlongPlayer::CurveFor(RivalLead(moto.Get<RivalMind>()->Skill()));
  along->reserve = rules.Rival.Reserve;
  const auto behaviour = moto.Get<RivalBehaviour>();
  moto.Get<RivalRage>()->Initialize(player);
  behaviour->Initialize(player);
  behaviour->SetEnabled(isFighter);
  const auto slowDowner = moto.Get<RivalSlowDowner>();
  slowDowner->Initialize(player);
  slowDowner->SetEnabled(!isFighter);
  if (isFighter) moto.Get<RivalFightingBehaviour>()->Initialize(player);
}

/// Calculates the speed and power of a rival's bike from the level's values. If the player's bike
/// gets better, the rivals' bikes get better, too, but less.
BikeFactory::Ride BikeFactory::RivalRide(float playerSkill) const {
  // Range of a rival's points for speed, grip and nitro. With 33 points for speed, the engine would
  // be twice as strong as with 32.
  constexpr int LeastPoints = 1, MostPoints = 32;
  constexpr int MostExtra = 5;  // rivals of a good player get at most this many extra points
  const int extra = playerSkill >= 1 ? std::min(engine::RoundToInt(playerSkill - 1), MostExtra)
                                     : static_cast<int>(playerSkill * 4) - 4;
  const auto& level = _levels.ForLevel(_race.level);
  const auto& rules = _staticData.Balance().Gameplay;
  const MotoStaticData& first = _staticData.ForCar(_staticData.Balance().Defaults.StartupMoto);
  const Ride own = RideOf(_progress.Player().Moto.Selected);
  const float share = rules.UpgradeStep.RivalShare;
  const auto points = [&](int base, int players, int firsts) {
    const float grown = share * static_cast<float>(players - firsts);
    return std::clamp(base + extra + engine::RoundToInt(grown), LeastPoints, MostPoints);
  };
  const items::Upgrades& firstPoints = first.BaseCharacteristics;
  const float topSpeed = first.MaxSpeed + share * (own.topSpeed - first.MaxSpeed) +
                         rules.Rival.TopSpeedPerPoint *
                             static_cast<float>(std::max(0, level.RivalSpeed - firstPoints.Speed));
  return {.points = {points(level.RivalSpeed, own.points.Speed, firstPoints.Speed),
                     points(level.RivalHandling, own.points.Handle, firstPoints.Handle),
                     points(level.RivalNitro, own.points.Nitro, firstPoints.Nitro)},
          .usualSpeed = first.MaxSpeed,
          .topSpeed = topSpeed,
          .push = share * own.push,
          .startPush = share * own.startPush,
          .nitroPush = share * own.nitroPush};
}

/// Returns a random difference between this rival's skill and the player's. A single rival is as
/// good as the player. The more rivals there are, the greater their differences.
float BikeFactory::SkillOffset() const {
  const auto& level = _levels.ForLevel(_race.level);
  const float spread = 2 * (static_cast<float>(level.OpponentCount) / 10 - 0.1f);
  const engine::Vector2 range = _staticData.Balance().Gameplay.Skill.Range;
  return Clamp(engine::random::Range(-spread, spread), range.x, range.y);
}

}  // namespace game
