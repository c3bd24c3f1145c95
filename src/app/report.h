// The report of a run of the program: what happened in the game, and how fast the game ran.
#pragma once
#include <filesystem>

#include "engine/content/record.h"

namespace app {

/// A level that was started, and how it ended. A crash is only the result if the player did not
/// ride on afterwards.
struct ReportedLevel {
  RECORD(ReportedLevel);
  FIELD(std::string, name);
  FIELD(std::string, mode);
  FIELD(std::string, result);  // empty if the level is still running
  FIELD(int, time) = 0;        // time of the race, s
  FIELD(int, progress) = 0;    // how much of the level the player has ridden, percent
};

struct Report {
  RECORD(Report);
  // Set by RaceWatch and GameLoop.
  FIELD(double, gameSeconds) = 0;
  FIELD(double, distance) = 0;  // total distance, m
  FIELD(double, topSpeed) = 0;  // highest speed, m/s
  FIELD(int, place) = 0;        // place in the last race; 0 if no race was finished
  FIELD(int, crashes) = 0;
  FIELD(int, revives) = 0;
  FIELD(int, overtakes) = 0;
  FIELD(int, money) = 0;
  FIELD(std::vector<ReportedLevel>, levels);
  // Set by the classic game, if it runs.
  FIELD(std::string, scene);   // name of the open scene
  FIELD(std::string, result);  // result of the last run in the classic game
  FIELD(int, gems) = 0;        // gems that the player has
  FIELD(int, tickets) = 0;
  // Set by RunReport.
  FIELD(int, errors) = 0;         // number of logged errors
  FIELD(double, frameMean) = 0;   // average time that the processor needs for a frame, ms
  FIELD(double, frameWorst) = 0;  // longest time for a frame, ms
  FIELD(double, realSeconds) = 0;
  FIELD(int, pictures) = 0;  // number of drawn frames
  // Highest numbers of triangles and draw calls in a single frame.
  FIELD(int, mostTriangles) = 0;
  FIELD(int, mostTrianglesInAllPasses) = 0;  // includes shadows and reflections
  FIELD(int, mostDrawCalls) = 0;
  FIELD(double, peakMemory) = 0;  // highest use of memory, MB
};

/// Measures a run of the program. Writes the report every second and at the end. So there is a
/// report even if the program crashes.
class RunReport {
 public:
  Report values;

  /// If `file` is empty, measures the run but writes no report.
  explicit RunReport(std::filesystem::path file);
  ~RunReport();
  RunReport(const RunReport&) = delete;

  void BeginFrame();
  /// Ends the measurement of a frame. Call this before the window shows the frame.
  void EndFrame(bool wasDrawn);

 private:
  void Write();

  std::filesystem::path _file;
  double _start;           // time when the run began, s
  double _written;         // time when the report was last written, s
  double _frameBegin = 0;  // processor time that was used before the present frame, s
  double _frameSum = 0;    // processor time used for all frames together, s
  int _frames = 0;
};

}  // namespace app
