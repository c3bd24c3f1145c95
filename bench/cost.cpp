// Measures how much time the game needs, on each kind of road and in both games.
//
//   build/bench_cost              processor time for a second of the game without drawing, ms
//   build/bench_cost pictures     time for a drawn frame. Add "full" for full quality.
//   build/bench_cost late         frames that take much longer than others. Add "first" to ride as
//                                 on the very first start, when the graphics driver has no cache.
//   build/bench_cost next         how long a player waits for the next race, s
//   build/bench_cost same         a checksum of all movements. If a change leaves it the same, all
//                                 races are exactly as before.
//
// Add the name of a ride to measure only this one: "build/bench_cost same city".
//
// To find out which code needs the time, count instructions with valgrind. This works even if other
// programs are busy:
//   valgrind --tool=callgrind --toggle-collect='*RideOn*' build/bench_cost once city
#include <fmt/core.h>

#include <chrono>
#include <cstring>
#include <ctime>

#include "../tests/flow/whole_game.h"
#include "classic/loading/game_loader.h"
#include "classic/loading/level_loader.h"
#include "content/loading_curtain.h"
#include "core/i_load_conductor_service.h"
#include "engine/device/window.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/graphics.h"
#include "engine/ui/interface_painter.h"

using namespace engine;

namespace {

struct Ride {
  const char* name;
  std::optional<int> level;               // level, for a race of the main game
  std::optional<classic::GameType> mode;  // mode, for a run of the classic game
};
constexpr Ride Rides[] = {{"coast", 3, {}},
                          {"city", 21, {}},
                          {"desert", 14, {}},
                          {"pier", 47, {}},
                          {"pass", 15, {}},
                          {"classic race", {}, classic::GameType::Race},
                          {"heist", {}, classic::GameType::Heist}};
constexpr int RideSeconds = 60;

double ProcessorSeconds() {
  return double(std::clock()) / CLOCKS_PER_SEC;
}

/// Adds a value to a checksum and returns the new one.
uint64_t Mix(uint64_t sum, const auto& value) {
  unsigned char bytes[sizeof(value)];
  std::memcpy(bytes, &value, sizeof(value));
  for (const unsigned char byte : bytes) sum = (sum ^ byte) * 1099511628211u;
  return sum;
}

uint64_t MixBodies(uint64_t sum, const World& world) {
  for (const auto& body : world.FindAll<RigidBody>()) {
    sum = Mix(sum, body->transform.Position());
    sum = Mix(sum, body->transform.Rotation());
  }
  return sum;
}

/// Starts the game, and waits until a race or a run of the classic game has begun.
class Ridden : public game::WholeGame {
 public:
  explicit Ridden(const Ride& ride)
      : WholeGame(
            {.level = ride.level, .hasPilot = true, .scene = ride.mode ? "ClassicSplash" : ""}) {
    if (ride.mode) {
      // A new player of the classic game must first finish a ride. Then the menu opens.
      const auto isInMenu = [&] { return game.world.ActiveScene().name == "ClassicMenu"; };
      if (!RunUntil(isInMenu, 600)) throw std::runtime_error("the menu did not open");
      auto& loader = Get<classic::GameLoader>();
      loader.customProgress = 3;
      loader.Play(*ride.mode);
    }
    Run(10);
  }
};

/// Runs the part of the race that is measured. Must not be inlined, because valgrind looks for its
/// name.
[[gnu::noinline]] void RideOn(Ridden& game) {
  game.Run(RideSeconds);
}

void Simulate(const Ride& ride, int times) {
  double least = 1e9;
  for (int i = 0; i < times; ++i) {
    random::Seed(3);
    Ridden game(ride);
    const double before = ProcessorSeconds();
    RideOn(game);
    least = std::min(least, ProcessorSeconds() - before);
  }
  fmt::print("{:<14}{:5.2f} ms\n", ride.name, least / RideSeconds * 1000);
}

void Compare(const Ride& ride) {
  random::Seed(3);
  Ridden game(ride);
  uint64_t sum = 14695981039346656037u;
  for (int i = 0; i < RideSeconds * 60; ++i) {
    game.Frame();
    sum = MixBodies(sum, game.game.world);
  }
  fmt::print("{:<14}{:016x}\n", ride.name, sum);
}

double ThreadSeconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

/// What it costs to draw a frame, ms.
struct PictureCost {
  double all = 1e9;      // work of all processors together
  double own = 1e9;      // work of the main thread, without waiting for the graphics driver
  double between = 1e9;  // time since the previous frame was complete
};

void Draw(const Ride& ride, const Quality& quality) {
  constexpr int Width = 720, Height = 1280, Pictures = 100, Rounds = 4;
  // The shortest time that was measured for each frame. Each frame is drawn several times, because
  // other programs can slow it down.
  std::vector<PictureCost> least(Pictures);
  for (int round = 0; round < Rounds; ++round) {
    random::Seed(3);
    Window window(
        {.title = "cost", .mode = WindowMode::Offscreen, .width = Width, .height = Height});
    Ridden game(ride);
    InterfacePainter painter;
    auto& graphics = game.Get<Graphics>();
    graphics.quality = quality;
    graphics.SetTarget({.width = Width, .height = Height});
    const auto now = [] {
      const auto time = std::chrono::steady_clock::now().time_since_epoch();
      return std::chrono::duration<double>(time).count();
    };
    for (int i = -30; i < Pictures; ++i) {  // the first 30 frames are only a warm-up
      const double start = now(), all = ProcessorSeconds(), own = ThreadSeconds();
      game.Frame(true);
      painter.Draw(game.Interface().Paint(Width), window.Area());
      window.Swap();
      if (i < 0) continue;
      PictureCost& cost = least[size_t(i)];
      cost.all = std::min(cost.all, (ProcessorSeconds() - all) * 1000);
      cost.own = std::min(cost.own, (ThreadSeconds() - own) * 1000);
      cost.between = std::min(cost.between, (now() - start) * 1000);
    }
  }
  PictureCost sum{0, 0, 0};
  double longest = 0;
  for (const PictureCost& cost : least) {
    sum.all += cost.all / Pictures;
    sum.own += cost.own / Pictures;
    sum.between += cost.between / Pictures;
    longest = std::max(longest, cost.between);
  }
  fmt::print(
      "{:<14}{:6.1f} ms on all threads, {:5.1f} on the main thread, {:5.1f} between frames, "
      "{:5.1f} at most\n",
      ride.name, sum.all, sum.own, sum.between, longest);
  std::fflush(stdout);
}

/// True if a loading screen covers the game. There players do not notice slow frames.
bool IsCovered(World& world) {
  if (world.ActiveScene().name == "ClassicSplash") return true;
  for (const auto& curtain : world.FindAll<game::LoadingCurtain>())
    if (curtain->container->touch) return true;
  for (const auto& curtain : world.FindAll<classic::LevelLoader>())
    if (curtain->all->touch) return true;
  return false;
}

/// Prints the frames in which the main thread takes much longer than usual. Most of them compile
/// shaders or build a scene.
void FindLate(const Ride& ride, const Quality& quality) {
  // The picture is small, because this test is not about drawing pixels.
  constexpr int Width = 240, Height = 432;
  constexpr int Frames = 70 * 60;
  constexpr int FramesPerPicture = 3;  // only every third frame is drawn
  // A frame is slow if it takes this much longer than the frames around it, ms.
  constexpr double LeastDelay = 20;
  random::Seed(3);
  Window window({.title = "late", .mode = WindowMode::Offscreen, .width = Width, .height = Height});
  game::WholeGame game(
      {.level = ride.level, .hasPilot = true, .scene = ride.mode ? "ClassicSplash" : ""});
  auto& graphics = game.Get<Graphics>();
  graphics.quality = quality;
  graphics.SetTarget({.width = Width, .height = Height});
  InterfacePainter painter;
  painter.waitsForPhotos = false;
  std::vector<double> lengths, covered;
  for (int i = 0; i < Frames; ++i) {
    const double start = ThreadSeconds();
    const bool isDrawn = i % FramesPerPicture == 0;
    game.Frame(isDrawn);
    if (isDrawn) {
      painter.Draw(game.Interface().Paint(Width), window.Area());
      window.Swap();
      lengths.push_back(0);
      covered.push_back(IsCovered(game.game.world));
    }
    lengths.back() = std::max(lengths.back(), (ThreadSeconds() - start) * 1000);
  }
  double longestCovered = 0;
  std::string late;
  for (size_t i = 0; i + 2 < lengths.size(); ++i) {
    if (i < 2 || covered[i - 1] || covered[i]) {
      longestCovered = std::max(longestCovered, lengths[i]);
      continue;
    }
    std::array near{lengths[i - 2], lengths[i - 1], lengths[i + 1], lengths[i + 2]};
    std::ranges::sort(near);
    if (lengths[i] > near[1] + LeastDelay)
      late += fmt::format(", {:.0f} ms at {:.1f} s", lengths[i], double(i) * FramesPerPicture / 60);
  }
  fmt::print("{:<14}{:.0f} ms behind loading screens{}", ride.name, longestCovered, late);
  fmt::print("\n");
  std::fflush(stdout);
}

/// Prints how long a player waits for the next race: the waits that the game makes on purpose, and
/// the work of the main thread.
void LoadNext(const Ride& ride, const Quality& quality) {
  if (!ride.level) return;
  constexpr int Width = 240, Height = 432;
  random::Seed(3);
  Window window({.title = "next", .mode = WindowMode::Offscreen, .width = Width, .height = Height});
  Ridden game(ride);
  game.pilot.reset();
  auto& graphics = game.Get<Graphics>();
  graphics.quality = quality;
  graphics.SetTarget({.width = Width, .height = Height});
  InterfacePainter painter;
  const auto frame = [&] {
    const double start = ThreadSeconds();
    game.Frame(true);
    painter.Draw(game.Interface().Paint(Width), window.Area());
    window.Swap();
    return ThreadSeconds() - start;
  };
  for (int i = 0; i < 120; ++i) frame();
  const auto curtains = game.game.world.FindAll<game::LoadingCurtain>(true);
  const auto hides = [&] {
    const auto& curtain = curtains[0];
    return curtain->object.IsActive() && curtain->container->place.position.y <= 0;
  };
  std::string waits;
  for (int next = *ride.level + 1; next <= *ride.level + 3; ++next) {
    const double start = ThreadSeconds();
    game.Get<game::ILoadConductorService>().Load(next);
    double worked = ThreadSeconds() - start, seconds = worked;
    do {
      const double work = frame();
      worked += work;
      seconds += std::max<double>(work, Time::RealDelta());
    } while (hides());
    waits += fmt::format("  {:4.2f} s ({:3.0f} ms of work)", seconds, worked * 1000);
    for (int i = 0; i < 120; ++i) frame();
  }
  fmt::print("{:<14}{}\n", ride.name, waits);
  std::fflush(stdout);
}

}  // namespace

int main(int count, char** words) {
  const std::vector<std::string_view> wishes(words + 1, words + count);
  const auto has = [&](std::string_view word) { return std::ranges::count(wishes, word) > 0; };
  const bool hasChosen = std::ranges::any_of(Rides, has, &Ride::name);
  if (has("first")) setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
  const Quality quality = has("full") ? Quality::Full() : Quality::Lightest();
  for (const Ride& ride : Rides) {
    if (hasChosen && !has(ride.name)) continue;
    if (has("same"))
      Compare(ride);
    else if (has("pictures"))
      Draw(ride, quality);
    else if (has("late"))
      FindLate(ride, quality);
    else if (has("next"))
      LoadNext(ride, quality);
    else
      Simulate(ride, has("once") ? 1 : 3);
  }
}
