// What happened in a run of the program, for whoever was not there to see it.
#pragma once
#include <filesystem>

#include "engine/content/record.h"

namespace app {

/// A level that was begun, and how it ended: after falls that were forgiven the last word counts.
struct ReportedLevel {
  RECORD(ReportedLevel);
  FIELD(std::string, name);
  FIELD(std::string, mode);
  FIELD(std::string, result);  // empty: it goes on, or nobody has told
  FIELD(int, time) = 0;        // s
  FIELD(int, progress) = 0;    // percent of its way
};

struct Report {
  RECORD(Report);
  // Set by the game.
  FIELD(double, gameSeconds) = 0;
  FIELD(double, distance) = 0;  // m
  FIELD(double, topSpeed) = 0;  // m/s
  FIELD(int, place) = 0;        // 0: no race was finished
  FIELD(int, crashes) = 0;
  FIELD(int, revives) = 0;
  FIELD(int, overtakes) = 0;
  FIELD(int, money) = 0;
  FIELD(std::vector<ReportedLevel>, levels);
  // Set by the classic game, when that is the one that runs.
  FIELD(std::string, scene);   // open now
  FIELD(std::string, result);  // of the last run
  FIELD(int, gems) = 0;
  FIELD(int, tickets) = 0;
  // Set by RunReport.
  FIELD(int, errors) = 0;         // lines logged as errors
  FIELD(double, frameMean) = 0;   // ms on the processor, without the wait for the screen
  FIELD(double, frameWorst) = 0;  // ms
  FIELD(double, realSeconds) = 0;
  FIELD(int, pictures) = 0;  // drawn
  // The most of any picture:
  FIELD(int, mostTriangles) = 0;
  FIELD(int, mostTrianglesInAllPasses) = 0;  // with those for shadows and reflections
  FIELD(int, mostDrawCalls) = 0;
  FIELD(double, peakMemory) = 0;  // MB
};

/// Measures the run and writes the report when it goes, also when an error ends the run. It is
/// written every second meanwhile, so even a crash leaves the last one.
class RunReport {
 public:
  Report values;

  /// Without a file it only measures.
  explicit RunReport(std::filesystem::path file);
  ~RunReport();
  RunReport(const RunReport&) = delete;

  void BeginFrame();
  /// Before the picture is handed to the screen.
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
