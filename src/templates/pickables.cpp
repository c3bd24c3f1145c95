#include "templates/pickables.h"

#include <algorithm>

#include "engine/content/content_catalogue.h"
#include "engine/physics/physics.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/particle_system.h"
#include "road/layers.h"
#include "road/pickable_item.h"

namespace templates {

using engine::Color;
using engine::SceneObject;
using game::PickableTypeId;

namespace {

struct Pickable {
  PickableTypeId type;
  const char* model;
  Color flash;
};
const Pickable Pickables[]{
    {PickableTypeId::Nitro, "pickables/nitro", Color::Hex(0x6FD0FF)},
    {PickableTypeId::Shield, "pickables/shield", Color::Hex(0xC8E4FF)},
    {PickableTypeId::Coins, "pickables/coin", Color::Hex(0xFFC247)},
    {PickableTypeId::CoinsGroup, "pickables/coins_group", Color::Hex(0xFFC247)},
    {PickableTypeId::Prestige, "pickables/prestige", Color::Hex(0xFFE9AE)},
};

std::string AddressOf(const Pickable& pickable) {
  return "Pickable/" + std::string(engine::NameOf(pickable.type));
}

/// Adds sparks that fly along with the bike that takes the item.
void DrawFlash(SceneObject& part, game::PickableItemGet& get, Color color) {
  auto& flash = part.Child("Flash").Add<engine::ParticleSystem>();
  flash.look.rate = 0;
  flash.look.burst = 18;
  flash.look.life = {0.15f, 0.4f};
  flash.look.speed = {1.5f, 5};
  flash.look.spread = 180;
  flash.look.inherited = 0.95f;
  flash.look.size = {0.015f, 0.04f};
  flash.look.color = color;
  flash.look.colorOverLife = engine::Gradient{{}, {{0, 1}, {1, 0}}};
  flash.look.gravity = 0.4f;
  // Sparks get longer with speed. With a higher value, they would reach across the whole screen
  // when the bike is fast.
  flash.look.stretch = 0.0025f;
  flash.look.glow = 4;
  get.getEffect = flash;
}

void AddBody(SceneObject& object, const char* name) {
  engine::AddModel(object, name);
  for (const auto& part : object.GetAllInChildren<engine::MeshRenderer>())
    part->object.layer = game::Layer::Extras;
}

/// Adds a heap of coins, which fly one by one to the bike that takes it.
void AddCoins(game::PickableItem& heap, Color flash) {
  constexpr int Coins = 6;
  for (int i = 0; i < Coins; ++i) {
    SceneObject& coin = heap.object.Child("Coin");
    AddBody(coin, "pickables/coin");
    coin.SetActive(false);
    auto& get = DrawGet(coin, flash);
    get.randomizeFly = true;
    heap.getParts.push_back(get);
  }
}

void DrawPickable(SceneObject& object) {
  const Pickable* kind = std::ranges::find(Pickables, object.name, AddressOf);
  if (kind == std::end(Pickables)) throw engine::ContentError("there is no " + object.name);

  auto& get = DrawPickableBody(object, kind->model, kind->flash);
  auto& item = object.Add<game::PickableItem>();
  item.type = kind->type;
  item.model = get.object;
  item.getParts = {get};
  if (kind->type == PickableTypeId::CoinsGroup) AddCoins(item, kind->flash);
}

}  // namespace

game::PickableItemGet& DrawGet(SceneObject& part, Color flash) {
  auto& get = part.Add<game::PickableItemGet>();
  DrawFlash(part, get, flash);
  return get;
}

game::PickableItemGet& DrawPickableBody(SceneObject& object, const char* name, Color flash) {
  object.layer = game::Layer::Sensors;
  auto& box = object.Add<engine::BoxCollider>();
  box.isTrigger = true;
  box.center = {0, 1, 0};
  // Half a lane wide, so that a bike gets the item even if it only passes close by.
  box.size = {1.7f, 2, 1.5f};

  SceneObject& model = object.Child("Model");
  AddBody(model, name);
  return DrawGet(model, flash);
}

void AddPickables(engine::ContentCatalogue& catalogue) {
  for (const Pickable& pickable : Pickables) catalogue.Add(AddressOf(pickable), DrawPickable);
}

}  // namespace templates
