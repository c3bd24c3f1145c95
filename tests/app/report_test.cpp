/*
 * Checks that measurements reach run.json even when the run ends badly: by an exception that
 * unwinds the writer, or by an exit that skips its destructor. Each test lets the writer finish
 * first, then parses the file back.
 */
#include "app/report.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "engine/device/files.h"
#include "support/folder.h"

using app::Report;
using app::RunReport;

namespace {
Report Read(const test::Folder& folder) {
  return engine::FromJson<Report>(*engine::ReadWholeFile(folder.path / "run.json"), "run.json");
}
}  // namespace

TEST(RunReport, is_written_even_if_an_error_ends_the_run) {
  const test::Folder folder;
  try {
    RunReport report(folder.path / "run.json");
    report.values.distance = 812.5;
    for (int frame = 0; frame < 4; ++frame) {
      report.BeginFrame();
      // The volatile counter keeps the compiler from dropping the loop, so each frame takes
      // measurable time.
      for (volatile int work = 0; work < 100'000; work = work + 1) {
      }
      // True for frames 0 and 2, hence two pictures.
      report.EndFrame(frame % 2 == 0);
    }
    throw std::runtime_error("the road is gone");
  } catch (const std::runtime_error&) {
  }
  const Report report = Read(folder);
  EXPECT_EQ(report.distance, 812.5);
  EXPECT_EQ(report.pictures, 2);
  EXPECT_GT(report.frameMean, 0);
  EXPECT_GE(report.frameWorst, report.frameMean);
  EXPECT_GT(report.peakMemory, 1);
}

TEST(RunReport, is_still_there_after_a_crash) {
  const test::Folder folder;
  const pid_t run = fork();
  if (run == 0) {
    RunReport report(folder.path / "run.json");
    report.values.crashes = 3;
    report.BeginFrame();
    std::this_thread::sleep_for(std::chrono::milliseconds(1010));
    report.EndFrame(false);
    // Skips destructors, so the count must have been saved before this point.
    _exit(1);
  }
  waitpid(run, nullptr, 0);
  EXPECT_EQ(Read(folder).crashes, 3);
}
