#include "core/date_providers.h"

#include <fmt/format.h>

#include <array>
#include <atomic>
#include <thread>

#include "engine/device/network.h"
#include "engine/log.h"

namespace game {

namespace {

constexpr const char* Server = "pool.ntp.org";
constexpr uint16_t Port = 123;
constexpr float AnswerTimeout = 0.3f;     // how long the game waits for the server's answer, s
constexpr double PauseAfterFailure = 60;  // time until the game asks again after a failure, s

// Parts of a message of SNTP, the Simple Network Time Protocol.
constexpr size_t MessageSize = 48;  // length of a request and of an answer, bytes
// First byte of a request: protocol version 3, sent by a client.
constexpr uint8_t ClientRequest = 0x1B;
constexpr uint8_t ModeMask = 7, ServerMode = 4;
// Position of the server's time in an answer, bytes. This time is in seconds since 1900.
constexpr size_t TransmitTimeOffset = 40;
constexpr int64_t SecondsFrom1900To1970 = 2'208'988'800;

engine::Date AskServer() {
  std::array<uint8_t, MessageSize> message{ClientRequest};
  engine::UdpSocket socket(engine::ResolveName(Server), Port, AnswerTimeout);
  socket.Send(message);
  const size_t length = socket.Receive(message);
  return UtcDateProvider::ReadAnswer(std::span(message).first(length));
}

}  // namespace

struct UtcDateProvider::Request {
  std::atomic<bool> isDone = false;
  engine::Date date;
  std::string error;
};

UtcDateProvider::UtcDateProvider(engine::Network& network) : UtcDateProvider(network, AskServer) {}
UtcDateProvider::UtcDateProvider(engine::Network& network, Query query)
    : _network(network), _query(std::move(query)) {}

engine::Date UtcDateProvider::ReadAnswer(std::span<const uint8_t> answer) {
  if (answer.size() != MessageSize)
    throw std::runtime_error(fmt::format("the answer has {} bytes", answer.size()));
  if ((answer[0] & ModeMask) != ServerMode)
    throw std::runtime_error("the answer does not come from a time server");
  uint32_t seconds = 0;
  for (size_t i = 0; i < 4; ++i) seconds = seconds << 8 | answer[TransmitTimeOffset + i];
  if (seconds == 0) throw std::runtime_error("the server does not know the time");
  return engine::Date::FromUnix((seconds - SecondsFrom1900To1970) * 1000);
}

engine::Date UtcDateProvider::Date() {
  TakeAnswer();
  const double passed = _sinceNetworkTime.Seconds();
  if (!_networkTime.IsSet() || passed >= cacheLifetime) Ask();
  return _networkTime.IsSet() ? _networkTime.PlusSeconds(passed) : engine::Date::UtcNow();
}

bool UtcDateProvider::IsUnsure() {
  Date();
  return !_networkTime.IsSet() && _request;
}

void UtcDateProvider::Ask() {
  const bool isPausing = _hasFailed && _sinceFailure.Seconds() < PauseAfterFailure;
  if (_request || isPausing) return;
  if (!_network.IsReachable()) {
    _networkTime = {};
    return;
  }
  _request = std::make_shared<Request>();
  std::thread([request = _request, query = _query] {
    try {
      request->date = query();
    } catch (const std::exception& error) {
      request->error = error.what();
    }
    request->isDone = true;
  }).detach();
}

void UtcDateProvider::TakeAnswer() {
  if (!_request || !_request->isDone) return;
  const auto request = std::move(_request);
  _hasFailed = !request->error.empty();
  if (_hasFailed) {
    engine::log::Warning("UTC Provider: failed to acquire date: {}", request->error);
    _networkTime = {};
    _sinceFailure.Restart();
  } else {
    engine::log::Info("UTC Provider: internet date: {}", request->date.Text());
    _networkTime = request->date;
    _sinceNetworkTime.Restart();
  }
}

}  // namespace game
