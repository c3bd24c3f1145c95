// The report of a run of the program: what happened in the game, and how fast the game ran.
#pragma once
#include <filesystem>

#include "engine/content/record.h"

namespace app {

/// A level that was started, and its result. If the player crashed and continued, only the last
/// result counts.
struct ReportedLevel {
  RECORD(ReportedLevel);
  FIELD(std::string, name);
  FIELD(std::string, mode);
  FIELD(std::string, result);  // empty if the level is still running
  FIELD(int, time) = 0;        // s
  FIELD(int, progress) = 0;    // percent of the level's length
};

struct Report {
  RECORD(Report);
  // Set by RaceWatch and GameLoop.
  FIELD(double, gameSeconds) = 0;
  FIELD(double, distance) = 0;  // m
  FIELD(double, topSpeed) = 0;  // m/s
  FIELD(int, place) = 0;        // 0 if no race was finished
  FIELD(int, crashes) = 0;
  FIELD(int, revives) = 0;
  FIELD(int, overtakes) = 0;
  FIELD(int, money) = 0;
  FIELD(std::vector<ReportedLevel>, levels);
  // Set by the classic game, if it runs.
  FIELD(std::string, scene);   // name of the open scene
  FIELD(std::string, result);  // result of the last run
  FIELD(int, gems) = 0;
  FIELD(int, tickets) = 0;
  // Set by RunReport.
  FIELD(int, errors) = 0;         // number of logged errors
  FIELD(double, frameMean) = 0;   // time of the processor, without waiting for the screen, ms
  FIELD(double, frameWorst) = 0;  // ms
  FIELD(double, realSeconds) = 0;
  FIELD(int, pictures) = 0;  // number of drawn frames
  // The highest numbers in any frame:
  FIELD(int, mostTriangles) = 0;
  FIELD(int, mostTrianglesInAllPasses) = 0;  // including shadows and reflections
  FIELD(int, mostDrawCalls) = 0;
  FIELD(double, peakMemory) = 0;  // MB
};

/// Measures a run. Writes the report every second and at the end, also after an error. So there is
/// a report even if the program crashes.
class RunReport {
 public:
  Report values;

  /// If `file` is empty, only measures and writes no report.
  explicit RunReport(std::filesystem::path file);
  ~RunReport();
  RunReport(const RunReport&) = delete;

  void BeginFrame();
  /// Ends the measurement of a frame. Call this before the window shows the frame.
  void EndFrame(bool wasDrawn);

 private:
  void Write();

  std::filesystem::path _file;
  double _start;           // s
  double _written;         // s
  double _frameBegin = 0;  // time on the processor when the frame began, s
  double _frameSum = 0;    // s
  int _frames = 0;
};

}  // namespace app
