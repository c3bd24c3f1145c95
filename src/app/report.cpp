/*
 * Measures the processor time between BeginFrame and EndFrame, and saves it with the other values
 * as JSON. EndFrame starts the regular writes, so none happen while no frame ends; the constructor
 * and destructor add one each.
 */
#include "app/report.h"

#include <sys/resource.h>
#include <time.h>

#include <algorithm>
#include <cmath>

#include "engine/device/files.h"
#include "engine/log.h"

namespace app {
namespace {

constexpr double WriteEvery = 1;  // time between two updates of the report's file, s

double Seconds(clockid_t clock) {
  timespec now;
  clock_gettime(clock, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}
double Thousandths(double value) {
  return std::round(value * 1000) / 1000;
}

}  // namespace

// `_start` is declared before `_written`, so it is already set when `_written` copies it.
RunReport::RunReport(std::filesystem::path file)
    : _file(std::move(file)), _start(Seconds(CLOCK_MONOTONIC)), _written(_start) {
  Write();  // finds out at once whether the file can be written, not only after the race
}

RunReport::~RunReport() {
  Write();
}

void RunReport::BeginFrame() {
  _frameBegin = Seconds(CLOCK_THREAD_CPUTIME_ID);
}

void RunReport::EndFrame(bool wasDrawn) {
  // This clock counts only the calling thread's processor time, so BeginFrame must run on the same
  // thread. Time spent waiting is left out.
  const double length = Seconds(CLOCK_THREAD_CPUTIME_ID) - _frameBegin;
  _frameSum += length;
  ++_frames;
  values.frameWorst = std::max(values.frameWorst, Thousandths(length * 1000));
  values.pictures += wasDrawn;
  if (Seconds(CLOCK_MONOTONIC) - _written >= WriteEvery) Write();
}

void RunReport::Write() {
  _written = Seconds(CLOCK_MONOTONIC);
  rusage usage{};
  getrusage(RUSAGE_SELF, &usage);
  values.errors = engine::log::ErrorCount();
  values.frameMean = _frames ? Thousandths(_frameSum / _frames * 1000) : 0;
  values.realSeconds = Thousandths(_written - _start);
  // Linux gives `ru_maxrss` in KB: 204800 becomes 200 MB.
  values.peakMemory = Thousandths(static_cast<double>(usage.ru_maxrss) / 1024);
  // The values above are brought up to date even when no file is written.
  if (_file.empty()) return;
  Report rounded = values;  // a copy, because `values` must stay exact
  for (double* value : {&rounded.gameSeconds, &rounded.distance, &rounded.topSpeed})
    *value = Thousandths(*value);
  try {
    if (_file.has_parent_path()) std::filesystem::create_directories(_file.parent_path());
    engine::WriteWholeFile(_file, engine::ToJson(rounded, engine::JsonStyle::Pretty) + "\n");
  } catch (const std::exception& error) {
    engine::log::Error("the report can't be written: {}", error.what());
    // The empty path stops all later writes, so the failure is logged once while measuring goes
    // on.
    _file.clear();
  }
}

}  // namespace app
