/*
 * Runs web requests on worker threads, and offers a blocking name lookup and a UDP socket. Get
 * stores a Request and starts its thread, which runs Ask, keeps the answer and then sets `isDone`.
 * Tick collects such requests and finishes their tasks, so waiting code continues from Tick and
 * not on the worker. The socket functions block their caller and turn `errno` into exceptions
 * through Fail.
 */
#include "engine/device/network.h"

#include <arpa/inet.h>
#include <curl/curl.h>
#include <fmt/format.h>
#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <system_error>
#include <thread>

namespace engine {

namespace {

constexpr size_t LongestBody = 4 << 20;  // bytes; a longer answer from a server counts as an error

// curl calls this for each piece of the body. Returning less than the size of the piece makes curl
// stop with an error, so a body of exactly 4,194,304 bytes still passes and one more byte fails
// the request.
size_t KeepBody(char* data, size_t size, size_t count, void* to) {
  auto& body = *static_cast<std::string*>(to);
  if (body.size() + size * count > LongestBody) return 0;
  body.append(data, size * count);
  return size * count;
}

/// Sends a request. Returns when the answer is complete, when the time is up, or when `isGivenUp`
/// is set.
WebAnswer Ask(const std::string& address, float timeout, const std::atomic<bool>& isGivenUp) {
  WebAnswer answer;
  CURL* request = curl_easy_init();
  char error[CURL_ERROR_SIZE] = "";
  curl_easy_setopt(request, CURLOPT_URL, address.c_str());
  curl_easy_setopt(request, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(request, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(request, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(request, CURLOPT_MAXREDIRS, 5L);
  // Limits the whole transfer, so 5 becomes 5000 ms. curl takes 0 as no limit.
  curl_easy_setopt(request, CURLOPT_TIMEOUT_MS, static_cast<long>(timeout * 1000));
  // Keeps curl from using signals, which can disturb other threads.
  curl_easy_setopt(request, CURLOPT_NOSIGNAL, 1L);
  // Does not wait for the lookup of a server name when the game ends.
  curl_easy_setopt(request, CURLOPT_QUICK_EXIT, 1L);
  curl_easy_setopt(request, CURLOPT_ERRORBUFFER, error);
  curl_easy_setopt(request, CURLOPT_WRITEFUNCTION, KeepBody);
  curl_easy_setopt(request, CURLOPT_WRITEDATA, &answer.body);
  curl_slist* headers = curl_slist_append(nullptr, "Connection: close");
  curl_easy_setopt(request, CURLOPT_HTTPHEADER, headers);

  // Uses curl's "multi" functions, because they return often enough to check `isGivenUp`.
  CURLM* line = curl_multi_init();
  curl_multi_add_handle(line, request);
  int running = 1;
  // Each poll waits at most 50 ms, which bounds how long a set `isGivenUp` goes unnoticed here.
  while (running && !isGivenUp && curl_multi_perform(line, &running) == CURLM_OK)
    if (running) curl_multi_poll(line, nullptr, 0, 50, nullptr);
  int waiting = 0;
  // There is a message only if the transfer has ended. Without one, `status` stays 0 and the error
  // is "given up".
  const CURLMsg* end = curl_multi_info_read(line, &waiting);
  long status = 0;
  if (end && end->data.result == CURLE_OK)
    curl_easy_getinfo(request, CURLINFO_RESPONSE_CODE, &status);
  else
    answer.error = error[0] ? error : end ? curl_easy_strerror(end->data.result) : "given up";
  answer.status = static_cast<int>(status);
  // The request must leave `line` before either is cleaned up. curl does not copy the header list,
  // so that is freed last.
  curl_multi_remove_handle(line, request);
  curl_multi_cleanup(line);
  curl_easy_cleanup(request);
  curl_slist_free_all(headers);
  return answer;
}

[[noreturn]] void Fail(const std::string& what) {
  // A receive timeout arrives as EAGAIN and is reported as ETIMEDOUT.
  const int error = errno == EAGAIN ? ETIMEDOUT : errno;
  throw std::system_error(error, std::generic_category(), what);
}

}  // namespace

struct Network::Request {
  TaskSource<WebAnswer> source;
  WebAnswer answer;
  std::atomic<bool> isDone = false;
  std::atomic<bool> isGivenUp = false;
  std::thread worker;

  // Sets the flag before joining, or the join could last until the request times out. The worker
  // uses the other members, so it must end before they are destroyed.
  ~Request() {
    isGivenUp = true;
    if (worker.joinable()) worker.join();
  }
};

Network::Network(bool isReachable) : _isReachable(isReachable) {}
// Stands here because destroying `_requests` needs the complete Request type.
Network::~Network() = default;

Task<WebAnswer> Network::Get(std::string address, float timeout) {
  if (!_isReachable) return Task<WebAnswer>::Finished(WebAnswer{.error = "there is no network"});
  // Runs once, before the first worker uses curl. A failure is remembered for all later calls.
  static const bool isReady = curl_global_init(CURL_GLOBAL_DEFAULT) == CURLE_OK;
  if (!isReady) return Task<WebAnswer>::Finished(WebAnswer{.error = "web requests do not work"});
  Request& request = *_requests.emplace_back(std::make_unique<Request>());
  // The reference stays valid when `_requests` grows, because only the pointers move.
  request.worker = std::thread([&request, address = std::move(address), timeout] {
    request.answer = Ask(address, timeout, request.isGivenUp);
    // Must come last, since Tick moves the answer out as soon as it sees this flag.
    request.isDone = true;
  });
  return request.source.GetTask();
}

void Network::Tick() {
  // Uses a separate list, because code that waits for an answer may send new requests.
  std::vector<std::unique_ptr<Request>> done;
  for (auto& request : _requests)
    if (request->isDone) done.push_back(std::move(request));
  if (done.empty()) return;
  // Moving requests to `done` left null pointers behind.
  std::erase(_requests, nullptr);
  for (auto& request : done) request->source.Finish(std::move(request->answer));
}

std::string ResolveName(const std::string& host) {
  // Asks for IPv4 only, which the cast to `sockaddr_in` below relies on.
  const addrinfo wanted{.ai_family = AF_INET, .ai_socktype = SOCK_DGRAM};
  addrinfo* found = nullptr;
  if (const int error = getaddrinfo(host.c_str(), nullptr, &wanted, &found))
    throw std::runtime_error(fmt::format("no address for {}: {}", host, gai_strerror(error)));
  char text[INET_ADDRSTRLEN] = "";
  inet_ntop(AF_INET, &reinterpret_cast<sockaddr_in*>(found->ai_addr)->sin_addr, text, sizeof text);
  freeaddrinfo(found);
  return text;
}

UdpSocket::UdpSocket(const std::string& address, uint16_t port, float receiveTimeout)
    : _socket(socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0)) {
  const auto microseconds = static_cast<long>(receiveTimeout * 1e6f);
  // For example, 1.5 s becomes 1 s and 500,000 µs. Zero would mean waiting without a limit.
  const timeval wait{microseconds / 1'000'000, microseconds % 1'000'000};
  sockaddr_in partner{};
  partner.sin_family = AF_INET;
  partner.sin_port = htons(port);
  const bool isAddress = inet_pton(AF_INET, address.c_str(), &partner.sin_addr) == 1;
  // `inet_pton` does not set `errno` for malformed text, such as a server name.
  if (!isAddress) errno = EINVAL;
  if (!isAddress || _socket < 0 ||
      setsockopt(_socket, SOL_SOCKET, SO_RCVTIMEO, &wait, sizeof wait) != 0 ||
      connect(_socket, reinterpret_cast<sockaddr*>(&partner), sizeof partner) != 0) {
    const int error = errno;
    // The destructor does not run when a constructor throws, so the socket is closed here. `close`
    // may change `errno`, hence the copy.
    if (_socket >= 0) close(_socket);
    errno = error;
    Fail(fmt::format("no datagrams to {}:{}", address, port));
  }
}

UdpSocket::~UdpSocket() {
  close(_socket);
}

void UdpSocket::Send(std::span<const uint8_t> data) {
  if (send(_socket, data.data(), data.size(), MSG_NOSIGNAL) < 0) Fail("a datagram was not sent");
}

size_t UdpSocket::Receive(std::span<uint8_t> data) {
  // A datagram longer than `data` is cut and its rest is lost. An empty one gives 0, which is no
  // error.
  const ssize_t size = recv(_socket, data.data(), data.size(), 0);
  if (size < 0) Fail("no datagram came");
  return static_cast<size_t>(size);
}

}  // namespace engine
