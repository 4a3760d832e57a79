/*
 * Serves a folder over HTTPS on a loopback port and spoils the answers as the current fault asks.
 * The constructor makes a certificate, binds the socket and returns once the listener thread runs;
 * that thread starts another for each connection, which shakes hands, reads one request, answers
 * and closes. The test steers these threads through the atomic fault and reads the atomic sent,
 * while ending_ tells them to finish.
 */
#include "tests/HttpsServer.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

HttpsServer::HttpsServer(std::string folder)
    : folder_(std::move(folder)), context_(SSL_CTX_new(TLS_server_method()), SSL_CTX_free) {
  // Writing to a client that has hung up would otherwise end the whole test program; ignored, the
  // signal leaves just a failed write. This holds for the entire process.
  std::signal(SIGPIPE, SIG_IGN);
  const std::string key = folder_ + "/key.pem";
  // Needs the openssl program on the machine. The subjectAltName must match the host in address(),
  // or a client that checks names refuses the certificate.
  const std::string made =
      "openssl req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=localhost -addext "
      "subjectAltName=DNS:localhost -keyout '" +
      key + "' -out '" + certificate() + "' 2>/dev/null";
  if (std::system(made.c_str()) != 0) throw std::runtime_error("no certificate for the server");
  SSL_CTX_use_certificate_file(context_.get(), certificate().c_str(), SSL_FILETYPE_PEM);
  SSL_CTX_use_PrivateKey_file(context_.get(), key.c_str(), SSL_FILETYPE_PEM);

  socket_ = ::socket(AF_INET, SOCK_STREAM, 0);
  // sin_port stays 0, so the system picks a free port; getsockname below reads back which one it
  // was.
  sockaddr_in place{};
  place.sin_family = AF_INET;
  place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof place;
  if (::bind(socket_, reinterpret_cast<sockaddr*>(&place), size) != 0 || ::listen(socket_, 16) != 0 ||
      ::getsockname(socket_, reinterpret_cast<sockaddr*>(&place), &size) != 0)
    throw std::runtime_error("the server finds no port");
  port_ = ntohs(place.sin_port);
  listener_ = std::thread([this] { listen(); });
  // A test may fork next: a thread that is still starting holds locks, which would stay shut in the new
  // process.
  isListening_.wait(false);
}

HttpsServer::~HttpsServer() {
  ending_ = true;
  ::shutdown(socket_, SHUT_RDWR);
  // The listener goes first: it alone adds to lines_, so once it has ended the list can't grow
  // while it is walked.
  listener_.join();
  for (std::thread& line : lines_) line.join();
  ::close(socket_);
}

void HttpsServer::listen() {
  isListening_ = true;
  isListening_.notify_one();
  for (int client; (client = ::accept(socket_, nullptr, nullptr)) >= 0;)
    lines_.emplace_back([this, client] { serve(client); });
}

void HttpsServer::serve(int client) {
  // Nobody waits for a client that says nothing.
  const timeval patience{5, 0};
  ::setsockopt(client, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  const std::unique_ptr<SSL, void (*)(SSL*)> line(SSL_new(context_.get()), SSL_free);
  SSL_set_fd(line.get(), client);
  // A client that doesn't accept the certificate fails the handshake and gets no answer.
  if (SSL_accept(line.get()) == 1) answer(line.get(), read(line.get()));
  ::close(client);
}

HttpsServer::Request HttpsServer::read(SSL* line) {
  std::string text;
  char bytes[4096];
  for (int count; text.find("\r\n\r\n") == text.npos && (count = SSL_read(line, bytes, sizeof bytes)) > 0;)
    text.append(bytes, static_cast<std::size_t>(count));
  Request request;
  const std::size_t path = text.find(' ') + 1;
  // In "GET /a.pack HTTP/1.1" the path starts at 4 and the next space is at 11, which gives 7
  // characters. With no text at all, npos + 1 wraps to 0 and the path is empty.
  request.path = text.substr(path, text.find(' ', path) - path);
  // 13 is the length of "Range: bytes=", so "Range: bytes=500-" gives 500. Only this spelling is
  // recognised.
  if (const std::size_t range = text.find("Range: bytes="); range != text.npos)
    request.from = std::stoul(text.substr(range + 13));
  return request;
}

bool HttpsServer::write(SSL* line, std::string_view bytes) {
  return bytes.empty() || SSL_write(line, bytes.data(), static_cast<int>(bytes.size())) > 0;
}

void HttpsServer::answer(SSL* line, const Request& request) {
  const bool isCatalogue = request.path.ends_with(".tsv"), isMoved = request.path.starts_with("/moved/");
  // The catalogue is spared from faults, and so is a moved path under Redirect, which would
  // otherwise be sent on forever.
  const Fault now = isCatalogue || (isMoved && fault == Fault::Redirect) ? Fault::None : fault.load();
  const std::string path = folder_ + (isMoved ? request.path.substr(6) : request.path);
  if (now == Fault::Redirect) {
    write(line, "HTTP/1.1 302 Found\r\nLocation: /moved" + request.path + "\r\nContent-Length: 0\r\n\r\n");
    return;
  }
  if (now == Fault::Missing || !std::filesystem::is_regular_file(path)) {
    write(line, "HTTP/1.1 404 Not Found\r\nContent-Length: 6\r\n\r\nsorry!");
    return;
  }
  std::ifstream file(path, std::ios::binary);
  std::string body{std::istreambuf_iterator<char>(file), {}};
  // These come before the size is taken, so the headers agree with the spoiled body: 1000 bytes
  // become 1000 of x, 2000 or 500.
  if (now == Fault::Garbage) body.assign(body.size(), 'x');
  if (now == Fault::Longer) body.append(body.size(), 'x');
  if (now == Fault::Shorter) body.resize(body.size() / 2);
  // A start beyond the end is cut to the size. From 400 of 1000, the answer says 400-999/1000 and
  // carries 600 bytes.
  const std::size_t whole = body.size(), from = std::min(request.from, whole);
  body.erase(0, from);
  std::string head = from > 0
                         ? "HTTP/1.1 206 Partial Content\r\nContent-Range: bytes " + std::to_string(from) +
                               "-" + std::to_string(whole - 1) + "/" + std::to_string(whole) + "\r\n"
                         : "HTTP/1.1 200 OK\r\n";
  write(line, head + "Content-Length: " + std::to_string(body.size()) + "\r\nConnection: close\r\n\r\n");
  const std::string_view all = body, half = all.substr(0, all.size() / 2);
  if (!write(line, half)) return;
  if (!isCatalogue) sent += static_cast<long>(half.size());
  // Reads fault anew each time, since now was fixed at the start; another fault or the destructor
  // lets the second half go on.
  while (now == Fault::Slow && fault == Fault::Slow && !ending_)
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
  // Content-Length has promised the whole, so a client can tell that a cut answer is incomplete.
  if (now == Fault::Cut || ending_ || !write(line, all.substr(half.size()))) return;
  if (!isCatalogue) sent += static_cast<long>(all.size() - half.size());
  SSL_shutdown(line);
}
