#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "engine/object/Action.h"

namespace engine {

/// How a request ended. `error` is empty when all went well.
struct HttpAnswer {
  std::string error;
  bool connectionFailed = false;  // no answer at all, or none for 30 s
  bool refused = false;           // the server answered with an error code
  bool tooLarge = false;          // more came than was asked for
  int code = 0;
  std::string body;
  bool ok() const { return error.empty(); }
};

/// A request on its way, for whoever shows its progress or gives it up.
class HttpTransfer {
 public:
  bool done() const { return done_; }
  long long received() const { return received_; }
  /// As far as the server told; 0 before.
  long long total() const { return total_; }
  void abort() { aborted_ = true; }

 private:
  friend class Http;
  friend class HttpAttempt;
  std::atomic<bool> done_ = false, aborted_ = false;
  std::atomic<long long> received_ = 0, total_ = 0;
};

/// Requests over HTTPS with checked certificates; nothing else is spoken. A request belongs to this service:
/// it outlives the popup that sent it. Every one ends, and its answer comes in a later frame. An empty
/// address sends nothing. What is read into memory is a text: 16 MB and no more.
class Http {
 public:
  using Fields = std::vector<std::pair<std::string, std::string>>;
  using Transfer = std::shared_ptr<HttpTransfer>;

  Http();
  ~Http();

  /// A form of text fields, in the given order.
  Transfer post(const std::string& address, const Fields& fields, Action<HttpAnswer> then);
  Transfer get(const std::string& address, Action<HttpAnswer> then);
  /// Into a file instead of the answer's body. A transfer that ends early leaves no file.
  Transfer download(const std::string& address, const std::string& path, Action<HttpAnswer> then);
  /// A file of a known size, which goes on where an earlier transfer broke off: what has arrived stays when
  /// the line is cut, or the program ends.
  Transfer resume(const std::string& address, const std::string& path, long long size,
                  Action<HttpAnswer> then);

  struct Order {
    std::string address, form = {}, path = {};
    bool isForm = false;
    /// -1 for a file that isn't resumed.
    long long size = -1;
    // Of the settings
    std::string certificates = {};
    long patience = 30;
  };

 private:
  Transfer send(Order order, Action<HttpAnswer> then);
  static HttpAnswer carryOut(const Order& order, HttpTransfer& transfer);

  struct Running {
    Transfer transfer;
    std::thread thread;
  };
  std::vector<Running> running_;
};

Http& http();

}  // namespace engine
