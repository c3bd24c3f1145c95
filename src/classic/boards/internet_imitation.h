// Makes leaderboards on this device behave like an online service. Answers take time, and fail
// without a connection. Reported scores arrive at once.
#pragma once
#include "classic/boards/local_platform.h"

namespace engine {
class Network;
}

namespace classic {

struct TestConnectionSettings {
  RECORD(TestConnectionSettings);
  /// Address of the server used to test the connection. If empty, the device's own connection state
  /// is used.
  FIELD(std::string, Address);
  FIELD(int, Timeout) = 7;  // longest wait for an answer, s
  FIELD(std::string, AnswerMustContain) = "\"origin\":";
};
/// Settings of the simulated online leaderboards.
struct AndroidSocialSettings {
  static constexpr auto Key = "android_social_settings";
  RECORD(AndroidSocialSettings);
  FIELD(float, minDelay) = 0.55f;  // shortest delay of an answer, s
  FIELD(float, maxDelay) = 2.3f;
  FIELD(classic::TestConnectionSettings, TestConnectionSettings);
};

/// Tests whether there is an internet connection.
class InternetConnectionTester {
 public:
  InternetConnectionTester(engine::Network& network, const AndroidSocialSettings& settings)
      : _network(network), _settings(settings.TestConnectionSettings) {}
  engine::Task<bool> Test();

 private:
  engine::Network& _network;
  const TestConnectionSettings& _settings;
};

class InternetImitationSocialPlatform final : public ISocialPlatform {
 public:
  InternetImitationSocialPlatform(AndroidLocalSocialPlatform& platform, engine::Network& network,
                                  const AndroidSocialSettings& settings)
      : _platform(platform), _settings(settings), _connection(network, settings) {}

  engine::Task<Scores> LoadScores(BoardId board) override;
  engine::Task<Names> LoadNames(std::vector<std::string> ids, int day) override;
  void ReportScore(const BoardId& board, int64_t score) override {
    _platform.ReportScore(board, score);
  }
  void BeginTourney(const BoardId& board) override { _platform.BeginTourney(board); }

 private:
  engine::Task<> Delay();

  ISocialPlatform& _platform;
  const AndroidSocialSettings& _settings;
  InternetConnectionTester _connection;
};

}  // namespace classic
