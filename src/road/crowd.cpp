#include "road/crowd.h"

#include "engine/render/graphics.h"
#include "engine/render/mesh_renderer.h"
#include "road/road_scenery.h"

namespace game {

using engine::Vector3;

void Crowd::OnStart() {
  constexpr float GroupLength = 12;  // length of a group of people along the road, m
  // The crowd stands between these two distances past the finish, m.
  constexpr float FirstGroup = -12, LastGroup = 48;
  // Distance from the rail to the cheering people, m. Small, because hedges and benches stand
  // behind them.
  constexpr float BehindRail = 0.4f;
  engine::Container& services = *Component::world.Services();
  const auto scenery = Component::world.Find<RoadScenery>();
  if (!scenery || !services.Has<engine::Graphics>() || !services.Get<engine::Graphics>().CanDraw())
    return;
  const RoadLayout& road = *scenery->road;
  const float gate = transform.Position().z;
  for (const float side : {-1.f, 1.f})
    for (float z = gate + FirstGroup; z < gate + LastGroup; z += GroupLength) {
      const float x = (side < 0 ? LanesLeft : LanesRight) + side * (Shoulder + BehindRail);
      const float ground = road.GroundHeight(x, z);
      constexpr float LargestHeightDifference = 0.5f;  // between the ground and the road, m
      if (std::abs(ground - road.Height(z)) > LargestHeightDifference || road.IsCovered(z))
        continue;
      engine::SceneObject& people = object.Child("People");
      people.transform.SetPosition({x, ground, z});
      // Turns people toward the road. Before the finish, people look at the approaching riders.
      // Past the finish, people look at the riders who have passed.
      people.transform.SetLocalScale({side, 1, z < gate ? 1.f : -1.f});
      engine::AddModel(people, "road/crowd");
      if (const auto jumping = people.Find("Jumping")) _jumping.push_back(jumping);
    }
}

void Crowd::OnUpdate() {
  constexpr float JumpHeight = 0.28f;  // m
  constexpr float JumpSpeed = 7;       // how fast the people jump up and down, rad/s
  const float time = float(engine::Time::Now());
  for (size_t i = 0; i < _jumping.size(); ++i)
    _jumping[i]->transform.SetLocalPosition(
        {0, JumpHeight * std::abs(std::sin(time * JumpSpeed + float(i) * 1.9f)), 0});
}

}  // namespace game
