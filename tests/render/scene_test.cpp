#include <gtest/gtest.h>

#include "engine/render/clear_view.h"
#include "engine/render/gl.h"
#include "engine/render/graphics.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/near_surface.h"
#include "engine/render/world_text.h"
#include "render/drawing.h"

namespace engine {
namespace {

/// Provides a camera that looks along the road. Tests can add white boxes.
class SeenScene : public testing::Test {
 protected:
  SeenScene() : graphics(world) {
    world.Create(
        "Camera", [&](SceneObject& object) { camera = object.Add<Camera>(); }, nullptr,
        Pose{{0, 1, 0}});
    MeshBuilder builder;
    builder.surface = Surface::Matt;
    builder.Box(Zero, {2, 2, 2});
    mesh = builder.Build();
  }

  MeshRenderer& AddBox(Vector3 place) {
    SceneObject& object = world.Create(
        "Box", [&](SceneObject& box) { box.Add<MeshRenderer>().mesh = mesh; }, nullptr,
        Pose{place});
    return *object.Get<MeshRenderer>();
  }

  World world;
  Graphics graphics;
  Ref<Camera> camera;
  std::shared_ptr<const Mesh> mesh;
};

/// Reports when the box around this object comes into view or leaves it.
struct WatchedBox : WatchedRenderer {
  Bounds WorldBounds() const override {
    return {transform.Position() - One, transform.Position() + One};
  }
  void Gather(Shot&) override {}
};

struct Watcher : Component {
  std::string seen;
  void Came() { seen += "+"; }
  void Left() { seen += "-"; }
};

TEST_F(SeenScene, reports_objects_that_enter_and_leave_the_view_even_without_graphics) {
  auto& box = AddBox({0, 1, 50}).object.Add<WatchedBox>();
  auto& watcher = box.object.Add<Watcher>();
  box.BecameVisible.Add(&watcher, &Watcher::Came);
  box.BecameInvisible.Add(&watcher, &Watcher::Left);
  world.Frame();
  world.Frame();
  EXPECT_EQ(watcher.seen, "+");
  EXPECT_TRUE(box.IsVisible());
  // Moves the camera past the box, which is then out of view.
  camera->transform.SetPosition({0, 1, 60});
  world.Frame();
  EXPECT_EQ(watcher.seen, "+-");
  camera->transform.SetEuler({0, 180, 0});
  world.Frame();
  EXPECT_EQ(watcher.seen, "+-+");
  box.object.SetActive(false);  // a switched-off object is invisible, but this is not reported
  world.Frame();
  EXPECT_FALSE(box.IsVisible());
  box.object.SetActive(true);
  world.Frame();
  EXPECT_EQ(watcher.seen, "+-++");
}

TEST_F(SeenScene, includes_objects_at_the_edge_and_along_a_bending_road) {
  // 20 m ahead, the camera can see 7.3 m to each side.
  const auto& edge = AddBox({7.5f, 1, 20}).object.Add<WatchedBox>();
  const auto& beside = AddBox({9.5f, 1, 20}).object.Add<WatchedBox>();
  const auto& bent = AddBox({190, 1, 400}).object.Add<WatchedBox>();
  world.Frame();
  EXPECT_TRUE(edge.IsVisible());
  EXPECT_FALSE(beside.IsVisible());
  EXPECT_FALSE(bent.IsVisible());
  // Bends the picture of the road: 400 m ahead, it is 75 m farther left.
  camera->roadBend = 0.0012f;
  world.Frame();
  EXPECT_TRUE(bent.IsVisible());
}

TEST_F(SeenScene, shows_an_object_in_the_right_place) {
  Drawing drawing(72, 128);
  graphics.SetTarget({.width = 72, .height = 128});
  graphics.air.Fog = graphics.air.FogTowardSun = Color::Hex(0x000000);
  graphics.air.Sky = {{0, Color::Hex(0x203060)}};  // a blue sky, so that only the box is red
  AddBox({-3, 2, 12}).OwnMaterial().Set(PaintSlot::Fixed, Color::Hex(0xFF0000));
  world.Frame();
  const Picture picture = drawing.window.ReadPicture();
  EXPECT_EQ(gl::TakeErrors(), "");
  const auto isRed = [&](int x, int y) {
    const auto pixel = picture.At(x, y);
    return pixel[0] > 3 * pixel[2] / 2 && pixel[0] > 40;
  };
  EXPECT_TRUE(isRed(12, 57));
  EXPECT_FALSE(isRed(60, 80));
  graphics.Release();
}

TEST_F(SeenScene, keeps_sky_and_sun_the_same_through_a_longer_lens) {
  constexpr int Width = 72, Height = 128;
  Drawing drawing(Width, Height);
  graphics.SetTarget({.width = Width, .height = Height});
  const auto take = [&](float zoom, float lens) {
    camera->fieldOfView = 2 * std::atan(0.65f / zoom) * RadiansToDegrees;
    camera->lens = lens;
    world.Frame();
    return drawing.window.ReadPicture();
  };
  const Picture plain = take(1, 1);
  // Returns the largest difference between the skies of two pictures.
  const auto off = [&](const Picture& other) {
    int most = 0;
    for (int y = 0; y < Height / 2 - 4; ++y)
      for (int x = 0; x < Width; ++x)
        most = std::max(most, std::abs(plain.At(x, y)[0] - other.At(x, y)[0]));
    return most;
  };
  EXPECT_GT(off(take(1.6f, 1)), 60);
  EXPECT_LT(off(take(1.6f, 1.6f)), 12);
  graphics.Release();
}

TEST_F(SeenScene, the_speed_blur_ignores_a_jerk_of_one_frame_and_stays_in_a_pause) {
  camera->speedBlur = 1;
  const auto move = [&](Vector3 way) {
    camera->transform.SetPosition(camera->transform.Position() + way);
    world.Frame();
    return camera->GetView().travel;
  };
  for (int i = 0; i < 4; ++i) move(Forward);
  const Vector3 usual = move(Forward);
  EXPECT_GT(usual.z, 0.1f);
  EXPECT_LT(Distance(move(Forward + Up), usual), 0.01f);
  EXPECT_LT(Distance(move(Forward), usual), 0.01f);
  Time::SetScale(0);
  for (int i = 0; i < 4; ++i) EXPECT_LT(Distance(move(Zero), usual), 0.01f);
  Time::SetScale(1);
  camera->Cut(Zero);
  EXPECT_EQ(move({0, 0, 100}), Zero);
}

struct AnyQuality : SeenScene, testing::WithParamInterface<Quality> {};
INSTANTIATE_TEST_SUITE_P(, AnyQuality, testing::Values(Quality::Lightest(), Quality::Full()));

TEST_P(AnyQuality, compiles_no_shader_after_the_preparation) {
  Drawing drawing(72, 128);
  graphics.SetTarget({.width = 72, .height = 128});
  graphics.MakeReady();
  world.Frame();
  graphics.quality = GetParam();  // in the settings, between two races
  world.Frame();
  world.Frame();
  const int made = gl::Program::Made();
  AddBox({0, 1, 8}).OwnMaterial().kind = Material::Kind::SeeThrough;
  AddBox({1, 1, 8}).OwnMaterial().kind = Material::Kind::Light;
  AddBox({0, -1, 8}).OwnMaterial().kind = Material::Kind::Road;
  // This bike is so close to the camera that it is drawn half transparent.
  MeshRenderer& nearBike = AddBox({0, 1, 2});
  nearBike.shade = Shade::Cast;
  nearBike.isSharp = true;
  AddBox({-1, 1, 8}).isSharp = true;
  world.Create("Sign", {}, nullptr, Pose{{0, 1, 6}}).Add<WorldText>().text = "HI";
  auto& vignette = camera->object.Add<VignetteEffect>().settings;
  world.Frame();
  vignette.chromaticAberration = 1;
  camera->speedBlur = 1;
  // Distance that the camera moves in each frame, m. The speed blur ignores a jerk of one frame.
  for (const float way : {0.9f, 0.9f, 2.f, 2.f}) {
    camera->transform.SetPosition(camera->transform.Position() + way * Forward);
    world.Frame();
  }
  camera->object.Add<ColorCurvesEffect>().settings.red.front() = 0.1f;
  world.Frame();
  EXPECT_EQ(gl::Program::Made(), made);
  EXPECT_EQ(gl::TakeErrors(), "");
  graphics.Release();
}

TEST_F(SeenScene, smoother_edges_need_no_new_shaders) {
  Drawing drawing(72, 128);
  graphics.SetTarget({.width = 72, .height = 128});
  AddBox({0, -1, 8}).OwnMaterial().kind = Material::Kind::Road;
  AddBox({0, 1, 8});
  graphics.quality = {.samples = 2};
  world.Frame();
  const int made = gl::Program::Made();
  graphics.quality = {.simpleFrom = 40, .samples = 4};
  world.Frame();
  EXPECT_EQ(gl::Program::Made(), made);
  EXPECT_GT(drawing.window.ReadPicture().At(36, 60)[0], 50);
  EXPECT_EQ(gl::TakeErrors(), "");
  graphics.Release();
}

TEST_F(SeenScene, shows_words_in_the_world) {
  Drawing drawing(72, 128);
  graphics.SetTarget({.width = 72, .height = 128});
  SceneObject& sign = world.Create("Sign", {}, nullptr, Pose{{0, 1, 6}});
  auto& text = sign.Add<WorldText>();
  text.text = "HI";
  text.height = 3;
  text.letters.color = Color::Hex(0x00FF00);
  const auto greenPixels = [&] {
    world.Frame();
    const Picture picture = drawing.window.ReadPicture();
    int count = 0;
    for (int y = 0; y < picture.height; ++y)
      for (int x = 0; x < picture.width; ++x) {
        const auto pixel = picture.At(x, y);
        count += pixel[1] > 150 && pixel[1] > 2 * pixel[0];
      }
    return count;
  };
  EXPECT_GT(greenPixels(), 100);
  text.opacity = 0;
  EXPECT_EQ(greenPixels(), 0);
  EXPECT_EQ(gl::TakeErrors(), "");
  graphics.Release();
}

TEST_F(SeenScene, a_wet_road_mirrors_a_bike_at_every_quality) {
  Drawing drawing(72, 128);
  graphics.SetTarget({.width = 72, .height = 128});
  graphics.air.Wetness = 1;
  graphics.air.SunSide = 90;        // so that the bike does not hide the sun
  graphics.air.ShadowStrength = 0;  // only the full quality draws shadows of lamp posts
  MeshRenderer& bike = AddBox({0, 0.6f, 5});
  bike.OwnMaterial().Set(PaintSlot::Fixed, Color::Hex(0xFF0000));
  MeshBuilder road;
  road.surface = Surface::Ground;
  road.color = Color::Hex(0x2A2E3D);
  road.Quad({-20, 0, -5}, {-20, 0, 90}, {20, 0, 90}, {20, 0, -5});
  mesh = road.Build();
  AddBox(Zero).OwnMaterial().kind = Material::Kind::Road;
  const auto redOnTheRoad = [&](bool isBike) {
    bike.isSharp = isBike;
    for (int i = 0; i < 3; ++i) world.Frame();
    const Picture picture = drawing.window.ReadPicture();
    int red = 0;
    for (int y = 90; y < 110; ++y) red += picture.At(36, y)[0] - picture.At(36, y)[2];
    return red;
  };
  graphics.quality = Quality::Lightest();
  const int without = redOnTheRoad(false), with = redOnTheRoad(true);
  constexpr int Rows = 20, LeastRed = 15;  // how much redder the bike makes each pixel, of 255
  EXPECT_GT(with, without + Rows * LeastRed);
  graphics.quality = Quality::Full();
  EXPECT_NEAR(with, redOnTheRoad(true), 0.2 * (with - without));
  EXPECT_EQ(gl::TakeErrors(), "");
  graphics.Release();
}

TEST_F(SeenScene, a_wall_that_hides_the_sun_takes_its_reflection_from_the_road) {
  Drawing drawing(72, 128);
  graphics.SetTarget({.width = 72, .height = 128});
  graphics.air.SunStrength = 0.17f;  // a stronger reflection would be as bright as colours can be
  MeshRenderer& wall = AddBox({8.4f, 3, 80});
  wall.transform.SetLocalScale({5, 4, 1});
  MeshBuilder road;
  road.surface = Surface::Ground;
  road.color = Color::Hex(0x2A2E3D);
  road.Quad({-20, 0, -5}, {-20, 0, 90}, {20, 0, 90}, {20, 0, -5});
  mesh = road.Build();
  AddBox(Zero).OwnMaterial().kind = Material::Kind::Road;
  // Draws only each picture that `step` leaves, as slow computers do.
  const auto gold = [&](bool isHidden, int frames = 90, int step = 1) {
    wall.SetEnabled(isHidden);
    // The reflection fades softly.
    for (int left = frames - 1; left >= 0; --left) world.Frame(left % step == 0);
    const Picture picture = drawing.window.ReadPicture();
    int red = 0;
    for (int y = 84; y < 110; ++y) red += picture.At(46, y)[0];  // the road below the sun
    return red;
  };
  for (const Quality& quality : {Quality::Lightest(), Quality::Full()}) {
    graphics.quality = quality;
    const int open = gold(false), hidden = gold(true);
    EXPECT_GT(open, 1.5 * hidden);
    EXPECT_NEAR(gold(false), open, 0.1 * open);
    gold(true);
    const int soon = gold(false, 40);
    gold(true);
    EXPECT_NEAR(gold(false, 40, 5), soon, 0.1 * soon) << "it follows time, not pictures";
    gold(true);
    camera->transform.SetPosition({15, 1, 0});  // the camera jumps to a place that sees the sun
    const int first = gold(true, 1);
    EXPECT_NEAR(first, gold(true), 0.1 * first) << "the first picture after a cut";
    EXPECT_GT(first, 1.2 * hidden);
    camera->transform.SetPosition({0, 1, 0});
    camera->transform.SetEuler({0, 40, 0});  // the sun leaves the screen
    const int aside = gold(true);
    EXPECT_NEAR(gold(false), aside, 0.1 * aside);
    camera->transform.SetEuler(Zero);
  }
  EXPECT_EQ(gl::TakeErrors(), "");
  graphics.Release();
}

/// A mirrored object is drawn inside out, unless the renderer takes care of it. The game mirrors
/// the right wheel to get the left one, and sometimes the whole view.
TEST_F(SeenScene, mirrored_objects_still_show_their_outside) {
  Drawing drawing(72, 128);
  graphics.SetTarget({.width = 72, .height = 128});
  MeshBuilder builder;
  builder.surface = Surface::Matt;
  builder.color = Color::Hex(0xFF0000);
  // A red square that is only visible from the front.
  builder.Quad({-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0});
  mesh = builder.Build();
  MeshRenderer& face = AddBox({0, 1, 5});
  const auto isSeen = [&] {
    world.Frame();
    const auto pixel = drawing.window.ReadPicture().At(36, 62);
    return pixel[0] > 2 * pixel[1];  // true for the red square, false for the orange sky
  };
  EXPECT_TRUE(isSeen());
  face.transform.SetLocalScale({-1, 1, 1});
  EXPECT_TRUE(isSeen());
  camera->projection = View().Projection(0.5625f);
  (*camera->projection)[0][0] *= -1;
  EXPECT_TRUE(isSeen());
  face.transform.SetLocalEuler({0, 180, 0});
  EXPECT_FALSE(isSeen());
  graphics.Release();
}

/// A figure's pose can be far away from its mesh. Only the pose decides whether the figure is in
/// view.
TEST_F(SeenScene, shows_a_figure_where_its_pose_puts_it) {
  Drawing drawing(72, 128);
  graphics.SetTarget({.width = 72, .height = 128});
  // The mesh is out of view. The hand moves into view later.
  SceneObject& figure = world.Create("Figure", {}, nullptr, Pose{{40, 1, 5}});
  SceneObject& hand = figure.Child("Hand");
  auto& skin = figure.Add<SkinnedRenderer>();
  std::vector<VertexBones> carried(mesh->vertices.size(), {{1, 0, 0, 0}, {255, 0, 0, 0}});
  skin.mesh = std::make_shared<Mesh>(mesh->vertices, mesh->indices, std::move(carried));
  skin.bones = {figure, hand};
  skin.fromMesh = {Matrix4(1), Matrix4(1)};
  const auto triangles = [&] {
    world.Frame();
    return graphics.Statistics().triangles;
  };
  const int without = triangles();
  hand.transform.SetPosition({0, 1, 12});
  EXPECT_GT(triangles(), without);
  graphics.Release();
}

/// The garage draws a bike into an image and shows it over its own background. So the image must be
/// transparent around the bike.
TEST_F(SeenScene, can_be_drawn_into_an_image_with_a_transparent_background) {
  Drawing drawing;
  graphics.SetTarget({.width = 64, .height = 64});
  camera->image = std::make_shared<DrawnImage>(40, 40);
  // Such bikes stand far below the road. The road must not change the light on them.
  camera->transform.SetPosition({0, -300, 0});
  AddBox({0, -300, 6});
  world.Frame();
  glBindFramebuffer(GL_FRAMEBUFFER, camera->image->Framebuffer());
  std::array<uint8_t, 4> middle{}, corner{};
  glReadPixels(20, 20, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, middle.data());
  glReadPixels(1, 1, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, corner.data());
  EXPECT_EQ(middle[3], 255);
  EXPECT_GT(middle[2], 20);
  EXPECT_LT(middle[2], 250);
  EXPECT_EQ(corner, (std::array<uint8_t, 4>{0, 0, 0, 0}));
  graphics.Release();
  camera->image = nullptr;
}

TEST_F(SeenScene, finds_the_distance_from_the_camera_to_the_nearest_surface) {
  AddBox({0, 0, 0});
  MeshRenderer& vehicle = AddBox({10, 0, 0});
  vehicle.isSharp = true;
  const auto beside = FindNearSurface(world, {0.5f, 1.4f, 0.2f}, 1);
  EXPECT_NEAR(beside.distance, 0.4f, 1e-4f);
  EXPECT_NEAR(Distance(beside.point, {0.5f, 1, 0.2f}), 0, 1e-4f);
  EXPECT_NEAR(FindNearSurface(world, {1.3f, 1.4f, 0}, 1).distance, 0.5f, 1e-4f) << "its edge";
  EXPECT_EQ(FindNearSurface(world, {5, 0, 0}, 1).distance, INFINITY);
  EXPECT_EQ(FindNearSurface(world, {10, 0.2f, 0}, 1).distance, INFINITY)
      << "a hidden vehicle must not count";
  EXPECT_EQ(FindNearSurface(world, {0.5f, 1.4f, 0.2f}, 1, 0).distance, INFINITY)
      << "the camera does not show this layer";
}

/// Lets a ClearView look at vehicles, each a box of 2 m.
class NearCamera : public SeenScene {
 protected:
  NearCamera() {
    shot.hero = Vector3(0, 0, 6);
    shot.heroWhole = &hero;
  }
  /// Shows the next picture and returns how visible the vehicle is. `bike` is a rival.
  float Look(const int& vehicle, Vector3 place, float seconds = 1) {
    const auto at = [&](const int& whole, Vector3 where) {
      return DrawnMesh{.mesh = mesh.get(),
                       .pose = glm::translate(Matrix4(1), where),
                       .reach = {where - One, where + One},
                       .isSharp = &whole != &car,
                       .whole = &whole};
    };
    shot.realTime += seconds;
    shot.meshes = {at(hero, *shot.hero), at(vehicle, place), at(vehicle, place + Right * 3.f)};
    view.Look(shot);
    EXPECT_EQ(view.Share(&hero), 1) << "the player must never fade";
    return view.Share(&vehicle);
  }

  const int hero = 0, car = 0, bike = 0;
  Shot shot;
  ClearView view;
};

TEST_F(NearCamera, hides_a_car_only_while_the_camera_touches_it) {
  EXPECT_EQ(Look(car, {1.3f, 0, 0}), 1) << "0.3 m away";
  EXPECT_EQ(Look(car, {0, 0, 3}), 1) << "between camera and player";
  const float first = Look(car, {1.1f, 0, 0}, 1 / 60.f);
  EXPECT_LT(first, 1);
  EXPECT_GT(first, 0.8f) << "fades instead of vanishing";
  EXPECT_EQ(Look(car, {1.1f, 0, 0}, 0.15f), 0);
  EXPECT_EQ(Look(car, Zero), 0) << "the camera is inside";
  EXPECT_EQ(Look(car, {1.3f, 0, 0}), 1);
  shot.isCut = true;
  EXPECT_EQ(Look(car, {1.1f, 0, 0}, 0), 0) << "changes at once after a cut";
}

TEST_F(NearCamera, draws_a_rival_between_camera_and_player_faintly) {
  EXPECT_EQ(Look(bike, {0, 0, 3}), ClearView::BeforeHero);
  EXPECT_EQ(Look(bike, {0.5f, 0, 3}), 1) << "beside the line";
  EXPECT_EQ(Look(bike, {0.5f, 0, 6.2f}), 1) << "in a fight with the player";
}

TEST_F(NearCamera, hides_rivals_near_a_crash_until_the_camera_jumps) {
  EXPECT_EQ(Look(bike, {2, 0, 5}), 1);
  shot.emptyBike = &hero;
  EXPECT_EQ(Look(bike, {2, 0, 5}), 0);
  EXPECT_EQ(Look(bike, {2, 0, 30}), 0) << "rides on";
  EXPECT_EQ(Look(car, {2, 0, 5}), 1);
  shot.isCut = true;
  EXPECT_EQ(Look(bike, {2, 0, 30}), 1);
}

}  // namespace
}  // namespace engine
