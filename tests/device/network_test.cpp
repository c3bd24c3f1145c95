/*
 * These tests run Network and UdpSocket against a Partner, a small server on the loopback address,
 * so they need no internet. Get returns a task at once, and Wait calls Tick as a game loop would
 * until the task is done. A Partner with an answer serves one client in its own thread, while a
 * silent one accepts nothing and lets the time limits run out.
 */
#include "engine/device/network.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/device/clock.h"

namespace engine {
namespace {

/// A server on this computer. It answers one request with a fixed text, or never, if the text is
/// empty.
class Partner {
 public:
  Partner(int kind, std::string answer = "") : _socket(socket(AF_INET, kind, 0)) {
    sockaddr_in here{};
    here.sin_family = AF_INET;
    here.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof here;
    // The port in the address is still 0, so the system picks a free one. Tests that run at the
    // same time therefore don't collide, and getsockname tells which port it became.
    bind(_socket, reinterpret_cast<sockaddr*>(&here), size);
    getsockname(_socket, reinterpret_cast<sockaddr*>(&here), &size);
    port = ntohs(here.sin_port);
    // Datagram sockets have no connections and cannot listen.
    if (kind == SOCK_STREAM) listen(_socket, 1);
    // Without a thread, the system still completes the connection of a client, but no answer ever
    // comes. This is how a silent server is imitated.
    if (!answer.empty())
      _server = std::thread([this, answer] {
        const int client = accept(_socket, nullptr, nullptr);
        char request[4096];
        const ssize_t length = recv(client, request, sizeof request, 0);
        // The request is stored before the answer is sent, so a test can look at it once the
        // answer has arrived.
        if (length > 0) seen.assign(request, static_cast<size_t>(length));
        // MSG_NOSIGNAL keeps a client that has already gone from ending the test program with
        // SIGPIPE.
        send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
        close(client);
      });
  }
  ~Partner() {
    // The thread waits in accept, so this blocks until a client has come. A Partner with an answer
    // therefore needs one request.
    if (_server.joinable()) _server.join();
    close(_socket);
  }
  std::string Address() const { return "http://127.0.0.1:" + std::to_string(port) + "/ip"; }
  int Socket() const { return _socket; }

  uint16_t port = 0;
  std::string seen;

 private:
  int _socket;
  std::thread _server;
};

WebAnswer Wait(Network& network, const Task<WebAnswer>& task) {
  const Stopwatch watch;
  // The limit of ten seconds keeps a task that never ends from stopping the whole test run.
  while (!task.IsDone() && watch.Seconds() < 10) {
    network.Tick();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return task.Result();
}

struct Networks : testing::Test {
  // A proxy from the environment could not reach the servers of this test, so requests must go
  // there directly.
  Networks() { setenv("no_proxy", "*", 1); }
  Network network;
};

TEST_F(Networks, an_answer_arrives_with_a_later_frame) {
  Partner good(SOCK_STREAM, "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\n127.0.0.1");
  Partner gone(SOCK_STREAM, "HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n");
  const auto first = network.Get(good.Address()), second = network.Get(gone.Address());
  EXPECT_FALSE(first.IsDone()) << "the answer must not come inside the call";
  EXPECT_EQ(Wait(network, first).body, "127.0.0.1");
  EXPECT_TRUE(first.Result().IsGood());
  // An answer with an error status is still an answer: its status is kept, but it is not good.
  EXPECT_EQ(Wait(network, second).status, 404);
  EXPECT_FALSE(second.Result().IsGood());
  EXPECT_NE(good.seen.find("Connection: close"), std::string::npos);
}

TEST_F(Networks, a_silent_server_ends_in_an_error_in_time) {
  const Partner silent(SOCK_STREAM);
  const Stopwatch watch;
  const WebAnswer late = Wait(network, network.Get(silent.Address(), 0.2f));
  // Status 0 means that no answer came at all, and the error text tells why.
  EXPECT_EQ(late.status, 0);
  EXPECT_FALSE(late.error.empty());
  // The lower limit is a little below 0.2, as two clocks may differ slightly.
  EXPECT_GE(watch.Seconds(), 0.19);
  EXPECT_LT(watch.Seconds(), 5);
  // Only web addresses are allowed. A local file must not be read this way.
  EXPECT_FALSE(Wait(network, network.Get("file:///etc/hostname")).IsGood());
  // The result is there without any Tick, so a Network made with false fails at once instead of
  // waiting.
  EXPECT_FALSE(Network(false).Get(silent.Address()).Result().IsGood());
}

TEST_F(Networks, the_game_closes_without_waiting_for_an_answer) {
  const Partner silent(SOCK_STREAM);
  const Stopwatch watch;
  {
    Network leaving;
    // The request could wait 30 seconds. The end of the block destroys the Network, which must
    // give it up.
    leaving.Get(silent.Address(), 30).Forget();
  }
  EXPECT_LT(watch.Seconds(), 10);
}

TEST(UdpSocket, sends_and_receives_or_gives_up_in_time) {
  // This Partner has no thread. The test itself plays the server through its socket.
  const Partner partner(SOCK_DGRAM);
  UdpSocket socket(ResolveName("localhost"), partner.port, 0.1f);
  const uint8_t question[48] = {27};
  socket.Send(question);
  uint8_t heard[64];
  sockaddr_in from{};
  socklen_t size = sizeof from;
  ASSERT_EQ(
      recvfrom(partner.Socket(), heard, sizeof heard, 0, reinterpret_cast<sockaddr*>(&from), &size),
      48);
  EXPECT_EQ(heard[0], 27);
  // The reply goes to the sender of the question. It is shorter than the buffer, so Receive must
  // return 8 and not 64.
  sendto(partner.Socket(), heard, 8, 0, reinterpret_cast<sockaddr*>(&from), size);
  EXPECT_EQ(socket.Receive(heard), 8u);

  const Stopwatch watch;
  // Nothing was sent this time, so Receive has to throw after its 0.1 seconds.
  EXPECT_THROW(socket.Receive(heard), std::runtime_error);
  EXPECT_GE(watch.Seconds(), 0.09);
  EXPECT_THROW(UdpSocket("no address", 1, 0.1f), std::runtime_error);
}

}  // namespace
}  // namespace engine
