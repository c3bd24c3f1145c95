/*
 * Builds the bikes of a race, the player's and the rivals', from the prefabs of their types.
 * CreateCar waits for the prefab and sets what both kinds need. CreatePlayer and CreateOpponent
 * then add their own parts, and a rival also loses the parts that only the player uses. The player
 * has to exist before the first rival, because a rival's control and rivalry are tied to him. The
 * rivals already listed in the factory affect the number, look and collisions of the next one, so
 * their order matters.
 */
#include "app/bike_factory.h"

#include "bike/car_steer.h"
#include "bike/debug_keys.h"
#include "bike/double_tap.h"
#include "bike/follow_the_path.h"
#include "bike/health.h"
#include "bike/moto_painter.h"
#include "bike/moto_wheelie.h"
#include "bike/nitro_initor.h"
#include "bike/rival_colors.h"
#include "bike/speed_booster.h"
#include "bike/steer_target_setter.h"
#include "bike/upgrades.h"
#include "content/game_factory.h"
#include "crash/crash.h"
#include "crash/moto_revive.h"
#include "data/i_static_data_service.h"
#include "data/item_static_data.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "effects/bike_lights.h"
#include "flow/race_reporter.h"
#include "garage/upgrade_service.h"
#include "hud/racer_info.h"
#include "money/game_reward_counter.h"
#include "money/pickable_collector.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/player_fighting_behaviour.h"
#include "riders/ride_together.h"
#include "riders/rival_behaviour.h"
#include "riders/rival_fighting_behaviour.h"
#include "riders/rival_spacing.h"
#include "road/level_player_path_service.h"
#include "road/red_wall_service.h"
#include "save/i_persistence_progress_service.h"

namespace app {

using engine::Clamp;
using engine::SceneObject;
using game::BikeOrder;

namespace {

// Rivals get this instead of the MaxSpeed in their bike's data, so the type of bike does not set
// their limit.
constexpr float RivalMaxSpeed = 100;  // m/s
constexpr float NitroDiscountPerSpeed = 0.025f;

template <class... Parts>
void Remove(SceneObject& bike) {
  // Parts that a bike does not have are skipped, so one list of types serves for all prefabs.
  const auto remove = [](const auto& part) {
    if (part) part->Destroy();
  };
  (remove(bike.Get<Parts>()), ...);
}

// CarSteer gets at most four lanes, even if the road has more. SteerTargetSetter gets the line
// count uncut.
int LanesOf(game::LineCount lines) {
  return std::min(static_cast<int>(lines), 4);
}

/// How far a rival of this skill likes to be in front: a weak one rides behind the player, a strong
/// one has to be beaten with nitro.
float RivalLead(float skill) {
  // Skill 0.77 gives a lead of 0 and skill 0.87 gives 0.1 * 27 = 2.7 m. Skill 0.6 would give -4.59
  // and is cut to -2; from about 1.03 on, the lead stays at 7.
  constexpr float EvenSkill = 0.77f, LeadForSkill = 27;  // m
  return Clamp((skill - EvenSkill) * LeadForSkill, -2, 7);
}

/// They would meet at great speed when one comes back to the player, and both would fly.
void PassThroughEachOther(SceneObject& one, SceneObject& other) {
  // Colliders are ignored pair by pair, so all those of one bike, children included, must be
  // matched with all those of the other.
  for (const auto& own : one.GetAllInChildren<engine::Collider>())
    for (const auto& others : other.GetAllInChildren<engine::Collider>()) own->Ignore(*others);
}

}  // namespace

// The order is passed by value because this is a coroutine: it still reads the order after waiting
// for the prefab, when a reference to the caller's object might no longer be valid.
game::IBikeFactory::Making BikeFactory::CreateCar(BikeOrder order, float maxSpeed) {
  const game::MotoStaticData& data = _staticData.ForCar(order.type);
  const Object moto = co_await _factory.Create(data.Prefab, nullptr, engine::Pose{order.position});
  moto->Get<game::CarControl>()->SetMaxSpeed(maxSpeed);
  moto->Get<game::CarSteer>()->lineCount = LanesOf(order.lineCount);
  moto->Get<game::SteerTargetSetter>()->SetLeftClamp(order.lineCount);
  moto->Get<game::MotoWheelie>()->SetMotoWheelieAngle(data.WheelieAngle);
  if (!order.withLight) moto->Get<game::MotoLight>()->TurnOff();
  moto->Add<game::RaceReporter>();
  co_return moto;
}

// --- the player

game::IBikeFactory::Making BikeFactory::CreatePlayer(BikeOrder order) {
  const game::MotoStaticData& data = _staticData.ForCar(order.type);
  const Object moto = co_await CreateCar(order, data.MaxSpeed);
  moto->name = "Car_Player";
  moto->tag = "Player";
  const auto control = moto->Get<game::CarControl>();
  control->manualHandling = true;
  // Of what is bought only Speed is felt: nitro can be used sooner.
  const game::items::Upgrades& points = data.BaseCharacteristics;
  control->upgrades->LoadCarData(points.Speed, points.Handle, points.Nitro);
  // Depends on the level bought for this type of bike: level 4 gives 0.025 * 4 = 0.1, and level 0
  // gives no discount.
  moto->Get<game::Nitro>()->StartDiscount =
      NitroDiscountPerSpeed * static_cast<float>(_bought.Speed().Current(order.type));
  moto->Get<game::CarSteer>()->TriggerPosition = order.position.x;
  moto->Get<game::MotoPainter>()->InitializePlayer();
  const auto& rewards = _staticData.Balance().Rewards;
  moto->Get<game::GameRewardCounter>()->Initialize(rewards.Overtake, rewards.NearMiss,
                                                   rewards.TouchDown);
  if (_staticData.Balance().Gameplay.Fighting.IsEnabled) {
    moto->Add<game::RideTogether>().Initialize(control);
    moto->Add<game::PlayerFightingBehaviour>();
  }
  moto->Add<game::RedWallIntensity>();
  moto->Add<game::DebugKeys>().Initialize(control);
  _race.player = moto;
  co_return moto;
}

// --- the rivals

game::IBikeFactory::Making BikeFactory::CreateOpponent(BikeOrder order) {
  const Object player = _factory.Player;
  const Object moto = co_await CreateCar(order, RivalMaxSpeed);
  moto->tag = "Rival";
  const auto control = moto->Get<game::CarControl>();
  const float skill = _progress.Player().Progress.Skill.Value;
  // The points follow the player's plain skill. Only the skill passed to ActivateAI below gets the
  // random offset, so rivals on one level have equal points but ride differently well.
  const game::items::Upgrades points = RivalCharacteristics(skill);
  control->upgrades->LoadCarData(points.Speed, points.Handle, points.Nitro);
  // This bike is not in Rivals yet, hence the + 1: with two rivals in the list, it gets number 3.
  control->ActivateAI(static_cast<int>(_factory.Rivals.size()) + 1, skill + SkillOffset(),
                      player->Get<game::CarControl>());

  ChooseLine(*moto);
  // The prefab carries the player's parts too. They must go, or a rival would keep components such
  // as the reward counter and the collector of pickables.
  Remove<game::DoubleTap, game::PlayerNitroInitor, game::CameraAlongRagDoll,
         game::EndLevelStateOnDeath, game::OvertakeBooster, game::NearMissRegistrar,
         game::OvertakeChain, game::NearMissChain, game::GameRewardCounter, game::PickableCollector,
         game::Shield>(*moto);
  // There is no check for null here, so each prefab that a rival can ride needs a child with this
  // name.
  moto->Find("NearMiss")->Destroy();

  const auto& rules = _staticData.Balance().Gameplay;
  auto& nitro = moto->Add<game::EnemyNitroInitor>();
  nitro.nitroPerOvertake = rules.NitroPerOvertake;
  nitro.Initialize(control->nitro, control, rules.OpponentNitroDelay.Min,
                   rules.OpponentNitroDelay.Max);
  moto->Add<game::OpponentAutoRevive>().Initialize(moto->Get<game::PersonageRegDollLauncher>(),
                                                   moto->Get<game::MotoRevive>());
  moto->Get<game::Health>()->SetAsRivals();
  DrawRivalry(*moto);
  // Handles only the rivals made earlier. Later ones do the same with this bike, so each pair is
  // covered once.
  for (const Object& other : _factory.Rivals) PassThroughEachOther(*moto, *other);
  DrawName(*moto, order.profile);
  const auto spawner = moto->Get<game::PersonageOnGameMotoSpawner>();
  // The look is settled before the painter uses the seed. The bike must not be in Rivals during
  // this loop: it would match its own seed every time, and the loop would never end.
  spawner->SetSeed();
  while (IsLookTaken(spawner->PersonageSeed)) ++spawner->PersonageSeed;
  moto->Get<game::MotoPainter>()->InitializeRival(spawner->PersonageSeed);
  co_return moto;
}

/// One of those that were ridden on this level. Most levels have none.
void BikeFactory::ChooseLine(engine::SceneObject& moto) const {
  // This is a copy, so removing empty lines and moving the chosen one out below does not change
  // what the service holds.
  auto lines = _lines.GetPathsIndexOf(_race.level);
  std::erase_if(lines, [](const auto& line) { return line.empty(); });
  // Without a line to follow, the bike also loses ArcadeControl; with one, it keeps that part and
  // gets FollowThePath.
  if (lines.empty()) return Remove<game::ArcadeControl>(moto);
  const int line = engine::random::Range(0, static_cast<int>(lines.size()));
  moto.Add<game::FollowThePath>().Initialize(moto.Get<game::CarControl>(),
                                             moto.Get<game::SteerTargetSetter>(),
                                             std::move(lines[static_cast<size_t>(line)]));
}

// An equal colour or an equal number is enough to refuse a seed, so two rivals never share either
// of them.
bool BikeFactory::IsLookTaken(int seed) const {
  return std::ranges::any_of(_factory.Rivals, [seed](const Object& rival) {
    const int other = rival->Get<game::PersonageOnGameMotoSpawner>()->PersonageSeed;
    return game::RivalColor(other) == game::RivalColor(seed) ||
           game::RivalNumber(other) == game::RivalNumber(seed);
  });
}

void BikeFactory::DrawName(engine::SceneObject& moto, const game::RacerProfile& profile) {
  constexpr float Above = 2.3f;  // m
  moto.Child("RacerInfo", [&](engine::SceneObject& tag) {
    tag.transform.SetLocalPosition(engine::Up * Above);
    auto& name = tag.Add<engine::WorldText>();
    name.height = 0.32f;
    name.letters = {.outline = 8, .hasTags = false};
    auto& info = tag.Add<game::RacerInfoUI>();
    info.name = name;
    info.InitializeOpponent(profile);
  });
}

/// What keeps him in the player's race; the battle service switches it from now on.
void BikeFactory::DrawRivalry(engine::SceneObject& moto) const {
  // Needs the rival's skill for the lead, so CreateOpponent calls ActivateAI first.
  const auto rival = moto.Get<game::CarControl>();
  const auto player = _factory.Player->Get<game::CarControl>();
  const bool isFighter = _staticData.Balance().Gameplay.Fighting.IsEnabled;
  auto& along = moto.Add<game::RidingAlongPlayer>();
  along.Initialize(rival, player);
  along.speedCurve = game::RidingAlongPlayer::CurveFor(RivalLead(rival->Skill()));
  // Starts switched off in both modes. RivalBehaviour gets a reference to it.
  along.SetEnabled(false);
  auto& behaviour = moto.Add<game::RivalBehaviour>();
  behaviour.Initialize(rival, player, along);
  // Just one of RivalBehaviour and RivalSlowDowner starts enabled: the first with fighting, the
  // second without.
  behaviour.SetEnabled(isFighter);
  auto& slowDowner = moto.Add<game::RivalSlowDowner>();
  slowDowner.Initialize(rival, player);
  slowDowner.SetEnabled(!isFighter);
  moto.Add<game::RivalSpacing>().Initialize(rival);
  if (!isFighter) return;
  moto.Add<game::RivalFightingBehaviour>().Initialize(player);
  moto.Add<game::FightingTarget>();
}

game::items::Upgrades BikeFactory::RivalCharacteristics(float playerSkill) const {
  constexpr int Least = 1, Most = 40, MostMore = 5;
  // From skill 1 up, adds the rounded surplus, at most 5: skill 3 gives +2. Below 1, each started
  // quarter that is lacking costs a point: skill 0.6 gives 2 - 4 = -2, and skill 0 gives -4. A
  // base of 2 with -2 would be 0, which the clamp raises to 1.
  const int more = playerSkill >= 1 ? std::min(engine::RoundToInt(playerSkill - 1), MostMore)
                                    : static_cast<int>(playerSkill * 4) - 4;
  const auto& level = _levels.ForLevel(_race.level);
  const auto points = [&](int base) { return std::clamp(base + more, Least, Most); };
  return {points(level.RivalSpeed), points(level.RivalHandling), points(level.RivalNitro)};
}

/// A rider alone is as good as the player; of several some are better, some worse.
float BikeFactory::SkillOffset() const {
  const auto& level = _levels.ForLevel(_race.level);
  // One opponent gives a spread of 0. Five give 2 * (0.5 - 0.1) = 0.8, so the offset is drawn from
  // -0.8 to 0.8 and then cut to the range in the balance data.
  const float spread = 2 * (static_cast<float>(level.OpponentCount) / 10 - 0.1f);
  const engine::Vector2 range = _staticData.Balance().Gameplay.Skill.Range;
  return Clamp(engine::random::Range(-spread, spread), range.x, range.y);
}

}  // namespace app
