// Draws the menu's shop, and the window with the daily reward.
#pragma once

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine

namespace classic {

void DrawShopPage(engine::Rectangle& page);
void DrawDailyReward(engine::SceneObject& object);

}  // namespace classic
