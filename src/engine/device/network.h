// The way out of the device: web requests that never hold up a frame, and small datagrams.
//
//   WebAnswer answer = co_await network.Get("http://…/generate_204");
//   if (answer.IsGood()) …
//
// What the game needs lies on the device, so the network counts as reachable unless a run says no
// (--no-network); then nothing is sent at all.
#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/async/task.h"
#include "engine/container/container.h"

namespace engine {

struct WebAnswer {
  int status = 0;  // 204, 404, …; 0: there was no answer
  std::string body;
  std::string error;  // why there was none
  bool IsGood() const { return status >= 200 && status < 300; }
};

class Network : public ITickable {
 public:
  explicit Network(bool isReachable = true);
  /// Requests that still run are given up; whoever awaits them ends quietly.
  ~Network() override;

  bool IsReachable() const { return _isReachable; }

  /// http and https only. Every request has its own connection. A failure is an answer, too: the
  /// task itself never fails.
  Task<WebAnswer> Get(std::string address, float timeout = 5);  // s

  /// Hands out the answers that came.
  void Tick() override;

 private:
  struct Request;
  bool _isReachable;
  std::vector<std::unique_ptr<Request>> _requests;
};

/// The first address of a name, "93.184.216.34". Waits for the answer; throws if there is none.
std::string ResolveName(const std::string& host);

/// Datagrams to one partner and back. Errors are thrown.
class UdpSocket {
 public:
  UdpSocket(const std::string& address, uint16_t port, float receiveTimeout);  // s
  ~UdpSocket();
  UdpSocket(const UdpSocket&) = delete;

  void Send(std::span<const uint8_t> data);
  /// Waits for one datagram and answers its length.
  size_t Receive(std::span<uint8_t> data);

 private:
  int _socket;
};

}  // namespace engine
