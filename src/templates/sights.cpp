// Builds decorations that move when the player comes near, such as a leaping whale. Levels use them
// like any other model, for example "Decor/leaping_whale".
#include "templates/install.h"

#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/content/content_catalogue.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/particle_system.h"
#include "road/decor_chance.h"
#include "road/layers.h"
#include "road/on_trigger_animation.h"
#include "templates/finish.h"
#include "templates/road_things.h"

namespace templates {

using engine::AudioSource;
using engine::Color;
using engine::Ease;
using engine::ParticleLook;
using engine::ParticleSystem;
using engine::SceneObject;
using engine::Vector3;

namespace {

/// Returns an animation that starts when the player comes closer than `distance` metres.
engine::Clip& WhenNear(SceneObject& object, float distance) {
  auto& motion = object.Add<engine::Animator>();
  auto& sight = object.Add<game::OnTriggerAnimation>();
  sight.distanceToActivate = distance;
  sight.animation = motion;
  return motion.State("Triggered");
}

// --- whale

ParticleLook Splash() {
  ParticleLook look;
  look.rate = 0;
  look.burst = 420;
  look.duration = 0.1f;
  look.life = {1, 2.8f};
  look.speed = {8, 34};
  look.spread = 32;
  look.radius = 4;
  look.size = {0.4f, 1.1f};
  look.color = Color::Hex(0xFFD9B4);
  look.colorOverLife = engine::Gradient{{}, {{0, 0.9f}, {0.6f, 0.7f}, {1, 0}}};
  look.gravity = 1;
  look.stretch = 0.03f;
  return look;
}

/// Adds a whale that leaps out of the water. It starts so early that it lands before the player has
/// passed.
void DrawWhale(SceneObject& object) {
  constexpr float Size = 2.7f, StartDepth = -17, LeapHeight = 37, LeapLength = 38;
  constexpr float LeapTime = 3.6f;    // s
  constexpr float EmergeTime = 0.3f;  // time of the splash when the whale comes out, s
  constexpr float DiveTime = 2.4f;    // time of the splash when the whale dives in, s
  constexpr float NoseDistance = 9;   // from the whale's middle to its nose, m
  const engine::Curve flight({{0, 0, 4, 4}, {0.5f, 1, 0, 0}, {1, 0, -4, -4}});

  SceneObject& way = object.Child("Way");
  SceneObject& leap = way.Child("Leap");
  leap.transform.SetLocalPosition({0, StartDepth, 0});
  SceneObject& whale = PutRoadModel(leap, "whale");
  whale.transform.SetLocalScale(engine::One * Size);
  whale.transform.SetLocalEuler({-58, 0, 0});
  const auto splash = [&](float z) -> ParticleSystem& {
    SceneObject& place = object.Child("Splash");
    place.transform.SetLocalPosition({0, 0.2f, z});
    place.transform.SetLocalEuler({-90, 0, 0});
    auto& water = place.Add<ParticleSystem>();
    water.look = Splash();
    return water;
  };
  WhenNear(object, 465)
      .To(way, {.position = {0, 0, LeapLength}}, LeapTime, Ease::Linear)
      .To(leap, {.position = {0, LeapHeight, 0}}, LeapTime, Ease(flight))
      .To(whale, {.turn = {116, 0, 35}}, LeapTime, Ease::Linear)
      .At(EmergeTime)
      .Call(splash(LeapLength * EmergeTime / LeapTime), &ParticleSystem::Play, true)
      .At(DiveTime)
      .Call(splash(LeapLength * DiveTime / LeapTime + NoseDistance), &ParticleSystem::Play, true);
}

// --- in the air

/// Adds a balloon in one of three colours. Each flies at another height and speed.
void DrawBalloon(SceneObject& object) {
  constexpr const char* Colors[] = {"balloon_red", "balloon_blue", "balloon_gold"};
  SceneObject& balloon = PutRoadModel(object, Colors[game::decor_chance::Range(0, 3)]);
  const float high = game::decor_chance::Range(26.f, 44.f),
              aside = game::decor_chance::Range(-9.f, 9.f);
  WhenNear(object, game::decor_chance::Range(380.f, 620.f))
      .To(balloon, {.position = {aside, high, 14}}, 13, Ease::InOut);
}

/// Adds an airship over the road, with its name toward the player. It flies ahead and to the side,
/// and is gone before the speedometer would cover it.
void DrawAirship(SceneObject& object) {
  constexpr float Size = 1.8f;        // factor of the model's size
  constexpr float Height = 62;        // height of the airship at the start, m
  constexpr float StartX = -44;       // x of the airship at the start, m
  constexpr float FlightAside = 264;  // how far the airship flies to the right, m
  constexpr float FlightAhead = 420;  // how far the airship flies along the road, m
  SceneObject& ship = PutRoadModel(object, "airship", {StartX, Height, 0});
  ship.transform.SetLocalScale(engine::One * Size);
  WhenNear(object, 620).To(ship, {.position = {FlightAside, -4, FlightAhead}}, 12, Ease::Linear);
}

/// Adds fireworks over the water. Each rocket starts farther along the road, so that they all stay
/// ahead of the player.
void DrawFireworks(SceneObject& object) {
  constexpr float Size = 3.2f;            // rockets are this many times as large and fast as usual
  constexpr float RocketInterval = 0.5f;  // s
  // Each rocket starts this much farther ahead than the last one, m.
  constexpr float StepToNext = 42;
  constexpr int Count = 20;
  const Color colors[] = {Color::Hex(0xFFB04A), Color::Hex(0xFF4F7B), Color::Hex(0x7FE3FF),
                          Color::Hex(0xC8FF3D), Color::Hex(0xB98CFF)};
  constexpr const char* Salvos[] = {"sounds/Salvo1.ogg", "sounds/Salvo2.ogg", "sounds/Salvo3.ogg"};
  auto& show = WhenNear(object, 420);
  for (int i = 0; i < Count; ++i) {
    const auto about = [](float most) { return game::decor_chance::Range(-most, most); };
    SceneObject& place = object.Child("Rocket");
    place.layer = game::Layer::Extras;  // in a crash, the sparks would cross the rider
    place.transform.SetLocalPosition(
        {about(32), 68 + about(16), StepToNext * static_cast<float>(i) + about(30)});
    auto& rocket = place.Add<ParticleSystem>();
    rocket.look = Rocket(colors[i % std::size(colors)]);
    for (engine::Span* span : {&rocket.look.speed, &rocket.look.size}) {
      span->from *= Size;
      span->to *= Size;
    }
    auto& salvo = place.Add<AudioSource>();
    salvo.clip = Salvos[i % std::size(Salvos)];
    salvo.reach = 90;
    show.At(RocketInterval * static_cast<float>(i) + about(0.2f) + 0.2f)
        .Call(rocket, &ParticleSystem::Play, true)
        .Call(salvo, static_cast<void (AudioSource::*)(float)>(&AudioSource::Play), 0.f);
  }
}

// --- in the sea

/// Builds the two beams of a lighthouse, which sweep over the road. They are bright at the lamp,
/// and fade out with the distance and to their edges. They point down a little, so that players see
/// them come.
std::shared_ptr<engine::Mesh> BuildBeams() {
  // Between these distances from the lamp, the beam gets gradually darker, m.
  constexpr float Steps[] = {2, 40, 100, 190};
  constexpr float Brightness = 0.55f;      // brightness of a beam at the lamp
  constexpr float HalfWidthAtLamp = 0.7f;  // half the width of a beam at the lamp, m
  // With each metre from the lamp, a beam reaches this much farther to each side, m.
  constexpr float WideningPerMetre = 0.055f;
  // With each metre from the lamp, a beam is this much lower, m.
  constexpr float SinkingPerMetre = 0.12f;
  engine::MeshBuilder beam;
  beam.surface = engine::Surface::Glowing;
  const auto at = [&](float way, float aside, float above, float side) {
    const float half = HalfWidthAtLamp + WideningPerMetre * way;
    return Vector3{aside * half, above * half - SinkingPerMetre * way, side * way};
  };
  for (const float side : {1.f, -1.f})
    for (size_t i = 0; i + 1 < std::size(Steps); ++i) {
      const auto light = [&](float way) {
        const float left = 1 - way / Steps[std::size(Steps) - 1];
        const float bright = Brightness * left * left;
        return engine::Color{bright, 0.84f * bright, 0.56f * bright, 1};
      };
      constexpr engine::Color Dark{0, 0, 0, 1};
      const float from = Steps[i], to = Steps[i + 1];
      for (const Vector3 edge :
           {Vector3{1, 0, 0}, -Vector3{1, 0, 0}, Vector3{0, 1, 0}, -Vector3{0, 1, 0}}) {
        const Vector3 a = at(from, 0, 0, side), b = at(to, 0, 0, side);
        const Vector3 c = at(to, edge.x, edge.y, side), d = at(from, edge.x, edge.y, side);
        beam.Quad({a, b, c, d}, {light(from), light(to), Dark, Dark});
        beam.Quad({d, c, b, a}, {Dark, Dark, light(to), light(from)});
      }
    }
  return beam.Build();
}

void DrawLighthouse(SceneObject& object) {
  constexpr Vector3 Lamp{0, 34.8f, 0};
  constexpr float TurnTime = 7;  // seconds in which the lamp turns once
  PutRoadModel(object, "lighthouse");
  SceneObject& beams = object.Child("Beams");
  beams.transform.SetLocalPosition(Lamp);
  auto& light = beams.Add<engine::MeshRenderer>();
  light.mesh = BuildBeams();
  light.OwnMaterial().kind = engine::Material::Kind::Light;
  auto& motion = object.Add<engine::Animator>();
  motion.State("Turns").To(beams, {.turn = {0, 360, 0}}, TurnTime, Ease::Linear).Loop();
}

// --- on the ground

/// Adds a building site. Its lift goes up when the player comes near.
void DrawBuildingSite(SceneObject& object) {
  constexpr Vector3 Shaft{0, 0.2f, -1.9f};
  PutRoadModel(object, "building_site");
  SceneObject& lift = PutRoadModel(object, "site_lift", Shaft);
  WhenNear(object, 330).To(lift, {.position = {0, 25, 0}}, 6, Ease::InOut);
}

/// Adds a fire station. Its door opens when the player comes near, and there is a fire engine
/// inside.
void DrawFireStation(SceneObject& object) {
  PutRoadModel(object, "fire_station");
  SceneObject& door = PutRoadModel(object, "fire_station_door", {0, 0, 0.5f});
  WhenNear(object, 260).To(door, {.position = {0, 6.3f, 0}, .turn = {90, 0, 0}}, 1.4f, Ease::InOut);
}

}  // namespace

void AddSights(engine::ContentCatalogue& catalogue) {
  catalogue.Add("Decor/leaping_whale", DrawWhale);
  catalogue.Add("Decor/rising_balloon", DrawBalloon);
  catalogue.Add("Decor/drifting_airship", DrawAirship);
  catalogue.Add("Decor/fireworks", DrawFireworks);
  catalogue.Add("Decor/sweeping_lighthouse", DrawLighthouse);
  catalogue.Add("Decor/site_with_lift", DrawBuildingSite);
  catalogue.Add("Decor/opening_fire_station", DrawFireStation);
}

}  // namespace templates
