// The menu's shop, and the daily reward that opens by itself.
#pragma once

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine

namespace classic {

void DrawShopPage(engine::Rectangle& page);
void DrawDailyReward(engine::SceneObject& object);

}  // namespace classic
