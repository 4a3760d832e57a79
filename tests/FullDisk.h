#pragma once

#include <signal.h>
#include <sys/resource.h>

/// While it lives, no file can grow beyond `room` bytes, as if the disk ended there.
class FullDisk {
 public:
  explicit FullDisk(rlim_t room = 0) {
    getrlimit(RLIMIT_FSIZE, &before_);
    const rlimit full{room, before_.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
  }
  ~FullDisk() {
    setrlimit(RLIMIT_FSIZE, &before_);
    signal(SIGXFSZ, handler_);
  }
  FullDisk(const FullDisk&) = delete;
  FullDisk& operator=(const FullDisk&) = delete;

 private:
  sighandler_t handler_ = signal(SIGXFSZ, SIG_IGN);
  rlimit before_{};
};
