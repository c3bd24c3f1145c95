/*
 * Builds the accident out of two wrecks, each with a model, a material and a glowing lamp. The
 * materials and glows are also handed to the AccidentExposition on the same object, which paints
 * and blinks them later.
 */
#include "classic/scenery/accident_exposition.h"
#include "classic/scenes/scenes.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/model.h"

namespace classic {

using engine::Color;

void DrawAccident(engine::SceneObject& object) {
  auto& view = object.Add<AccidentExposition>();
  view.colors = {Color::Hex(0xC8402E), Color::Hex(0x2F6FB8), Color::Hex(0xD9D4C8),
                 Color::Hex(0x3F8F5A), Color::Hex(0xE0A32E)};
  const auto wreck = [&](const std::string& model, engine::Vector3 place, engine::Vector3 turn) {
    auto& car = object.Child("Wreck");
    car.transform.SetLocalPosition(place);
    car.transform.SetLocalRotation(engine::FromEuler(turn));
    // Each wreck needs a material of its own, because the view paints them one by one; with a
    // shared one, both cars would end up in the same colour.
    auto material = std::make_shared<engine::Material>();
    engine::AddModel(car, model, {.material = material, .shade = engine::Shade::Cast});
    view.cars.push_back(material);
    auto& lamp = car.Child("Light");
    lamp.transform.SetLocalPosition({0.7f, 0.8f, -2});
    auto& glow = lamp.Add<engine::GroundGlow>();
    glow.color = Color::Hex(0xFF9A1F);
    glow.size = 0.3f;
    view.lights.push_back(glow);
  };
  wreck("traffic/flora", {0, 0, 0}, {0, 38, 0});
  wreck("traffic/luna", {0.6f, 0.95f, 6}, {0, -64, 86});  // this car lies on its side
}

}  // namespace classic
