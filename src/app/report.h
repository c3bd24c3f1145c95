// The report of a run: what happened, and how fast it ran.
#pragma once
#include <filesystem>

#include "engine/content/record.h"

namespace app {

/// A level that was started, and its result. If the player crashed and continued, the last result
/// counts.
struct ReportedLevel {
  RECORD(ReportedLevel);
  FIELD(std::string, name);
  FIELD(std::string, mode);
  FIELD(std::string, result);  // empty: still running
  FIELD(int, time) = 0;        // s
  FIELD(int, progress) = 0;    // percent of the path
};

struct Report {
  RECORD(Report);
  // Set by RaceWatch and GameLoop.
  FIELD(double, gameSeconds) = 0;
  FIELD(double, distance) = 0;  // m
  FIELD(double, topSpeed) = 0;  // m/s
  FIELD(int, place) = 0;        // 0: no race was finished
  FIELD(int, crashes) = 0;
  FIELD(int, revives) = 0;
  FIELD(int, overtakes) = 0;
  FIELD(int, money) = 0;
  FIELD(std::vector<ReportedLevel>, levels);
  // Set by the classic game, if it runs.
  FIELD(std::string, scene);   // the open scene
  FIELD(std::string, result);  // of the last run
  FIELD(int, gems) = 0;
  FIELD(int, tickets) = 0;
  // Set by RunReport.
  FIELD(int, errors) = 0;         // logged errors
  FIELD(double, frameMean) = 0;   // ms on the processor, without waiting for the screen
  FIELD(double, frameWorst) = 0;  // ms
  FIELD(double, realSeconds) = 0;
  FIELD(int, pictures) = 0;  // drawn frames
  // Highest number in any frame:
  FIELD(int, mostTriangles) = 0;
  FIELD(int, mostTrianglesInAllPasses) = 0;  // including shadows and reflections
  FIELD(int, mostDrawCalls) = 0;
  FIELD(double, peakMemory) = 0;  // MB
};

/// Measures the run. Writes the report every second and at the end, also after an error. So even a
/// crash leaves a report.
class RunReport {
 public:
  Report values;

  /// Only measures if `file` is empty.
  explicit RunReport(std::filesystem::path file);
  ~RunReport();
  RunReport(const RunReport&) = delete;

  void BeginFrame();
  /// Ends the measured frame. Call it before the window shows the frame.
  void EndFrame(bool wasDrawn);

 private:
  void Write();

  std::filesystem::path _file;
  double _start;           // s
  double _written;         // s
  double _frameBegin = 0;  // s on the processor
  double _frameSum = 0;    // s
  int _frames = 0;
};

}  // namespace app
