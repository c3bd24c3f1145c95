// Draws everything along the endless road: gates, boosters, and the bikes of other riders.
#include "classic/endless/booster_bonus.h"
#include "classic/endless/endless_gate.h"
#include "classic/endless/endless_objects.h"
#include "classic/endless/opponent_visualizer.h"
#include "classic/police/police_waves.h"
#include "classic/scenes/night.h"
#include "classic/scenes/scenes.h"
#include "data/static_data_service.h"
#include "engine/physics/physics.h"
#include "engine/render/ground_glow.h"
#include "engine/render/model.h"
#include "road/layers.h"
#include "templates/bike.h"
#include "templates/finish.h"
#include "templates/pickables.h"

namespace classic {

namespace {

// Hangs the text on a new child, so that one object can carry several texts, each in its own
// place. Callers may adjust the returned text further, as the ghost does with its tags.
engine::WorldText& Write(engine::SceneObject& gate, engine::Vector3 place, float height,
                         Color color) {
  auto& object = gate.Child("Text");
  object.transform.SetLocalPosition(place);
  auto& text = object.Add<engine::WorldText>();
  text.height = height;
  text.letters = {.color = color, .outline = 8};
  return text;
}

}  // namespace

void DrawEndlessGate(engine::SceneObject& object) {
  auto& gate = object.Add<EndlessGate>();
  // Both looks are built on the same gate, which keeps a handle to each; nothing here chooses
  // between them. The signs stand one above another: the multiple at 3.4, the timer at 5.2 and the
  // repair sign at 8.2.
  gate.timeLook = templates::AddRoadWide(object, "road/light_gate_ice");
  gate.gemsLook = templates::AddRoadWide(object, "road/light_gate_rose");
  gate.timer = Write(object, {0, 5.2f, 0}, 2.4f, game::White);
  gate.multiple = Write(object, {0, 3.4f, 0}, 1.8f, Gems);
  auto& repair = Write(object, {0, 8.2f, 0}, 2, game::White);
  repair.tint = game::Accent;
  gate.repairSign = repair;
  gate.repairSprites = {game::Icon::Wrench, game::Icon::Gear};
}

void DrawBooster(engine::SceneObject& object) {
  object.layer = game::Layer::Sensors;
  auto& body = object.Add<engine::RigidBody>();
  // Kinematic, so that forces and gravity leave the booster where it is. The collider is a
  // trigger, so a bike rides through it instead of bumping into it. The box is 2 high around a
  // centre at 1, so it reaches from 0 to 2.
  body.isKinematic = true;
  auto& box = object.Add<engine::BoxCollider>();
  box.isTrigger = true;
  box.center = {0, 1, 0};
  box.size = {2.2f, 2, 1.2f};
  auto& bonus = object.Add<BoosterBonus>();
  auto& icon = object.Child("Icon").Add<engine::WorldText>();
  icon.height = 1.3f;
  icon.tint = Neon;
  bonus.icon = icon;
  bonus.get = templates::DrawGet(icon.object, Neon);
}

/// Draws a bike without a rider. The last part of its name is the type, as in "Classic/Ghost/Cafe".
void DrawGhost(engine::SceneObject& bike) {
  // Takes what follows the last slash: in "Classic/Ghost/Cafe" that slash is at index 13, so the
  // type starts at 14. A name without a slash is used whole, because npos + 1 wraps round to 0.
  const auto type =
      engine::TableOf<game::MotoTypeId>().ValueOf(bike.name.substr(bike.name.rfind('/') + 1));
  const auto& data = bike.world.Services()->Get<game::StaticDataService>();
  templates::DrawBikeModel(bike, templates::LookOf(static_cast<game::MotoTypeId>(*type), data));
  // Shows names exactly as players typed them, without interpreting tags.
  Write(bike, {0, 2.4f, 0}, 0.42f, game::White).letters.hasTags = false;
  auto& lamp = bike.Child("Lamp");  // makes the bike visible in the dark
  lamp.transform.SetLocalPosition({0, 1.3f, 0});
  auto& glow = lamp.Add<engine::GroundGlow>();
  glow.color = Neon;
  glow.size = 0.16f;
}

void DrawEndless(engine::SceneObject& run) {
  run.Add<EndlessObjectCreator>();
  run.Add<OpponentVisualizer>();
  // The applier is given these waves, so they must be added before it.
  auto& waves = run.Add<PoliceWaves>();
  run.Add<PoliceWaveApplier>().waves = waves;
}

}  // namespace classic
