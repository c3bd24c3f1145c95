#include "app/bike_factory.h"

#include "bike/car_steer.h"
#include "crash/crash.h"
#include "bike/debug_keys.h"
#include "bike/double_tap.h"
#include "bike/follow_the_path.h"
#include "money/game_reward_counter.h"
#include "bike/health.h"
#include "bike/moto_painter.h"
#include "crash/moto_revive.h"
#include "bike/moto_wheelie.h"
#include "bike/nitro_initor.h"
#include "money/pickable_collector.h"
#include "bike/speed_booster.h"
#include "bike/steer_target_setter.h"
#include "bike/upgrades.h"
#include "content/game_factory.h"
#include "save/i_persistence_progress_service.h"
#include "data/i_static_data_service.h"
#include "data/item_static_data.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "garage/upgrade_service.h"
#include "effects/bike_lights.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/player_fighting_behaviour.h"
#include "riders/ride_together.h"
#include "riders/rival_behaviour.h"
#include "bike/rival_colors.h"
#include "riders/rival_fighting_behaviour.h"
#include "riders/rival_spacing.h"
#include "hud/racer_info.h"
#include "road/level_player_path_service.h"
#include "road/red_wall_service.h"

namespace app {

using bike::BikeOrder;
using engine::Clamp;
using engine::SceneObject;

namespace {

constexpr float RivalMaxSpeed = 100;  // m/s
constexpr float NitroDiscountPerSpeed = 0.025f;

template <class... Parts>
void Remove(SceneObject& bike) {
  const auto remove = [](const auto& part) {
    if (part) part->Destroy();
  };
  (remove(bike.Get<Parts>()), ...);
}

int LanesOf(traffic::LineCount lines) {
  return std::min(static_cast<int>(lines), 4);
}

/// How far a rival of this skill likes to be in front: a weak one rides behind the player, a strong
/// one has to be beaten with nitro.
float RivalLead(float skill) {
  constexpr float EvenSkill = 0.77f, LeadForSkill = 27;  // m
  return Clamp((skill - EvenSkill) * LeadForSkill, -2, 7);
}

/// They would meet at great speed when one comes back to the player, and both would fly.
void PassThroughEachOther(SceneObject& one, SceneObject& other) {
  for (const auto& own : one.GetAllInChildren<engine::Collider>())
    for (const auto& others : other.GetAllInChildren<engine::Collider>()) own->Ignore(*others);
}

}  // namespace

bike::IBikeFactory::Making BikeFactory::CreateCar(BikeOrder order, float maxSpeed) {
  const core::MotoStaticData& data = _staticData.ForCar(order.type);
  const Object moto = co_await _factory.Create(data.Prefab, nullptr, engine::Pose{order.position});
  moto->Get<bike::CarControl>()->SetMaxSpeed(maxSpeed);
  moto->Get<bike::CarSteer>()->lineCount = LanesOf(order.lineCount);
  moto->Get<bike::SteerTargetSetter>()->SetLeftClamp(order.lineCount);
  moto->Get<bike::MotoWheelie>()->SetMotoWheelieAngle(data.WheelieAngle);
  if (!order.withLight) moto->Get<presentation::MotoLight>()->TurnOff();
  co_return moto;
}

// --- the player

bike::IBikeFactory::Making BikeFactory::CreatePlayer(BikeOrder order) {
  const core::MotoStaticData& data = _staticData.ForCar(order.type);
  const Object moto = co_await CreateCar(order, data.MaxSpeed);
  moto->name = "Car_Player";
  moto->tag = "Player";
  const auto control = moto->Get<bike::CarControl>();
  control->manualHandling = true;
  // Of what is bought only Speed is felt: nitro can be used sooner.
  const core::Upgrades& points = data.BaseCharacteristics;
  control->upgrades->LoadCarData(points.Speed, points.Handle, points.Nitro);
  moto->Get<bike::Nitro>()->StartDiscount =
      NitroDiscountPerSpeed * static_cast<float>(_bought.Speed().Current(order.type));
  moto->Get<bike::CarSteer>()->TriggerPosition = order.position.x;
  moto->Get<bike::MotoPainter>()->InitializePlayer();
  const auto& rewards = _staticData.Balance().Rewards;
  moto->Get<bike::GameRewardCounter>()->Initialize(rewards.Overtake, rewards.NearMiss,
                                                   rewards.TouchDown);
  if (_staticData.Balance().Gameplay.Fighting.IsEnabled) {
    moto->Add<riders::RideTogether>().Initialize(control);
    moto->Add<riders::PlayerFightingBehaviour>();
  }
  moto->Add<world::RedWallIntensity>();
  moto->Add<bike::DebugKeys>().Initialize(control);
  _factory.PlayerIs(moto);
  co_return moto;
}

// --- the rivals

bike::IBikeFactory::Making BikeFactory::CreateOpponent(BikeOrder order) {
  const Object player = _factory.Player;
  const Object moto = co_await CreateCar(order, RivalMaxSpeed);
  moto->tag = "Rival";
  const auto control = moto->Get<bike::CarControl>();
  const float skill = _progress.Player().Progress.Skill.Value;
  const core::Upgrades points = RivalCharacteristics(skill);
  control->upgrades->LoadCarData(points.Speed, points.Handle, points.Nitro);
  control->ActivateAI(static_cast<int>(_factory.Rivals.size()) + 1, skill + SkillOffset(),
                      player->Get<bike::CarControl>());

  ChooseLine(*moto);
  Remove<bike::DoubleTap, bike::PlayerNitroInitor, bike::CameraAlongRagDoll,
         bike::EndLevelStateOnDeath, bike::OvertakeBooster, bike::NearMissRegistrar,
         bike::OvertakeChain, bike::NearMissChain, bike::GameRewardCounter, bike::PickableCollector,
         bike::Shield>(*moto);
  moto->Find("NearMiss")->Destroy();

  const auto& rules = _staticData.Balance().Gameplay;
  auto& nitro = moto->Add<bike::EnemyNitroInitor>();
  nitro.nitroPerOvertake = rules.NitroPerOvertake;
  nitro.Initialize(control->nitro, control, rules.OpponentNitroDelay.Min,
                   rules.OpponentNitroDelay.Max);
  moto->Add<bike::OpponentAutoRevive>().Initialize(moto->Get<bike::PersonageRegDollLauncher>(),
                                                   moto->Get<bike::MotoRevive>());
  moto->Get<bike::Health>()->SetAsRivals();
  DrawRivalry(*moto);
  for (const Object& other : _factory.Rivals) PassThroughEachOther(*moto, *other);
  DrawName(*moto, order.profile);
  const auto spawner = moto->Get<riders::PersonageOnGameMotoSpawner>();
  spawner->SetSeed();
  while (IsLookTaken(spawner->PersonageSeed)) ++spawner->PersonageSeed;
  moto->Get<bike::MotoPainter>()->InitializeRival(spawner->PersonageSeed);
  co_return moto;
}

/// One of those that were ridden on this level. Most levels have none.
void BikeFactory::ChooseLine(engine::SceneObject& moto) const {
  auto lines = _lines.GetPathsIndexOf(_progress.Player().Progress.Level);
  std::erase_if(lines, [](const auto& line) { return line.empty(); });
  if (lines.empty()) return Remove<bike::ArcadeControl>(moto);
  const int line = engine::random::Range(0, static_cast<int>(lines.size()));
  moto.Add<bike::FollowThePath>().Initialize(moto.Get<bike::CarControl>(),
                                             moto.Get<bike::SteerTargetSetter>(),
                                             std::move(lines[static_cast<size_t>(line)]));
}

bool BikeFactory::IsLookTaken(int seed) const {
  return std::ranges::any_of(_factory.Rivals, [seed](const Object& rival) {
    const int other = rival->Get<riders::PersonageOnGameMotoSpawner>()->PersonageSeed;
    return riders::RivalColor(other) == riders::RivalColor(seed) ||
           riders::RivalNumber(other) == riders::RivalNumber(seed);
  });
}

void BikeFactory::DrawName(engine::SceneObject& moto, const core::RacerProfile& profile) {
  constexpr float Above = 2.3f;  // m
  moto.Child("RacerInfo", [&](engine::SceneObject& tag) {
    tag.transform.SetLocalPosition(engine::Up * Above);
    auto& name = tag.Add<engine::WorldText>();
    name.height = 0.32f;
    name.letters = {.outline = 8, .hasTags = false};
    auto& info = tag.Add<ui::RacerInfoUI>();
    info.name = name;
    info.InitializeOpponent(profile);
  });
}

/// What keeps him in the player's race; the battle service switches it from now on.
void BikeFactory::DrawRivalry(engine::SceneObject& moto) const {
  const auto rival = moto.Get<bike::CarControl>();
  const auto player = _factory.Player->Get<bike::CarControl>();
  const bool isFighter = _staticData.Balance().Gameplay.Fighting.IsEnabled;
  auto& along = moto.Add<riders::RidingAlongPlayer>();
  along.Initialize(rival, player);
  along.speedCurve = riders::RidingAlongPlayer::CurveFor(RivalLead(rival->Skill()));
  along.SetEnabled(false);
  auto& behaviour = moto.Add<riders::RivalBehaviour>();
  behaviour.Initialize(rival, player, along);
  behaviour.SetEnabled(isFighter);
  auto& slowDowner = moto.Add<riders::RivalSlowDowner>();
  slowDowner.Initialize(rival, player);
  slowDowner.SetEnabled(!isFighter);
  moto.Add<riders::RivalSpacing>().Initialize(rival);
  if (!isFighter) return;
  moto.Add<riders::RivalFightingBehaviour>().Initialize(player);
  moto.Add<riders::FightingTarget>();
}

core::Upgrades BikeFactory::RivalCharacteristics(float playerSkill) const {
  constexpr int Least = 1, Most = 40, MostMore = 5;
  const int more = playerSkill >= 1 ? std::min(engine::RoundToInt(playerSkill - 1), MostMore)
                                    : static_cast<int>(playerSkill * 4) - 4;
  const auto& level = _levels.ForLevel(_progress.Player().Progress.Level);
  const auto points = [&](int base) { return std::clamp(base + more, Least, Most); };
  return {points(level.RivalSpeed), points(level.RivalHandling), points(level.RivalNitro)};
}

/// A rider alone is as good as the player; of several some are better, some worse.
float BikeFactory::SkillOffset() const {
  const auto& level = _levels.ForLevel(_progress.Player().Progress.CurrentLevelId);
  const float spread = 2 * (static_cast<float>(level.OpponentCount) / 10 - 0.1f);
  const engine::Vector2 range = _staticData.Balance().Gameplay.Skill.Range;
  return Clamp(engine::random::Range(-spread, spread), range.x, range.y);
}

}  // namespace app
