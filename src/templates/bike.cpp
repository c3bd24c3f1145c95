/*
 * Builds bikes as scene objects and registers a builder for each bike type in three roles: player,
 * rival and bare. DrawBike calls the Draw functions one after another on the same object. Each
 * function adds components and links them to components that earlier functions have added, so the
 * calls cannot be reordered freely. The role and the balance data decide which optional parts a
 * bike gets. The type itself comes from the object's name, which must hold the address under which
 * the bike was registered.
 */
#include "templates/bike.h"

#include <algorithm>
#include <cctype>
#include <map>

#include "bike/bounce_impulse_corrector.h"
#include "bike/car_steer.h"
#include "bike/debug_keys.h"
#include "bike/debug_toggle.h"
#include "bike/double_tap.h"
#include "bike/health.h"
#include "bike/level_player_path_recorder.h"
#include "bike/moto_painter.h"
#include "bike/moto_wheelie.h"
#include "bike/nitro_initor.h"
#include "bike/odometer.h"
#include "bike/rolling_parts.h"
#include "bike/skier.h"
#include "bike/speed_booster.h"
#include "bike/steer_target_setter.h"
#include "bike/upgrades.h"
#include "crash/crash.h"
#include "crash/empty_bike.h"
#include "crash/moto_respawn.h"
#include "crash/moto_revive.h"
#include "crash/respawn_after_fall.h"
#include "crash/safe_return.h"
#include "data/balance_static_data.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "effects/moto_sound_initor.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_listener.h"
#include "engine/content/content_catalogue.h"
#include "engine/render/mesh_renderer.h"
#include "engine/sdk/texts.h"
#include "flow/bike_factory.h"
#include "flow/race_reporter.h"
#include "hud/racer_info.h"
#include "money/game_reward_counter.h"
#include "money/pick_coins_info_viewer.h"
#include "money/pickable_collector.h"
#include "riders/fight_animation.h"
#include "riders/fighting_hits_viewer.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/rider_gestures.h"
#include "riders/rig_transforms.h"
#include "riders/sit_points_editor.h"
#include "rivals/enemy_nitro_initor.h"
#include "rivals/fighting_target.h"
#include "rivals/player_fighting_behaviour.h"
#include "rivals/ride_together.h"
#include "rivals/riding_along_player.h"
#include "rivals/rival_behaviour.h"
#include "rivals/rival_fighting_behaviour.h"
#include "rivals/rival_in_picture.h"
#include "rivals/rival_slow_downer.h"
#include "rivals/rival_spacing.h"
#include "road/layers.h"
#include "road/oncoming_mark.h"
#include "road/red_wall_service.h"
#include "templates/bike_effects.h"
#include "templates/rider_rig.h"
#include "templates/riding_parts.h"
#include "ui/kit/icons.h"
#include "ui/kit/style.h"

namespace templates {

using namespace game;
using engine::Ref;
using engine::SceneObject;
using engine::Vector3;

namespace {

// AddBikes puts this before the name of the type, as in "Moto/Cross". TypeOf relies on the slash
// to find where the type begins.
constexpr const char* AddressStart = "Moto/";

/// Adds a box that detects cars. It reaches from `from` to `to` metres ahead of the bike.
TriggerObserver& DrawTrigger(SceneObject& parent, const char* name, float from, float to,
                             float halfWidth) {
  // Heights in metres from the bike's origin. They give a box 2.3 m high with its middle at 1.35
  // m. The gap of 0.2 m keeps the box above the origin's level.
  constexpr float Bottom = 0.2f, Top = 2.5f;
  SceneObject& object = parent.Child(name);
  object.layer = game::Layer::Sensors;
  auto& box = object.Add<engine::BoxCollider>();
  box.isTrigger = true;
  // Negative distances lie behind the bike. For example, 2 to 12 gives a middle at 7 and a length
  // of 10, while -8 to -1 gives -4.5 and 7. `from` must be the smaller number, or the length
  // becomes negative.
  box.center = {0, (Bottom + Top) / 2, (from + to) / 2};
  box.size = {2 * halfWidth, Top - Bottom, to - from};
  return object.Add<TriggerObserver>();
}

// Chooses the kind of engine for a family name from LookOf. The name must match the table exactly,
// including upper and lower case. A family that is not in the table gets a four-cylinder engine,
// so a new family works without an entry.
engine::EngineFamily EngineOf(const std::string& family) {
  using enum engine::EngineFamily;
  static const std::map<std::string, engine::EngineFamily> Engines{
      {"Cross", Single},       {"Cafe", Twin},      {"Choper", VTwin},
      {"CustomChoper", VTwin}, {"SportMoto", Four}, {"PoliceChoper", FlatFour},
      {"SiFiMoto", Electric}};
  const auto engine = Engines.find(family);
  return engine == Engines.end() ? Four : engine->second;
}

/// Adds the parts for crashes. They must be added in this order, see crash/crash.h.
void DrawCrash(SceneObject& bike, BikeRole role) {
  auto& observer = bike.Add<CollisionObserver>();
  auto& absorber = bike.Add<ImpactAbsorber>();
  auto& corrector = bike.Add<BounceImpulseCorrector>();
  auto& death = bike.Add<MotoDeath>();
  auto& empty = bike.Add<EmptyBike>();
  auto& launcher = bike.Add<PersonageRegDollLauncher>();
  if (role == BikeRole::Player) {
    // Only the player's crash gets these two parts. They are added after the launcher and the
    // death part because they refer to them.
    bike.Add<CameraAlongRagDoll>().launcher = launcher;
    bike.Add<EndLevelStateOnDeath>().death = death;
  }

  const auto body = bike.Get<engine::RigidBody>();
  const auto spawner = bike.Get<game::PersonageOnGameMotoSpawner>();
  // The links are set only after the parts above exist. In this way, the order of adding stays
  // free of the question of who refers to whom.
  absorber.collisionObserver = observer;
  absorber.upgrades = bike.Get<Upgrades>();
  corrector.body = body;
  corrector.collisionObserver = observer;
  corrector.death = death;
  death.impact = absorber;
  death.control = bike.Get<CarControl>();
  empty.death = death;
  empty.body = body;
  empty.parts = bike.Get<RollingParts>();
  // This reads through the spawner at once, so the spawner and its seat must be complete before
  // DrawCrash runs. That is why DrawBike draws the rider first.
  empty.model = spawner->motoBikerSitPosition->object;
  launcher.death = death;
  launcher.body = body;
  launcher.spawner = spawner;
}

/// Adds the parts that bring a rider back into the race after a crash or a fall.
void DrawReturn(SceneObject& bike, BikeRole role) {
  // All four parts are added before any is linked, because three of them form a ring: the fall
  // refers to the revive, the revive to the respawn, and the respawn to the fall.
  auto& recorder = bike.Add<LevelPlayerPathRecorder>();
  auto& fall = bike.Add<RespawnAfterFall>();
  auto& respawn = bike.Add<MotoRespawn>();
  auto& revive = bike.Add<MotoRevive>();

  // DrawCrash has to run first, because it adds MotoDeath. The recorder and the revive both share
  // this one.
  const auto death = bike.Get<MotoDeath>();
  recorder.death = death;
  recorder.control = bike.Get<CarControl>();
  recorder.steerTarget = bike.Get<SteerTargetSetter>();
  fall.body = bike.Get<engine::RigidBody>();
  fall.revive = revive;
  respawn.body = fall.body;
  respawn.recorder = recorder;
  respawn.respawnAfterFall = fall;
  revive.control = recorder.control;
  revive.body = fall.body;
  revive.death = death;
  revive.respawn = respawn;
  revive.odometer = bike.Get<Odometr>();
  revive.steerTarget = recorder.steerTarget;
  revive.spawner = bike.Get<game::PersonageOnGameMotoSpawner>();
  // Rivals and bare bikes stop here, so their MotoRevive keeps its default for `safeReturn`.
  if (role != BikeRole::Player) return;
  auto& safeReturn = bike.Add<game::SafeReturn>();
  safeReturn.death = death;
  revive.safeReturn = safeReturn;
}

// Adds the health and the part that receives damage, for bikes of all roles. Apart from the
// health, the receiver is linked to the controls, the steering and the nitro, which must already
// be on the bike.
void DrawHealth(SceneObject& bike) {
  auto& health = bike.Add<Health>();
  auto& damage = bike.Add<DamageReciver>();
  health.upgrades = bike.Get<Upgrades>();
  damage.health = health;
  damage.control = bike.Get<CarControl>();
  damage.steer = bike.Get<CarSteer>();
  damage.nitro = bike.Get<Nitro>();
}

// Adds a thin box under the bike that feeds MotoJumpController. The box is on a child object, so
// other functions have to search the children to find its MotoJumpCollider.
void DrawJumps(SceneObject& bike) {
  SceneObject& landing = bike.Child("Landing");
  landing.layer = game::Layer::Sensors;
  auto& box = landing.Add<engine::BoxCollider>();
  box.isTrigger = true;
  // How far the box that detects landings on cars reaches below the bike, m.
  constexpr float Depth = 0.4f;
  // The middle is half the depth below the origin, at -0.2 m, so the top of the box is level with
  // the origin and its bottom is at -0.4 m.
  box.center = {0, -Depth / 2, 0};
  box.size = {0.8f, Depth, 2};
  auto& collider = landing.Add<MotoJumpCollider>();
  auto& jump = bike.Add<MotoJumpController>();
  collider.jumpController = jump;
  jump.control = bike.Get<CarControl>();
  jump.body = bike.Get<engine::RigidBody>();
  jump.nitro = bike.Get<Nitro>();
  jump.colliderObject = landing;
}

// Bikes of all roles get this register, because rivals use it for their nitro and the reporter
// listens to it. Returns it so that DrawTricks can link the player's rewards to the same register.
Ref<OvertakeRegister> DrawOvertaking(SceneObject& bike) {
  auto& overtake = bike.Add<OvertakeRegister>();
  overtake.death = bike.Get<MotoDeath>();
  // The box is behind the rider, so a car only enters it after the rider has passed the car.
  overtake.triggerObserver = DrawTrigger(bike, "Overtaken", -8, -1, 5);
  return overtake;
}

/// Adds the parts that reward tricks with money.
void DrawTricks(SceneObject& bike, Ref<OvertakeRegister> overtake) {
  auto& push = bike.Add<OvertakeBooster>();
  push.registrar = overtake;
  push.control = bike.Get<CarControl>();

  // The three boxes share a parent of their own, so NearMissTriggersFixer sits above them and not
  // on the bike itself.
  SceneObject& near = bike.Child("NearMiss");
  near.Add<NearMissTriggersFixer>();
  constexpr float HalfWidth = 2.6f;
  auto& nearMiss = bike.Add<NearMissRegistrar>();
  // All three boxes are 5.2 m wide. Enter and Exit overlap from 2 to 5 m ahead, so a car that the
  // bike passes can be in both for a while. Danger starts where Enter does but reaches 13 m
  // farther.
  nearMiss.enterObserver = DrawTrigger(near, "Enter", 2, 12, HalfWidth);
  nearMiss.exitObserver = DrawTrigger(near, "Exit", -3, 5, HalfWidth);
  nearMiss.dangerEffectObserver = DrawTrigger(near, "Danger", 2, 25, HalfWidth);
  nearMiss.impact = bike.Get<ImpactAbsorber>();
  nearMiss.death = bike.Get<MotoDeath>();

  // Tricks reach the money in two steps: each chain listens to one registrar, and the reward
  // counter listens to the three chains.
  auto& overtakes = bike.Add<OvertakeChain>();
  auto& nearMisses = bike.Add<NearMissChain>();
  auto& touchDowns = bike.Add<TouchDownChain>();
  auto& rewards = bike.Add<GameRewardCounter>();
  overtakes.registrar = overtake;
  nearMisses.registrar = nearMiss;
  // The collider is on the "Landing" child, so a search on the bike alone would miss it. DrawJumps
  // must have run before.
  touchDowns.registrar = bike.GetInChildren<MotoJumpCollider>();
  rewards.overtakeChain = overtakes;
  rewards.nearMissChain = nearMisses;
  rewards.touchDownChain = touchDowns;
  rewards.nitro = bike.Get<Nitro>();

  auto& gestures = bike.Add<RiderGestures>();
  gestures.animator = bike.Get<engine::Animator>();
  gestures.nearMisses = nearMisses;
}

/// Adds a text such as "+5" beside the bike's wheels. It is not beside the rider's shoulder,
/// because the words about hits appear there.
void DrawInfo(SceneObject& object, engine::Color color, float aside) {
  auto& text = object.Add<engine::WorldText>();
  text.height = 0.2f;
  text.letters = {.color = color, .outline = 8};
  auto& viewer = object.Add<PickCoinsInfoViewer>();
  viewer.countText = text;
  // The sign of `aside` chooses the side: a positive value moves the text along the x axis, a
  // negative one the other way.
  viewer.startOffset = {aside, 0.2f, 0};
  viewer.flyPower = {0, 0.4f, 0};
}

/// Adds the parts that collect items on the road. Call this after DrawCrash, because the shield
/// needs MotoDeath.
void DrawCollector(SceneObject& bike) {
  auto& shield = bike.Add<Shield>();
  shield.impact = bike.Get<ImpactAbsorber>();
  shield.death = bike.Get<MotoDeath>();
  auto& collector = bike.Add<PickableCollector>();
  collector.nitro = bike.Get<Nitro>();
  collector.shield = shield;
  constexpr float TextDistance = 0.75f;  // from the middle of the bike to the text, m
  // Coins and prestige use opposite sides, 1.5 m apart, so that both texts can be read at the same
  // time. The functions are stored for later and capture nothing, so they do not depend on this
  // call's local variables.
  collector.coinsInfo = [](SceneObject& object) { DrawInfo(object, game::Money, TextDistance); };
  collector.prestigeInfo = [](SceneObject& object) {
    DrawInfo(object, game::White, -TextDistance);
  };
}

// Lets a double tap start the nitro. Only the player's bike gets this; rivals get EnemyNitroInitor
// instead. The Nitro part must already be on the bike.
void DrawNitroStarter(SceneObject& bike) {
  auto& doubleTap = bike.Add<DoubleTap>();
  auto& initor = bike.Add<PlayerNitroInitor>();
  initor.doubleTap = doubleTap;
  initor.nitro = bike.Get<Nitro>();
}

/// Returns a wheel's radius, measured from its mesh.
float WheelRadius(const SceneObject& wheel) {
  const auto mesh = wheel.Get<engine::MeshRenderer>();
  // The top of the bounds equals the radius only if the mesh is centred on its axle. A wheel
  // object without a mesh of its own counts as 0.33 m.
  return mesh ? mesh->mesh->GetBounds().max.y : 0.33f;
}

/// Adds the bike that players see. In a wheelie, it turns around the point where the rear wheel
/// touches the road.
SceneObject& DrawVisibleBike(SceneObject& bike, const BikeLook& look) {
  constexpr float RearWheelZ = -0.72f;  // measured from the bike's middle, m
  SceneObject& tilted = *bike.Find("RotationPoint");
  // The two offsets cancel out: -0.72 here and +0.72 for the model inside. The model stays where
  // it was, but a turn of RotationPoint now pivots at the rear wheel. Change both together, or the
  // bike shifts.
  tilted.transform.SetLocalPosition({0, 0, RearWheelZ});
  SceneObject& model = tilted.Child("Model");
  model.transform.SetLocalPosition({0, 0, -RearWheelZ});
  // MotoPainter keeps the model's material. DrawBike later takes it from there for the effects.
  bike.Add<MotoPainter>().material = DrawBikeModel(model, look);
  RollingParts::Fold(*model.Find("Stand"));

  auto& parts = bike.Add<RollingParts>();
  parts.control = bike.Get<CarControl>();
  parts.steering = model.Find("Steering");
  parts.frontWheel = model.Find("Steering/FrontWheel");
  parts.swingArm = model.Find("SwingArm");
  parts.rearWheel = model.Find("SwingArm/RearWheel");
  // The wheels must be found first, because their meshes are measured here. Each model therefore
  // needs both wheel paths, and also a "Stand".
  parts.frontRadius = WheelRadius(*parts.frontWheel);
  parts.rearRadius = WheelRadius(*parts.rearWheel);
  return model;
}

/// Adds the words that show the result of a hit. A player who is hit sees OUCH. Over a rival, the
/// word is HIT.
FightingHitsViewer& DrawHits(SceneObject& bike, bool isPlayers) {
  // The words hang below the model, so they follow the head when the bike tilts. "HeadPosition"
  // must exist by now.
  SceneObject& place = bike.Find("RotationPoint/Model/HeadPosition")->Child("Hits");
  auto& viewer = place.Add<FightingHitsViewer>();
  const auto& texts = bike.world.Services()->Get<engine::Texts>();
  // The order matters: the index here is the index in the viewer's `pictures`. The hit comes
  // first, then the knock-out, then the miss. Each text is both the name of the child object and
  // the key for looking up the shown words.
  const std::pair<const char*, engine::Color> words[] = {
      isPlayers ? std::pair{"OUCH", game::Danger} : std::pair{"HIT", game::White},
      {"K.O.", game::Danger},
      {"MISS", game::White}};
  for (size_t i = 0; i < std::size(words); ++i) {
    auto& word = place.Child(words[i].first).Add<engine::WorldText>();
    word.text = texts.Get(words[i].first);
    word.height = 0.38f;
    word.letters = {.color = words[i].second, .outline = 8, .outlineColor = game::Outline};
    // Only the words over rivals move to the Extras layer. The player's keep the layer that a new
    // object has.
    if (!isPlayers) word.object.layer = game::Layer::Extras;
    viewer.pictures[i] = word;
  }
  return viewer;
}

/// Adds texts for testers, above the bike and on the road ahead.
void DrawDebug(SceneObject& bike, bool isPlayers) {
  // Makes a child object for each text, so that each one can be placed on its own.
  const auto write = [&](const char* name, engine::Color color, float height) {
    auto& text = bike.Child(name).Add<engine::WorldText>();
    text.letters = {.color = color, .outline = 8};
    text.height = height;
    return Ref(text);
  };
  auto& debug = bike.Add<DebugToggle>();
  debug.control = bike.Get<CarControl>();
  debug.rule = write("DebugRule", game::Accent, 0.2f);
  debug.speeds = write("DebugSpeeds", game::White, 0.12f);
  debug.wheels = write("DebugWheels", game::White, 0.12f);
  debug.safeRight = write("DebugSafeRight", game::White, 0.5f);
  debug.safeLeft = write("DebugSafeLeft", game::Danger, 0.5f);
  // The editor for sitting points needs a spawner, and only the player's bike gets the editor.
  if (isPlayers) bike.Add<game::SitPointsEditor>().spawner = bike.Get<PersonageOnGameMotoSpawner>();
}

// Adds what only the player's bike needs in a race. Without fights, the sound part keeps its
// default for `fighting`, and no words about hits are made.
void DrawPlayersRace(SceneObject& bike, bool fights) {
  if (fights) {
    auto& together = bike.Add<RideTogether>();
    auto& fighting = bike.Add<PlayerFightingBehaviour>();
    together.player = fighting.player = bike.Get<CarControl>();
    // The animation is searched for in the children too, so the rider must have been drawn before.
    fighting.animation = bike.GetInChildren<FightAnimation>();
    fighting.together = together;
    fighting.impact = bike.Get<ImpactAbsorber>();
    bike.Get<MotoSoundInitor>()->fighting = fighting;
    DrawHits(bike, true);
  }
  bike.Add<RedWallIntensity>();
  bike.Add<game::OncomingMark>();
  bike.Add<engine::AudioListener>();  // players hear the race from where the bike is
  auto& keys = bike.Add<DebugKeys>();
  keys.control = bike.Get<CarControl>();
  keys.death = bike.Get<MotoDeath>();
  keys.odometer = bike.Get<Odometr>();
  // This copies the link from CarControl, so CarControl must already have its body.
  bike.Add<game::SpeedChecker>().body = bike.Get<CarControl>()->body;
}

void DrawName(SceneObject& bike, bool isPlayers) {
  SceneObject& tag = bike.Child("RacerInfo");
  auto& name = tag.Add<engine::WorldText>();
  // With tags switched off, a name that contains something like a tag is shown as it is written.
  name.letters.hasTags = false;
  name.letters.outlineColor = game::Outline;  // dark enough for names in front of the sun
  auto& arrow = tag.Add<engine::WorldText>();
  arrow.sprite = game::Icon::Below;
  arrow.height = 0.4f;
  // The arrow starts invisible. RacerInfoUI receives it as its indicator.
  arrow.opacity = 0;
  auto& info = tag.Add<RacerInfoUI>();
  info.name = name;
  info.upIndicator = arrow;
  // Only the player's own tag gets this link; on a rival's tag it keeps its default.
  if (isPlayers) info.player = bike.Get<CarControl>();
}

// Links the fighting parts of a rival in both directions. RivalBehaviour and RivalSpacing must
// exist, so DrawRivalry calls this at its very end.
void DrawRivalsFight(SceneObject& bike) {
  auto& fighting = bike.Add<RivalFightingBehaviour>();
  auto& target = bike.Add<FightingTarget>();
  fighting.rival = target.control = bike.Get<CarControl>();
  fighting.animation = target.animation = bike.GetInChildren<FightAnimation>();
  fighting.spawner = target.spawner = bike.Get<PersonageOnGameMotoSpawner>();
  target.death = bike.Get<MotoDeath>();
  target.behaviour = bike.Get<RivalBehaviour>();
  // `target.behaviour` must be set before this line, because the assignment goes through it to
  // give the behaviour its link to the fighting part.
  target.fighting = target.behaviour->fighting = fighting;
  target.spacing = fighting.spacing = bike.Get<RivalSpacing>();
  target.hits = DrawHits(bike, false);
}

/// Adds the parts that keep a rival close to the player.
void DrawRivalry(SceneObject& bike, bool fights) {
  const auto control = bike.Get<CarControl>();
  // The mind is shared by the nitro, the riding along, the behaviour and the spacing, so these
  // parts all work from the same state.
  const auto mind = bike.Get<RivalMind>();
  const auto steerTarget = bike.Get<SteerTargetSetter>();
  auto& nitro = bike.Add<EnemyNitroInitor>();
  nitro.nitro = bike.Get<Nitro>();
  nitro.control = control;
  nitro.mind = mind;
  nitro.overtakes = bike.Get<OvertakeRegister>();
  auto& along = bike.Add<RidingAlongPlayer>();
  along.rival = control;
  along.mind = mind;
  along.steerTarget = steerTarget;
  // Riding along and rage both start switched off, so a new rival does neither until something
  // enables them. RivalBehaviour holds links to both.
  along.SetEnabled(false);
  auto& rage = bike.Add<RivalRage>();
  rage.rival = control;
  rage.SetEnabled(false);
  auto& behaviour = bike.Add<RivalBehaviour>();
  behaviour.rival = control;
  behaviour.mind = mind;
  behaviour.death = bike.Get<MotoDeath>();
  behaviour.ridingAlongPlayer = along;
  behaviour.rage = rage;
  bike.Add<RivalSlowDowner>().rival = control;
  auto& spacing = bike.Add<RivalSpacing>();
  spacing.control = control;
  spacing.mind = mind;
  spacing.rage = rage;
  spacing.steerTarget = steerTarget;
  // This link is set late because the spacing needs the rage, and is added after the behaviour.
  behaviour.spacing = spacing;
  auto& picture = bike.Add<RivalInPicture>();
  picture.control = control;
  picture.seat = bike.Get<PersonageOnGameMotoSpawner>()->motoBikerSitPosition;
  if (fights) DrawRivalsFight(bike);
}

/// Adds the part that tells the race what happens to this bike, such as a crash. Call this last,
/// because it listens to other parts.
void DrawReporter(SceneObject& bike) {
  auto& reporter = bike.Add<game::RaceReporter>();
  reporter.death = bike.Get<MotoDeath>();
  reporter.revive = bike.Get<MotoRevive>();
  reporter.nitro = bike.Get<Nitro>();
  reporter.impact = bike.Get<ImpactAbsorber>();
  reporter.overtakes = bike.Get<OvertakeRegister>();
  reporter.jumps = bike.GetInChildren<MotoJumpCollider>();
  // Not all bikes have the parts named here: DrawTricks adds near misses for the player only, and
  // DrawRivalsFight adds the target only for rivals that fight.
  reporter.nearMisses = bike.Get<NearMissRegistrar>();
  reporter.target = bike.Get<FightingTarget>();
}

// Takes the text after the first slash: in "Moto/Cross" the slash is at 4, so the type starts at
// 5. Without a slash, `npos + 1` wraps around to 0 and the whole name is used. Throws ContentError
// for an unknown type.
game::MotoTypeId TypeOf(const std::string& name) {
  const size_t start = name.find('/') + 1;
  if (const auto type = engine::TableOf<game::MotoTypeId>().ValueOf(name.substr(start)))
    return static_cast<game::MotoTypeId>(*type);
  throw engine::ContentError("there is no bike '" + name + "'");
}

}  // namespace

// Finds the model and the family for a type. The model's path comes from the name in the balance
// data, in lower case, but the family comes from the name of the type.
BikeLook LookOf(game::MotoTypeId type, const game::StaticDataService& staticData) {
  // A Dummy stands in for a bike that is still downloading. It looks like the first bike.
  if (type == game::MotoTypeId::Dummy) type = game::MotoTypeId::Cross;
  std::string name = staticData.ForCar(type).MotoName;
  // The parameter is an unsigned char because `std::tolower` has undefined behaviour for negative
  // values, which a plain char can hold.
  std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
  const std::string typeName(engine::NameOf(type));
  // Tuned bikes share the family of their basic bike: "CrossTuning" would become "Cross". Without
  // "Tuning" in the name, `find` returns `npos` and the whole name stays.
  return {"bikes/" + name, typeName.substr(0, typeName.find("Tuning"))};
}

// Makes a new material for each call, so painting one bike does not change another of the same
// type. Returns it so that the caller can paint the model later.
std::shared_ptr<engine::Material> DrawBikeModel(SceneObject& parent, const BikeLook& look) {
  auto material = std::make_shared<engine::Material>();
  material->rim = 1;
  engine::AddModel(parent, look.model,
                   {.material = material,
                    .shade = engine::Shade::Cast,
                    // The bike moves with the camera, so high speed must not blur it.
                    .isSharp = true});
  return material;
}

// Builds the whole bike. The riding parts come first because nearly all later functions look them
// up, then the model and the rider, which the crash parts need. A bare bike gets no name, rivalry
// or reporter, but can still crash and return.
void DrawBike(SceneObject& bike, BikeRole role) {
  const auto& staticData = bike.world.Services()->Get<game::StaticDataService>();
  const BikeLook look = LookOf(TypeOf(bike.name), staticData);
  const bool isPlayers = role == BikeRole::Player;
  DrawRidingParts(bike, role);
  if (isPlayers) DrawNitroStarter(bike);
  SceneObject& model = DrawVisibleBike(bike, look);
  DrawRiderRig(bike, model, look.family, isPlayers);
  DrawCrash(bike, role);
  DrawReturn(bike, role);
  DrawHealth(bike);
  DrawJumps(bike);
  const auto overtake = DrawOvertaking(bike);
  if (isPlayers) {
    DrawTricks(bike, overtake);
    DrawCollector(bike);
  }
  // The effects share the material of the visible bike, so DrawVisibleBike must have run.
  DrawBikeEffects(bike, {EngineOf(look.family), bike.Get<MotoPainter>()->material});
  // Nobody presses a button for rivals and bare bikes, so they get a part that revives them by
  // itself.
  if (!isPlayers) {
    auto& revive = bike.Add<OpponentAutoRevive>();
    revive.launcher = bike.Get<PersonageRegDollLauncher>();
    revive.revive = bike.Get<MotoRevive>();
    revive.health = bike.Get<Health>();
  }
  if (role != BikeRole::Bare) DrawName(bike, isPlayers);
  // The setting is read while the bike is built. A later change affects only bikes that are built
  // afterwards.
  const bool fights = staticData.Balance().Gameplay.Fighting.IsEnabled;
  if (isPlayers) DrawPlayersRace(bike, fights);
  if (role == BikeRole::Rival) DrawRivalry(bike, fights);
  if (bike.world.Services()->Get<game::GameService>().IsDebug) DrawDebug(bike, isPlayers);
  if (role != BikeRole::Bare) DrawReporter(bike);
}

// Registers three addresses for each type: the plain one for the player, and one with a prefix
// each for rivals and bare bikes. The functions do not capture the type, because DrawBike reads it
// from the object's name.
void AddBikes(engine::ContentCatalogue& catalogue) {
  for (const auto& [type, name] : engine::TableOf<game::MotoTypeId>().Entries()) {
    const std::string address = AddressStart + std::string(name);
    catalogue.Add(address, [](SceneObject& bike) { DrawBike(bike, BikeRole::Player); });
    catalogue.Add(game::BikeFactory::RivalPrefix + address,
                  [](SceneObject& bike) { DrawBike(bike, BikeRole::Rival); });
    catalogue.Add(game::BikeFactory::BarePrefix + address,
                  [](SceneObject& bike) { DrawBike(bike, BikeRole::Bare); });
  }
}

}  // namespace templates
