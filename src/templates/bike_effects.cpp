#include "templates/bike_effects.h"

#include "bike/car_steer.h"
#include "bike/health.h"
#include "bike/moto_death.h"
#include "bike/moto_wheelie.h"
#include "bike/nitro.h"
#include "bike/nitro_initor.h"
#include "bike/overtake_register.h"
#include "bike/rival_colors.h"
#include "effects/bike_impacts.h"
#include "effects/bike_lights.h"
#include "effects/bike_sound.h"
#include "effects/car.h"
#include "effects/car_sound.h"
#include "effects/enemy_danger_effect.h"
#include "effects/exhaust_effect.h"
#include "effects/fall_sparks.h"
#include "effects/moto_sound_initor.h"
#include "effects/nitro_visuals.h"
#include "effects/ride_sounds.h"
#include "effects/slow_motion.h"
#include "effects/wheel_visual.h"
#include "engine/physics/physics.h"
#include "engine/render/ground_glow.h"
#include "engine/render/mesh_renderer.h"

namespace templates {

using namespace game;
using engine::AudioSource;
using engine::Color;
using engine::Curve;
using engine::ParticleLook;
using engine::ParticleSystem;
using engine::Ref;
using engine::SceneObject;
using engine::Vector3;

namespace {

/// Finds a part of the model by its name, however deep it is.
SceneObject* FindPart(SceneObject& object, std::string_view name) {
  for (SceneObject* child : object.Children()) {
    if (child->name == name) return child;
    if (SceneObject* found = FindPart(*child, name)) return found;
  }
  return nullptr;
}

Ref<SceneObject> Part(SceneObject& object, std::string_view name) {
  SceneObject* part = FindPart(object, name);
  return part ? Ref<SceneObject>(*part) : nullptr;
}

/// Returns the colour of the bike's parts with this paint. Without such parts, returns the player's
/// colour, which all other painted parts have.
Color ColorOf(SceneObject& bike, engine::PaintSlot slot) {
  for (const auto& part : bike.GetAllInChildren<engine::MeshRenderer>())
    for (const engine::Vertex& vertex : part->mesh->vertices)
      if (vertex.paint == static_cast<uint8_t>(slot))
        return {vertex.color[0] / 255.f, vertex.color[1] / 255.f, vertex.color[2] / 255.f};
  return PlayerColor;
}

// --- particles

ParticleSystem& DrawParticles(SceneObject& parent, const char* name, Vector3 place, Vector3 facing,
                              ParticleLook look) {
  SceneObject& object = parent.Child(name);
  object.transform.SetLocalPose({place, engine::LookRotation(facing)});
  auto& particles = object.Add<ParticleSystem>();
  particles.look = std::move(look);
  return particles;
}

/// Spray of a wheel on a wet road. It moves along with the bike, so that players see it longer.
ParticleLook Spray() {
  ParticleLook look;
  look.loops = true;
  look.most = 40;
  look.life = {0.15f, 0.4f};
  look.speed = {1.5f, 4};
  look.spread = 20;
  look.radius = 0.06f;
  look.inherited = 0.93f;
  // Large faint drops merge into mist. Small ones would look like scratches on the road.
  look.size = {0.07f, 0.13f};
  look.sizeOverLife = Curve::Straight({{0, 0.6f}, {1, 2.6f}});
  look.color = Color::Hex(0xE8DCD0, 0.1f);
  look.colorOverLife = engine::Gradient{{}, {{0, 0}, {0.2f, 1}, {1, 0}}};
  look.gravity = 0.3f;
  look.stretch = 0.006f;
  return look;
}

ParticleLook Smoke(Color color) {
  ParticleLook look;
  look.rate = 90;
  look.loops = true;
  look.most = 120;
  look.life = {0.5f, 1.1f};
  look.speed = {0.8f, 2.4f};
  look.spread = 35;
  look.radius = 0.1f;
  look.inherited = 0.85f;  // moves along with the bike, so that the camera behind the bike sees it
  look.size = {0.12f, 0.22f};
  look.sizeOverLife = Curve::Straight({{0, 0.6f}, {1, 4}});
  look.color = color;
  look.colorOverLife = engine::Gradient{{}, {{0, 0}, {0.1f, 1}, {1, 0}}};
  look.gravity = -0.05f;
  look.drag = 1.5f;
  return look;
}

/// Thick smoke of the rear tyre, which spins during the duel at the start.
ParticleLook BurnoutSmoke() {
  ParticleLook look = Smoke(Color::Hex(0xFFA878, 0.3f));
  look.rate = 130;
  look.most = 200;
  look.life = {0.7f, 1.5f};
  look.speed = {1.5f, 4};
  look.spread = 45;
  look.inherited = 0.55f;
  look.size = {0.16f, 0.3f};
  look.sizeOverLife = Curve::Straight({{0, 0.6f}, {1, 5}});
  look.stretch = 0.03f;  // longer at high speed, because round puffs look like bubbles
  return look;
}

ParticleLook Sparks() {
  ParticleLook look;
  look.duration = 0.3f;
  look.most = 480;
  look.life = {0.15f, 0.6f};
  look.size = {0.003f, 0.006f};
  look.color = Color::Hex(0xFFC070);
  look.colorOverLife = engine::Gradient{
      {{0, Color{}}, {0.3f, Color::Hex(0xFFE0A0)}, {1, Color::Hex(0xFF7A30)}}, {{0, 1}, {1, 0}}};
  look.gravity = 1;
  look.drag = 0.3f;
  look.softness = 0.95f;  // with sharp ends, sparks near the camera look like sticks
  look.glow = 7;
  return look;
}

/// Lights up the road below a hard hit for a moment.
ParticleLook Flash() {
  ParticleLook look;
  look.rate = 0;
  look.burst = 1;
  look.duration = 0.1f;
  look.life = 0.04f;  // short, because in slow motion a longer flash would hide the tyre
  look.speed = 0;
  look.size = 1.3f;
  look.color = Color::Hex(0xFF9A40);
  look.colorOverLife = engine::Gradient{{}, {{0, 1}, {1, 0}}};
  look.glow = 0.7f;
  look.staysOnObject = true;
  look.isOnRoad = true;  // a glow in the air would end in a line where it meets the road
  return look;
}

/// Sparks of a bike that slides along without its rider: many fine lines in a wide fan. Some fly
/// toward the camera.
ParticleLook FallingSparks() {
  ParticleLook look = Sparks();
  look.rate = 2600;
  look.loops = true;
  look.most = 800;
  look.life = {0.06f, 0.42f};
  look.speed = {1, 11};
  look.spread = 58;
  look.radius = 0.05f;
  look.size = {0.0025f, 0.006f};
  look.color = Color::Hex(0xFFA85C);
  look.colorOverLife = engine::Gradient{
      {{0.15f, Color{}}, {0.45f, Color::Hex(0xFFC878)}, {0.9f, Color::Hex(0xFF5A28)}},
      {{0.6f, 1}, {1, 0.4f}}};
  look.drag = 0;
  look.stretch = 0.024f;
  look.softness = 0.78f;
  look.glow = 14;
  look.bounces = true;
  look.isCarried = true;
  return look;
}

/// A few larger sparks among them, which leave longer streaks.
ParticleLook LongSparks() {
  ParticleLook look = FallingSparks();
  look.rate = 120;
  look.most = 40;
  look.life = {0.12f, 0.42f};
  look.speed = {3, 11};
  look.spread = 75;
  look.size = {0.012f, 0.02f};
  look.stretch = 0.04f;
  return look;
}

/// Splinters of the fairing.
ParticleLook Splinters(Color color) {
  ParticleLook look;
  look.rate = 16;
  look.duration = 0.28f;
  look.life = {0.5f, 1.2f};
  look.speed = {1, 5};
  look.spread = 80;
  look.radius = 0.4f;
  look.size = {0.02f, 0.05f};
  look.color = color;
  look.gravity = 0.7f;
  look.tumbles = 500;
  look.softness = 0.2f;
  look.bounces = true;
  look.isCarried = true;
  return look;
}

/// Small flames below a bike that slides along without its rider.
ParticleLook FallingFire() {
  ParticleLook look;
  look.rate = 25;
  look.loops = true;
  look.most = 4;
  look.life = {0.1f, 0.22f};
  look.speed = 0;
  look.radius = 0.15f;
  look.size = {0.2f, 0.45f};
  look.color = Color::Hex(0xFF9A40);
  look.colorOverLife = engine::Gradient{{}, {{0, 1}, {1, 0}}};
  look.glow = 1;
  look.staysOnObject = true;
  return look;
}

/// Light of the sparks on the road.
ParticleLook SparkLight() {
  ParticleLook look = FallingFire();
  look.most = 2;
  look.size = {1.3f, 1.6f};
  look.color = Color::Hex(0xFFA050);
  look.glow = 1.8f;
  look.isOnRoad = true;
  return look;
}

/// Thin smoke from the exhaust of a running engine.
ParticleLook ExhaustSmoke() {
  ParticleLook look = Smoke(Color::Hex(0xC8C4D4, 0.16f));
  look.rate = 26;
  look.most = 16;
  look.life = {0.15f, 0.35f};
  look.speed = {3, 5};
  look.spread = 8;
  look.radius = 0.02f;
  look.size = {0.03f, 0.05f};
  return look;
}

/// Adds what the spinning rear tyre throws up in a wheelie: drops and dirt, close to the ground.
void DrawWheelieEffect(SceneObject& object) {
  object.transform.SetLocalRotation(engine::LookRotation({0, 0.7f, -1}));
  auto& spray = object.Add<ParticleSystem>();
  spray.look = Smoke(Color::Hex(0xE0D8E4, 0.5f));
  spray.look.rate = 150;
  spray.look.life = {0.25f, 0.6f};
  spray.look.speed = {3, 8};
  spray.look.spread = 32;
  spray.look.size = {0.03f, 0.09f};
  spray.look.gravity = 0.6f;
  spray.look.stretch = 0.012f;
}

ParticleLook PopFlame() {
  ParticleLook look;
  look.rate = 0;
  look.burst = 7;
  look.duration = 0.05f;
  look.life = {0.04f, 0.11f};
  look.speed = {1.5f, 5};
  look.spread = 16;
  look.size = {0.03f, 0.07f};
  look.color = Color::Hex(0xFF9A40);
  look.glow = 4;
  look.staysOnObject = true;
  return look;
}

// --- parts of the bike

AudioSource& DrawSource(SceneObject& object, const char* clip, float volume, bool loops = false) {
  auto& source = object.Add<AudioSource>();
  if (clip) source.clip = clip;
  source.volume = volume;
  source.loop = loops;
  return source;
}

/// Adds the audio source for cars that pass on one side of the rider. It does not move with the
/// cars, because the sounds themselves get louder and quieter.
AudioSource& DrawPassing(SceneObject& sounds, const char* name, float side) {
  // The sound comes from this far ahead of the rider, m. Right beside the rider, it would reach
  // only one ear in headphones.
  constexpr float Ahead = 1.5f;
  SceneObject& object = sounds.Child(name);
  object.transform.SetLocalPosition({side, 0, Ahead});
  auto& source = DrawSource(object, nullptr, 1);
  source.reach = 6;
  return source;
}

CarSound& DrawSounds(SceneObject& bike, const BikeEffects& effects) {
  SceneObject& object = bike.Child("Sounds");
  auto& sound = object.Add<CarSound>();
  sound.carControl = bike.Get<game::CarControl>();
  sound.other = DrawSource(object, nullptr, 1);
  sound.gains = DrawSource(object, nullptr, 1);
  sound.tyres = DrawSource(object, nullptr, 1);
  sound.gravel = DrawSource(object, "sounds/Gravel.ogg", 0, true);
  sound.exterior = DrawSource(object, "sounds/Exterior.ogg", 1, true);
  sound.explosion = DrawSource(object, "sounds/Explosion.ogg", 1);
  sound.creakBrake = DrawSource(object, "sounds/BrakeCreak.ogg", 0.6f);
  for (auto& source : sound.collisions) source = DrawSource(object, nullptr, 1);

  SceneObject& engineObject = bike.Child("Engine");
  auto& engine = engineObject.Add<engine::EngineSound>();
  engine.family = effects.engine;
  auto& driver = engineObject.Add<BikeSound>();
  driver.carControl = sound.carControl;
  driver.nitro = bike.Get<game::Nitro>();
  driver.realisticEngine = engine;
  driver.nitroSource = DrawSource(engineObject, nullptr, 0);
  driver.nitroPuffs = DrawSource(engineObject, nullptr, 1);
  return sound;
}

ParticleLook WheelDust() {
  ParticleLook dust = RoadDust();
  dust.rate = 170;
  dust.color.a = 0.85f;
  dust.life = {0.2f, 0.5f};
  dust.speed = {2, 6};
  dust.inherited = 0.96f;
  // Without drag, dust moves along with the bike, and players see it even at full speed.
  dust.drag = 0;
  dust.size = {0.1f, 0.2f};
  dust.colorOverLife = engine::Gradient{{}, {{0, 0.8f}, {1, 0}}};
  return dust;
}

WheelVisual& DrawWheel(SceneObject& bike, CarSound& sound, const char* name, bool isRear) {
  const auto object = Part(bike, name);
  auto& visual = object->Add<WheelVisual>();
  visual.isRear = isRear;
  visual.wheel = object->Get<engine::WheelCollider>();
  visual.control = bike.Get<game::CarControl>();
  visual.sound = sound;
  // Distance from the tyre to the spray, m. Closer spray would make the tyre look like glass.
  constexpr float SprayDistance = 0.55f;
  // Where dust and smoke rise: on the road, just behind the rear tyre.
  const Vector3 ground{0, 0.06f, object->transform.LocalPosition().z - 0.12f};
  const auto add = [&](const char* kind, Vector3 facing, ParticleLook look) -> ParticleSystem& {
    auto& particles = DrawParticles(bike, kind, ground, facing, std::move(look));
    particles.emits = false;
    return particles;
  };
  if (!isRear) return visual;
  visual.spray = add("pfx_Spray", {0, 0.55f, -1}, Spray());
  visual.spray->transform.SetLocalPosition(ground - engine::Forward * SprayDistance);
  // Rivals can be shown aside of their real place, so the spray belongs to the visible bike.
  visual.spray->object.SetParent(Part(bike, "Model").Get());
  visual.smoke = add("pfx_Brake_Smoke", {0, 0.4f, -1}, BurnoutSmoke());
  visual.mark = bike.Child("pfx_Skid").Add<SkidMark>();
  visual.dust = add("pfx_Dust", {0, 0.6f, -1}, WheelDust());
  ParticleLook puff = TyreSmoke();
  puff.rate = 0;
  puff.burst = 18;
  puff.loops = false;
  visual.landing = DrawParticles(bike, "pfx_Landing", ground, {0, 0.4f, -1}, std::move(puff));
  visual.wheelie = bike.Get<game::MotoWheelie>();
  visual.skid = DrawSource(*object, "sounds/Skid.ogg", 0.5f, true);
  return visual;
}

/// Adds a light trail beside the rear wheel, so low that it passes below the camera.
engine::TrailRenderer& DrawNitroTrail(SceneObject& bike, float side) {
  SceneObject& object = Part(bike, "Model")->Child("NitroTrail");
  object.transform.SetLocalPosition({side, 0.12f, -0.8f});
  auto& trail = object.Add<engine::TrailRenderer>();
  trail.time = 0.1f;
  trail.width = 0.035f;
  trail.glow = 3;
  return trail;
}

void DrawExhaust(SceneObject& bike, const BikeEffects& effects, CarSound& sound) {
  auto& nitro = bike.Add<VisualNitroController>();
  nitro.nitro = bike.Get<game::Nitro>();
  nitro.carControl = bike.Get<game::CarControl>();
  bike.Get<MotoWheelie>()->wheelieEffect = DrawWheelieEffect;
  auto& exhaust = bike.Add<ExhaustEffect>();
  exhaust.control = nitro.carControl;
  exhaust.sound = sound;
  for (const char* name : {"Exhaust", "Exhaust2"}) {
    const auto place = Part(bike, name);
    if (!place) continue;
    auto& flame = place->Child("Flame").Add<ExhaustFlame>();
    flame.aside = bike.transform.PointToLocal(place->transform.Position()).x;
    nitro.flames.push_back(flame);
    if (effects.engine == engine::EngineFamily::Electric) continue;
    exhaust.popping.push_back(
        DrawParticles(*place, "popping", engine::Zero, {0, -0.1f, -1}, PopFlame()));
    exhaust.smoke.push_back(
        DrawParticles(*place, "Smoke", engine::Zero, {0, 0.1f, -1}, ExhaustSmoke()));
  }
  if (const auto tail = Part(bike, "TailLamp")) {
    for (const float side : {-0.07f, 0.07f}) {
      SceneObject& object = tail->Child("Trail");
      object.transform.SetLocalPosition({side, 0, 0});
      auto& trail = object.Add<engine::TrailRenderer>();
      trail.width = 0.07f;
      trail.glow = 2;
      nitro.defaultTrails.push_back(trail);
    }
  }
  for (const float side : {-0.24f, 0.24f}) nitro.nitroTrails.push_back(DrawNitroTrail(bike, side));
  auto& lines = bike.Child("SpeedLines").Add<NitroWorldSpeedEffect>();
  lines.nitro = nitro.nitro;
  lines.carControl = nitro.carControl;
}

void DrawLights(SceneObject& bike, const BikeEffects& effects) {
  auto& brakes = bike.Add<MotoTailLights>();
  brakes.carControl = bike.Get<game::CarControl>();
  brakes.material = effects.material;
  auto& lights = bike.Add<MotoLight>();
  lights.material = effects.material;
  if (const auto place = Part(bike, "HeadLamp")) {
    SceneObject& object = place->Child("Headlight");
    auto& glow = object.Add<engine::GroundGlow>();
    // Hides the glow and shows only its reflection on the road. From behind, the glow would
    // surround the rider's helmet.
    glow.size = 0;
    glow.strength = 0.9f;
    lights.headlight = glow;
  }
  if (const auto place = Part(bike, "TailLamp")) {
    SceneObject& object = place->Child("TailGlow");
    auto& glow = object.Add<engine::GroundGlow>();
    glow.color = Color::Hex(0xFF1C14);
    glow.size = 0.2f;
    glow.strength = 0.1f;
    lights.tailGlow = glow;
  }
}

void DrawHeadPosition(SceneObject& bike) {
  // Where the rider's eyes are, above the handlebars. This point leans and rises with the visible
  // bike.
  bike.Find("RotationPoint/Model")
      ->Child("HeadPosition")
      .transform.SetLocalPosition({0, 1.47f, 0.22f});
}

FallSparks& DrawFallSparks(SceneObject& bike, const WheelVisual& rear) {
  auto& fall = bike.Add<FallSparks>();
  fall.control = bike.Get<game::CarControl>();
  fall.death = bike.Get<game::MotoDeath>();
  fall.mark = rear.mark;
  fall.sparks = DrawParticles(bike, "FallSparks", engine::Zero, engine::Up, FallingSparks());
  DrawParticles(fall.sparks->object, "LongSparks", engine::Zero, engine::Forward, LongSparks());
  for (const engine::PaintSlot slot : {engine::PaintSlot::Body, engine::PaintSlot::Second})
    DrawParticles(fall.sparks->object, "Splinters", engine::Zero, engine::Up,
                  Splinters(ColorOf(bike, slot)));
  DrawParticles(fall.sparks->object, "Fire", engine::Zero, engine::Up, FallingFire());
  DrawParticles(fall.sparks->object, "Light", engine::Zero, engine::Up, SparkLight());
  return fall;
}

/// Adds what players see and hear when the bike hits something.
void DrawImpacts(SceneObject& bike, CarSound& sound, const WheelVisual& rear) {
  auto& impacts = bike.Add<BikeImpacts>();
  impacts.control = bike.Get<game::CarControl>();
  impacts.death = bike.Get<game::MotoDeath>();
  impacts.sound = sound;
  impacts.slowMotion = bike.Add<SlowMotion>();
  ParticleLook burst = Sparks();
  burst.rate = 0;
  impacts.burst = DrawParticles(bike, "Sparks", engine::Zero, engine::Up, std::move(burst));
  DrawParticles(impacts.burst->object, "Flash", engine::Zero, engine::Up, Flash());
  impacts.scraping =
      DrawParticles(bike, "ScrapingSparks", engine::Zero, engine::Up, ScrapingSparks());
  impacts.scraping->emits = false;
  impacts.fall = DrawFallSparks(bike, rear);
}

}  // namespace

ParticleSystem& DrawHitFlash(SceneObject& model, Vector3 place) {
  ParticleLook flash = Flash();
  flash.isOnRoad = false;
  flash.life = 0.2f;
  flash.size = 0.32f;
  flash.sizeOverLife = Curve::Straight({{0, 0.6f}, {0.2f, 1}, {1, 0.7f}});
  flash.color = Color::Hex(0xFFE0A0);
  flash.colorOverLife = engine::Gradient{{}, {{0, 1}, {0.6f, 1}, {1, 0}}};
  flash.glow = 3;
  ParticleLook sparks = flash;
  sparks.burst = 16;
  sparks.life = {0.15f, 0.3f};
  sparks.speed = {1, 3};
  sparks.spread = 180;
  sparks.size = {0.01f, 0.018f};
  sparks.stretch = 0.04f;
  sparks.glow = 8;
  auto& particles = DrawParticles(model, "HitFlash", place, engine::Forward, std::move(flash));
  DrawParticles(particles.object, "Sparks", engine::Zero, engine::Forward, std::move(sparks));
  return particles;
}

ParticleLook ScrapingSparks() {
  ParticleLook look = Sparks();
  look.rate = 260;
  look.loops = true;
  return look;
}

ParticleLook TyreSmoke() {
  return Smoke(Color::Hex(0xB8B0C4, 0.42f));
}

ParticleLook RoadDust() {
  return Smoke(Color::Hex(0xDDAA7C, 0.6f));
}

void DrawBikeEffects(SceneObject& bike, const BikeEffects& effects) {
  CarSound& sound = DrawSounds(bike, effects);
  WheelVisual& front = DrawWheel(bike, sound, "PH_Wheel_FL", false);
  WheelVisual& rear = DrawWheel(bike, sound, "PH_Wheel_RL", true);
  DrawExhaust(bike, effects, sound);
  DrawLights(bike, effects);

  auto& road = bike.Add<RideSounds>();
  road.control = bike.Get<game::CarControl>();
  road.steer = bike.Get<game::CarSteer>();
  road.death = bike.Get<game::MotoDeath>();
  road.overtakes = bike.Get<game::OvertakeRegister>();
  road.sound = sound;
  road.wheels = {front, rear};
  road.passingLeft = DrawPassing(sound.object, "Left", -1);
  road.passingRight = DrawPassing(sound.object, "Right", 1);

  auto& told = bike.Add<MotoSoundInitor>();
  told.sound = sound;
  told.control = road.control;
  told.nearMisses = bike.Get<game::NearMissRegistrar>();
  told.nitroInitor = bike.Get<game::PlayerNitroInitor>();
  auto& wreck = bike.Add<game::Car>();
  wreck.health = bike.Get<game::Health>();
  wreck.death = road.death;
  wreck.sound = sound;
  wreck.material = effects.material;
  bike.Child("Danger").Add<EnemyDangerEffect>().nearMissRegistrar = told.nearMisses;
  DrawImpacts(bike, sound, rear);
  DrawHeadPosition(bike);
}

}  // namespace templates
