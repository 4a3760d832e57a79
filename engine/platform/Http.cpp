#include "engine/platform/Http.h"

#include <curl/curl.h>

#include <cstdio>
#include <mutex>

#include "engine/object/Log.h"
#include "engine/platform/Settings.h"
#include "engine/time/Tasks.h"

namespace engine {

namespace {

/// What a running transfer writes to.
struct Sink {
  HttpTransfer& transfer;
  std::string& body;
  std::FILE* file;
};

std::size_t take(char* bytes, std::size_t size, std::size_t count, void* target) {
  Sink& sink = *static_cast<Sink*>(target);
  if (sink.file) return std::fwrite(bytes, size, count, sink.file);
  sink.body.append(bytes, size * count);
  return count;
}

std::string encoded(CURL* curl, const std::string& text) {
  char* escaped = curl_easy_escape(curl, text.c_str(), static_cast<int>(text.size()));
  const std::string result = escaped ? escaped : "";
  curl_free(escaped);
  return result;
}

/// Nobody else tells how a post ended: the popup that sent it is closed by then.
void report(const HttpAnswer& answer) {
  log::trace("post done: ", answer.ok());
  log::trace("post error: ", answer.error);
  log::trace("post connection error: ", answer.connectionFailed);
  log::trace("post response code: ", answer.code);
}

}  // namespace

Http::Http() {
  static std::once_flag once;
  std::call_once(once, [] { curl_global_init(CURL_GLOBAL_DEFAULT); });
}

Http::~Http() {
  for (Running& one : running_) one.transfer->abort();
  for (Running& one : running_) one.thread.join();
}

Http::Transfer Http::post(const std::string& address, const Fields& fields, Action<HttpAnswer> then) {
  const std::unique_ptr<CURL, void (*)(CURL*)> curl(curl_easy_init(), curl_easy_cleanup);
  Order order{address, "", "", true};
  for (const auto& [name, value] : fields) {
    if (!order.form.empty()) order.form += '&';
    order.form += encoded(curl.get(), name) + '=' + encoded(curl.get(), value);
  }
  return send(std::move(order), std::move(then));
}

Http::Transfer Http::get(const std::string& address, Action<HttpAnswer> then) {
  return send({address, "", "", false}, std::move(then));
}

Http::Transfer Http::download(const std::string& address, const std::string& path, Action<HttpAnswer> then) {
  return send({address, "", path, false}, std::move(then));
}

Http::Transfer Http::send(Order order, Action<HttpAnswer> then) {
  std::erase_if(running_, [](Running& one) {
    if (!one.transfer->done()) return false;
    one.thread.join();
    return true;
  });
  const auto transfer = std::make_shared<HttpTransfer>();
  auto work = [order = std::move(order), certificates = settings().text("certificates"),
               then = std::move(then), transfer, &hands = tasks()]() mutable {
    HttpAnswer answer = carryOut(order, certificates, *transfer);
    hands.later([then = std::move(then), answer = std::move(answer), isPost = order.isForm] {
      if (isPost) report(answer);
      then(answer);
    });
    transfer->done_ = true;
  };
  running_.push_back({transfer, std::thread(std::move(work))});
  return transfer;
}

HttpAnswer Http::carryOut(const Order& order, const std::string& certificates, HttpTransfer& transfer) {
  HttpAnswer answer;
  if (!order.address.starts_with("https://")) {
    answer.error = order.address.empty() ? "no address is set" : "only HTTPS is spoken";
    answer.connectionFailed = true;
    return answer;
  }
  const std::unique_ptr<CURL, void (*)(CURL*)> owner(curl_easy_init(), curl_easy_cleanup);
  const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(
      order.path.empty() ? nullptr : std::fopen(order.path.c_str(), "wb"), std::fclose);
  if (!order.path.empty() && !file) {
    answer.error = "can't write the file";
    return answer;
  }
  CURL* curl = owner.get();
  Sink sink{transfer, answer.body, file.get()};
  curl_easy_setopt(curl, CURLOPT_URL, order.address.c_str());
  curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "https");
  curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "https");
  curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, 30L);
  curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, 30L);
  if (!certificates.empty()) curl_easy_setopt(curl, CURLOPT_CAINFO, certificates.c_str());
  if (order.isForm) curl_easy_setopt(curl, CURLOPT_POSTFIELDS, order.form.c_str());
  curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, take);
  curl_easy_setopt(curl, CURLOPT_WRITEDATA, &sink);
  curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &transfer);
  curl_easy_setopt(
      curl, CURLOPT_XFERINFOFUNCTION,
      +[](void* target, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) -> int {
        HttpTransfer& t = *static_cast<HttpTransfer*>(target);
        t.total_ = total;
        t.received_ = received;
        return t.aborted_;
      });
  const CURLcode result = curl_easy_perform(curl);
  long code = 0;
  curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &code);
  answer.code = static_cast<int>(code);
  const bool fullDisk = result == CURLE_WRITE_ERROR || (file && std::fflush(file.get()) != 0);
  answer.connectionFailed = result != CURLE_OK && !fullDisk;
  answer.refused = result == CURLE_OK && code >= 400;
  if (answer.connectionFailed)
    answer.error = curl_easy_strerror(result);
  else if (answer.refused)
    answer.error = "the server answered " + std::to_string(code);
  else if (fullDisk)
    answer.error = "can't write the file";
  if (!answer.ok() && file) std::remove(order.path.c_str());
  return answer;
}

}  // namespace engine
