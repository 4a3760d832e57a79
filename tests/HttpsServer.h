#pragma once

#include <openssl/ssl.h>

#include <atomic>
#include <list>
#include <memory>
#include <string>
#include <thread>

/// Serves the files of a folder over HTTPS, with a certificate of its own, and misbehaves as it is told.
class HttpsServer {
 public:
  enum class Fault {
    None,
    /// The second half waits until the fault is another one.
    Slow,
    /// The line is cut after half of what is left.
    Cut,
    /// What was asked for is somewhere else.
    Redirect,
    Missing,
    Garbage,
    /// More than there is.
    Longer,
    /// It ends early, and says that this is all.
    Shorter
  };

  explicit HttpsServer(std::string folder);
  ~HttpsServer();

  std::string address() const { return "https://localhost:" + std::to_string(port_); }
  /// The file to trust.
  std::string certificate() const { return folder_ + "/certificate.pem"; }
  /// Lines for the settings of a game that gets its packs here.
  std::string settings() const {
    return "packs address = " + address() + "\ncertificates = " + certificate() + "\n";
  }

  /// Of all files but the catalogue.
  std::atomic<Fault> fault = Fault::None;
  /// How much of such files has gone out.
  std::atomic<long> sent = 0;

 private:
  struct Request {
    std::string path;
    std::size_t from = 0;
  };
  void listen();
  void serve(int client);
  void answer(SSL* line, const Request& request);
  static Request read(SSL* line);
  static bool write(SSL* line, std::string_view bytes);

  std::string folder_;
  int socket_ = -1, port_ = 0;
  std::atomic<bool> isListening_ = false, ending_ = false;
  std::unique_ptr<SSL_CTX, void (*)(SSL_CTX*)> context_;
  std::list<std::thread> lines_;
  std::thread listener_;
};
