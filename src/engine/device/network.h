// Network access: web requests that never delay a frame, and UDP datagrams.
//
//   WebAnswer answer = co_await network.Get("http://…/generate_204");
//   if (answer.IsGood()) …
//
// The game can run without a network. If the program was started with --no-network, nothing is
// sent.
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
  int status = 0;  // such as 204 or 404; 0: no answer
  std::string body;
  std::string error;  // the error if there is no answer
  bool IsGood() const { return status >= 200 && status < 300; }
};

class Network : public ITickable {
 public:
  explicit Network(bool isReachable = true);
  /// Cancels all running requests. Tasks that wait for them end without an error.
  ~Network() override;

  bool IsReachable() const { return _isReachable; }

  /// Sends a request to an http or https address. The task never fails. If the request fails, the
  /// answer contains the error.
  Task<WebAnswer> Get(std::string address, float timeout = 5);  // `timeout` is in seconds

  /// Finishes the tasks whose answers have arrived.
  void Tick() override;

 private:
  struct Request;
  bool _isReachable;
  std::vector<std::unique_ptr<Request>> _requests;
};

/// Returns the first IP address of a server name, such as "93.184.216.34". Blocks until the answer
/// is there. Throws if there is none.
std::string ResolveName(const std::string& host);

/// Exchanges UDP datagrams with one address. Throws on errors.
class UdpSocket {
 public:
  // `receiveTimeout` is in seconds.
  UdpSocket(const std::string& address, uint16_t port, float receiveTimeout);
  ~UdpSocket();
  UdpSocket(const UdpSocket&) = delete;

  void Send(std::span<const uint8_t> data);
  /// Waits for a datagram, copies it to `data` and returns its length.
  size_t Receive(std::span<uint8_t> data);

 private:
  int _socket;
};

}  // namespace engine
