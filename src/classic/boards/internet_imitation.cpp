/*
 * Puts a connection test and a random wait in front of another platform's loads. Without a
 * connection, scores come back as null and names as nullopt, and the wrapped platform is not
 * asked.
 */
#include "classic/boards/internet_imitation.h"

#include "engine/async/wait.h"
#include "engine/device/network.h"
#include "engine/math.h"

namespace classic {

engine::Task<bool> InternetConnectionTester::Test() {
  if (!_network.IsReachable()) co_return false;
  if (_settings.Address.empty()) co_return true;
  const auto answer =
      co_await _network.Get(_settings.Address, static_cast<float>(_settings.Timeout));
  // A good status is not enough, since a Wi-Fi login page can answer with one too. The expected
  // text must also be in the body.
  co_return answer.IsGood() && answer.body.find(_settings.AnswerMustContain) != std::string::npos;
}

engine::Task<ISocialPlatform::Scores> InternetImitationSocialPlatform::LoadScores(BoardId board) {
  if (!co_await _connection.Test()) co_return nullptr;
  co_await Delay();
  co_return co_await _platform.LoadScores(std::move(board));
}

engine::Task<ISocialPlatform::Names> InternetImitationSocialPlatform::LoadNames(
    std::vector<std::string> ids, int day) {
  if (!co_await _connection.Test()) co_return std::nullopt;
  co_await Delay();
  co_return co_await _platform.LoadNames(std::move(ids), day);
}

engine::Task<> InternetImitationSocialPlatform::Delay() {
  co_await engine::RealSeconds(engine::looks::Range(_settings.minDelay, _settings.maxDelay));
}

}  // namespace classic
