#include "engine/platform/OnlyCopy.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/file.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/un.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstddef>
#include <filesystem>
#include <string_view>
#include <system_error>
#include <utility>

namespace engine {

namespace {

/// A name that no file bears, so that nothing is left behind; the lock's own number on the disk makes it one
/// for each data folder.
struct Address {
  explicit Address(int lock) {
    struct stat file {};
    ::fstat(lock, &file);
    const std::string name = "zorbi-times " + std::to_string(file.st_dev) + " " + std::to_string(file.st_ino);
    socket.sun_family = AF_UNIX;
    name.copy(socket.sun_path + 1, sizeof socket.sun_path - 1);
    length = static_cast<socklen_t>(offsetof(sockaddr_un, sun_path) + 1 + name.size());
  }
  const sockaddr* get() const { return reinterpret_cast<const sockaddr*>(&socket); }

  sockaddr_un socket{};
  socklen_t length;
};

int newSocket() { return ::socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0); }

/// In milliseconds.
bool waitFor(int line, int time) {
  pollfd news{line, POLLIN, 0};
  return ::poll(&news, 1, time) > 0;
}

/// Others at this computer can find the line, too.
bool isOurOwn(int caller) {
  ucred who{};
  socklen_t length = sizeof who;
  return ::getsockopt(caller, SOL_SOCKET, SO_PEERCRED, &who, &length) == 0 && who.uid == ::geteuid();
}

}  // namespace

OnlyCopy::OnlyCopy(const std::string& dataFolder) {
  std::error_code failure;
  std::filesystem::create_directories(dataFolder, failure);
  // The folder itself is locked: a file could be deleted, and a second copy would lock another one.
  lock_ = ::open(dataFolder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
}

OnlyCopy::~OnlyCopy() {
  hangUp();
  if (lock_ >= 0) ::close(lock_);
}

void OnlyCopy::hangUp() {
  if (const int line = std::exchange(line_, -1); line >= 0) ::close(line);
}

OnlyCopy::Start OnlyCopy::start(double patience, const std::string& link) {
  using Time = std::chrono::steady_clock;
  const auto end = Time::now() + std::chrono::duration<double>(patience);
  // Where nothing can be locked, a child plays all the same.
  while (::flock(lock_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
    if (hasAnswer(link)) return Start::OtherShown;
    if (Time::now() >= end) return Start::OtherSilent;
  }
  hangUp();
  const Address address(lock_);
  line_ = newSocket();
  if (::bind(line_, address.get(), address.length) != 0 || ::listen(line_, 8) != 0) hangUp();
  return Start::First;
}

bool OnlyCopy::hasAnswer(const std::string& link) {
  constexpr int wait = 100;  // milliseconds
  if (line_ < 0) {
    const Address address(lock_);
    line_ = newSocket();
    if (::connect(line_, address.get(), address.length) != 0) {
      hangUp();
      ::poll(nullptr, 0, wait);
      return false;
    }
    const std::string line = link + "\n";
    ::send(line_, line.data(), line.size(), MSG_NOSIGNAL);
  }
  if (!waitFor(line_, wait)) return false;
  char yes = 0;
  const bool isThere = ::read(line_, &yes, 1) == 1;
  if (!isThere) hangUp();
  return isThere;
}

std::optional<std::string> OnlyCopy::call() const {
  const int caller = line_ < 0 ? -1 : ::accept4(line_, nullptr, nullptr, SOCK_CLOEXEC | SOCK_NONBLOCK);
  if (caller < 0) return std::nullopt;
  if (!isOurOwn(caller)) {
    ::close(caller);
    return std::nullopt;
  }
  char said[2048];
  const ssize_t length = waitFor(caller, 50) ? ::read(caller, said, sizeof said) : 0;
  const bool isWaiting = ::send(caller, "y", 1, MSG_NOSIGNAL) == 1;
  ::close(caller);
  if (!isWaiting) return std::nullopt;
  const std::string_view words(said, length > 0 ? static_cast<std::size_t>(length) : 0);
  // A link that is longer than any of ours has no end here.
  const std::size_t end = words.find('\n');
  return std::string(end == words.npos ? "" : words.substr(0, end));
}

}  // namespace engine
