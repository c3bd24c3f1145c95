// Measures how much time traffic needs, finds faults in long rides, and takes pictures.
//
//   bench_traffic cost                       60 cars, then 100 other road objects as well
//   bench_traffic ride --minutes 10          rides through the levels and counts cars
//   bench_traffic gaps                       checks that every level always leaves a way through
//   bench_traffic lights --out out/lights.png  cars that drive, brake and blink, seen from behind
//   bench_traffic look --level 20 --out out/traffic.png --from 4 --count 8 --every 0.1
//                                            pictures of one ride side by side
#include <fmt/core.h>
#include <sys/resource.h>

#include <cstring>

#include "../tests/traffic/road_stage.h"
#include "../tests/traffic/way_through.h"
#include "engine/content/resources.h"
#include "engine/device/window.h"
#include "engine/log.h"
#include "options.h"
#include "road/road_barrier.h"
#include "road/road_layout.h"
#include "road/train.h"

using namespace engine;
using namespace game;

namespace {

// Only the processor time of the calling thread counts, so waiting and the work of other threads
// are left out. 2 s and 500000 ns give 2000.5.
double WorkedMilliseconds() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return time.tv_sec * 1e3 + time.tv_nsec * 1e-6;
}

size_t MemoryInUse() {  // returns how much memory the program uses, kB
  FILE* file = std::fopen("/proc/self/statm", "r");
  size_t all = 0, resident = 0;
  // The second number is the resident size in pages. The factor below takes a page as 4 kB, so 256
  // pages give 1024 kB.
  if (std::fscanf(file, "%zu %zu", &all, &resident) != 2) resident = 0;
  std::fclose(file);
  return resident * 4;
}

/// Returns how long a frame takes, ms. This is the shortest of several measurements.
double FrameCost(RoadStage& stage) {
  // Each run is averaged over 60 frames, and the best run counts, because interruptions can only
  // make a run longer. The world moves on by 1200 frames in each call, so a later measurement
  // starts from a later state.
  constexpr int Runs = 20, Frames = 60;
  double least = 1e9;
  for (int run = 0; run < Runs; ++run) {
    const double start = WorkedMilliseconds();
    for (int i = 0; i < Frames; ++i) stage.game.world.Frame(false);
    least = std::min(least, (WorkedMilliseconds() - start) / Frames);
  }
  return least;
}

/// Adds many gates, rolling stones, trains and crates, more than on any real road. All of them
/// move.
void PutThings(RoadStage& stage) {
  // Creates an object and waits for it. Places are 9 m apart and begin at 60 m, so number 74
  // stands at 726 m. Callers that pass 2 * i get gaps of 18 m.
  const auto put = [&](const char* address, int i, float x) {
    const float z = 60 + 9.f * static_cast<float>(i);
    return stage.factory->Create(address, nullptr, Pose{{x, 0, z}}).Result();
  };
  for (int i = 0; i < 75; ++i) put(i % 2 ? "Loose/crate" : "Loose/barrel", i, 3.6f);
  for (int i = 0; i < 12; ++i)
    put("RoadBarrier", 2 * i, 4.7f)->Get<RoadBarrier>()->Startup({.OpenFor = 0, .ShutFor = 0});
  for (int i = 0; i < 11; ++i) put("Boulder", 2 * i, -14);
  const auto* plan = stage.game.services.Get<Resources>().Load<RoadPlan>("levels/roads/desert");
  const RoadLayout road(*plan, "desert");
  // The tracks are static so that they outlive this function while the trains ride on them. Room
  // for both is reserved first, because a vector that grows would move the first track after its
  // train has departed.
  static std::vector<RailTrack> tracks;
  tracks.reserve(2);
  for (int i = 0; i < 2; ++i) {
    const float from = 300 + 60.f * static_cast<float>(i);
    tracks.push_back(RailTrack::In(road, from, from + 270, 20 + 6.f * static_cast<float>(i)));
    stage.factory->CreateTrain(Pose{}).Result()->Get<Train>()->Depart(tracks.back());
  }
}

// The level is copied and its traffic options are cleared, so the cars counted are the ones
// created here. The cost of the bare level is measured first and subtracted from the later
// results.
void MeasureCost() {
  RoadStage stage;
  auto level = stage.Level(30);
  level.NewTrafficSettings.Options.clear();
  stage.Open(level);
  stage.PutPlayer(1.5f, 0);
  const double without = FrameCost(stage);
  for (const int cars : {17, 60}) {
    // Tops up to the wanted number, so the second round adds to the cars that are still out. Car
    // 17 is odd, so it is oncoming, at x -6.5 and z 304.
    while (static_cast<int>(stage.spawner->ActiveUnits().size()) < cars) {
      const int i = static_cast<int>(stage.spawner->ActiveUnits().size());
      const bool isOncoming = i % 2;
      stage.spawner
          ->CreateCar({isOncoming ? -6.5f : 1.5f, 0, 100 + 12.f * static_cast<float>(i)},
                      isOncoming ? Direction::Backward : Direction::Forward, 1, i * 7)
          .Result();
    }
    const double with = FrameCost(stage);
    fmt::print("{} cars: {:.3f} ms a frame (the level without them {:.3f})\n", cars, with - without,
               without);
  }
  // The cars stay on the road, so the last result covers them and the things together.
  PutThings(stage);
  fmt::print("and 100 things: {:.3f} ms a frame\n", FrameCost(stage) - without);
}

// Time is counted in ridden frames, 60 to a second, not by a clock. It is checked only between
// levels, so the last ride is always finished and the total can exceed `minutes`.
void RideOn(double minutes) {
  constexpr float Sight = 250;  // cars are visible up to this distance, m
  RoadStage stage;
  size_t mostOut = 0, mostWaiting = 0;
  double passed = 0;
  // Taken after the stage is built but before a level is opened, so the growth printed at the end
  // comes from the rides.
  const size_t before = MemoryInUse();
  for (int number = 0; passed < minutes * 60; number = (number + 1) % 60) {
    const auto& level = stage.Level(number);
    stage.Open(level);
    // Four speeds take turns: 45, 70, 95 and 120 m/s. As 60 is divisible by 4, a level meets the
    // same speed in every round.
    const float speed = 45 + 75 * float(number % 4) / 3;
    size_t out = 0;
    int frames = 0, empty = 0, inSight = 0;
    while (stage.player->transform.Position().z < level.FinishDistance()) {
      stage.Ride(speed);
      ++frames;
      out = std::max(out, stage.spawner->ActiveUnits().size());
      mostWaiting = std::max(mostWaiting, stage.spawner->pool->Count());
      const auto ahead = std::ranges::count_if(stage.spawner->ActiveUnits(), [&](const auto& car) {
        const float way = car->CarPosition().z - stage.player->transform.Position().z;
        return way > 0 && way < Sight;
      });
      // Adds up the cars of all frames; divided by the frames, this gives the average in sight.
      // `empty` counts the frames in which there were none.
      inSight += int(ahead);
      empty += ahead == 0;
    }
    passed += frames / 60.;
    mostOut = std::max(mostOut, out);
    int again = 0;
    for (const auto& stream : stage.game.services.Get<TrafficFactory>().Traffic())
      again += static_cast<TrafficStream&>(*stream).TimesThrough();
    fmt::print(
        "level {:2} at {:3.0f} m/s: at most {:2} out, {:4.1f} in sight, {:4.1f} s without cars, "
        "patterns used up {}, {} errors, {} MB\n",
        number, speed, out, double(inSight) / frames, empty / 60., again, log::ErrorCount(),
        MemoryInUse() / 1024);
  }
  fmt::print("{:.1f} minutes: at most {} cars out, {} waiting; memory {} -> {} MB; {} errors\n",
             passed / 60, mostOut, mostWaiting, before / 1024, MemoryInUse() / 1024,
             log::ErrorCount());
}

/// Rides each level at many speeds. Checks that there is always a way through the traffic.
void LookForGaps() {
  RoadStage stage;
  int blocked = 0;
  for (int number = 0; number < 60; ++number) {
    const auto& level = stage.Level(number);
    std::string where;
    int withoutSteering = 0;
    // Whole steps of 10 are exact in a float, so 130 is included. That makes the ten rides named
    // in the printed line.
    for (float speed = 40; speed <= 130; speed += 10) {
      stage.Open(level, 12);  // the player rides so far to the side that no car reacts
      // Two searches follow the same ride. The second gets 0 as its reach, and its result tells
      // whether the ride needs steering.
      WayThrough way(level.LineCount), straight(level.LineCount, 0);
      bool isStraightOpen = true;
      float z = 0;
      do {
        stage.Ride(speed);
        z = stage.player->transform.Position().z;
        isStraightOpen = isStraightOpen && straight.Ride(z, *stage.spawner);
        // In a do loop, `continue` goes to the condition below, so the finish is still checked. A
        // blocked ride is noted once and then given up.
        if (way.Ride(z, *stage.spawner)) continue;
        where += fmt::format("  {:.0f} m at {:.0f} m/s", z - float(level.StartDistance), speed);
        ++blocked;
        break;
      } while (z < level.FinishDistance());
      withoutSteering += isStraightOpen;
    }
    fmt::print("level {:2}: {}, {} of 10 rides need no steering\n", number,
               where.empty() ? "open" : where, withoutSteering);
  }
  fmt::print("{} rides were blocked\n", blocked);
}

void Look(const Options& options) {
  int width = 360, height = 640;
  options.Size(width, height);
  const int count = int(options.Number("count", 6));
  Window window(
      {.title = "traffic", .mode = WindowMode::Offscreen, .width = width, .height = height});
  RoadStage stage;
  stage.game.services.Get<Graphics>().SetTarget({.width = width, .height = height});
  stage.Open(stage.Level(int(options.Number("level", 20))), options.Number("x", 1.5f));
  stage.game.services.Get<Graphics>().hero = stage.player;
  Picture strip{width * count, height, {}};
  // A pixel takes 3 bytes. Six pictures of 360 by 640 make a strip of 2160 by 640, which is
  // 4147200 bytes.
  strip.pixels.resize(size_t(strip.width) * strip.height * 3);
  const auto frames = [&](const char* name, float otherwise) {
    return int(std::lround(options.Number(name, otherwise) * 60));
  };
  for (int frame = 0, taken = 0; taken < count; ++frame) {
    // With --from 4 the first picture is due at frame 240. At 0.1 s apart the next ones follow at
    // frames 246 and 252.
    const int since = frame - frames("from", 4);
    // The lower bound of 1 keeps an interval that rounds to no frames from dividing by zero.
    const bool isTaken = since >= 0 && since % std::max(1, frames("every", 0.1f)) == 0;
    stage.Ride(options.Number("speed", 70), isTaken || since == -1);
    if (!isTaken) continue;
    const Picture picture = window.ReadPicture();
    // Copied row by row, because a row of the strip is longer than a row of the picture. The
    // second picture begins 360 pixels into each row.
    for (int y = 0; y < picture.height; ++y)
      std::memcpy(&strip.pixels[(size_t(y) * strip.width + taken * picture.width) * 3],
                  &picture.pixels[size_t(y) * picture.width * 3], size_t(picture.width) * 3);
    ++taken;
  }
  strip.SavePng(options.Text("out", "traffic.png"));
}

/// Shows cars that drive, brake, signal left and signal right, from left to right.
void ShowLights(const Options& options) {
  Window window({.title = "lights", .mode = WindowMode::Offscreen, .width = 900, .height = 1600});
  RoadStage stage;
  stage.game.services.Get<Graphics>().SetTarget({.width = 900, .height = 1600});
  auto level = stage.Level(int(options.Number("level", 20)));
  level.NewTrafficSettings.Options.clear();
  stage.Open(level, -4);
  const float z = float(level.StartDistance) + 200;
  stage.PutPlayer(-4, z - 6);
  // The cars stand at x -8.5, -5.5, -2.5 and 0.5, evenly around the player at -4. The second gets
  // 0 where the others get 1, which makes it the one that brakes.
  for (int i = 0; i < 4; ++i) {
    const auto car = stage.spawner
                         ->CreateCar({-8.5f + 3.f * float(i), 0, z}, Direction::Forward,
                                     i == 1 ? 0 : 1, 1000 * i + 1)
                         .Result();
    if (i > 1) car->Lights().Blink(i == 2 ? CarSide::Left : CarSide::Right);
  }
  // The first 41 frames give the lights about 0.7 s to develop. Only the last two pass true, just
  // before the picture is read.
  for (int frame = 0; frame < 43; ++frame) stage.game.world.Frame(frame > 40);
  window.ReadPicture().SavePng(options.Text("out", "traffic.png"));
}

}  // namespace

int main(int argc, char** argv) {
  // Writes out each line as soon as it ends, even into a file or a pipe, so a long ride can be
  // followed.
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  const Options options(argc, argv);
  if (options.first == "ride")
    RideOn(options.Number("minutes", 10));
  else if (options.first == "gaps")
    LookForGaps();
  else if (options.first == "lights")
    ShowLights(options);
  else if (options.first == "look")
    Look(options);
  else
    MeasureCost();
}
