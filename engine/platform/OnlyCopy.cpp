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

OnlyCopy::Start OnlyCopy::start(double patience) {
  using Time = std::chrono::steady_clock;
  const auto end = Time::now() + std::chrono::duration<double>(patience);
  // Where nothing can be locked, a child plays all the same.
  while (::flock(lock_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
    if (hasAnswer()) return Start::OtherShown;
    if (Time::now() >= end) return Start::OtherSilent;
  }
  hangUp();
  const Address address(lock_);
  line_ = newSocket();
  if (::bind(line_, address.get(), address.length) != 0 || ::listen(line_, 8) != 0) hangUp();
  return Start::First;
}

bool OnlyCopy::hasAnswer() {
  constexpr int wait = 100;  // milliseconds
  if (line_ < 0) {
    const Address address(lock_);
    line_ = newSocket();
    if (::connect(line_, address.get(), address.length) != 0) {
      hangUp();
      ::poll(nullptr, 0, wait);
      return false;
    }
  }
  pollfd answer{line_, POLLIN, 0};
  if (::poll(&answer, 1, wait) <= 0) return false;
  char yes = 0;
  const bool isThere = ::read(line_, &yes, 1) == 1;
  if (!isThere) hangUp();
  return isThere;
}

bool OnlyCopy::isCalled() const {
  bool called = false;
  for (int caller; line_ >= 0 && (caller = ::accept4(line_, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;) {
    called = ::send(caller, "y", 1, MSG_NOSIGNAL) == 1 || called;
    ::close(caller);
  }
  return called;
}

}  // namespace engine
