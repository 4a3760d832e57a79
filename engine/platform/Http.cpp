#include "engine/platform/Http.h"

#include <curl/curl.h>

#include <cstdio>
#include <filesystem>
#include <limits>
#include <mutex>

#include "engine/object/Log.h"
#include "engine/platform/Settings.h"
#include "engine/time/Tasks.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr long long longestText = 16 << 20;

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

/// One connection for an order; a cut line may take several.
class HttpAttempt {
 public:
  HttpAttempt(const Http::Order& order, HttpTransfer& transfer) : order_(order), transfer_(transfer) {}
  HttpAnswer run();
  /// The server has no such place in the file: what is here belongs to another one.
  bool cannotGoOn() const { return begin_ > 0 && (result_ == CURLE_RANGE_ERROR || answer_.code == 416); }

 private:
  static std::size_t take(char* bytes, std::size_t size, std::size_t count, void* self);
  static int watch(void* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t);
  void prepare();
  void judge();

  const Http::Order& order_;
  HttpTransfer& transfer_;
  std::unique_ptr<CURL, void (*)(CURL*)> curl_{curl_easy_init(), curl_easy_cleanup};
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> file_{nullptr, std::fclose};
  /// What an earlier attempt has brought, and how much more is taken.
  long long begin_ = 0, room_ = longestText;
  CURLcode result_ = CURLE_OK;
  HttpAnswer answer_;
};

std::size_t HttpAttempt::take(char* bytes, std::size_t size, std::size_t count, void* self) {
  HttpAttempt& attempt = *static_cast<HttpAttempt*>(self);
  attempt.room_ -= static_cast<long long>(size * count);
  if (attempt.room_ < 0) return 0;
  if (attempt.file_) return std::fwrite(bytes, size, count, attempt.file_.get());
  attempt.answer_.body.append(bytes, size * count);
  return count;
}

int HttpAttempt::watch(void* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) {
  HttpAttempt& attempt = *static_cast<HttpAttempt*>(self);
  attempt.transfer_.total_ = attempt.begin_ + total;
  attempt.transfer_.received_ = attempt.begin_ + received;
  return attempt.transfer_.aborted_;
}

void HttpAttempt::prepare() {
  CURL* curl = curl_.get();
  curl_easy_setopt(curl, CURLOPT_URL, order_.address.c_str());
  curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "https");
  curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "https");
  curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
  curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, order_.patience);
  curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, order_.patience);
  if (!order_.certificates.empty()) curl_easy_setopt(curl, CURLOPT_CAINFO, order_.certificates.c_str());
  if (order_.isForm) curl_easy_setopt(curl, CURLOPT_POSTFIELDS, order_.form.c_str());
  // What a server says to an error is no part of the file.
  if (file_) curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);
  if (begin_ > 0) curl_easy_setopt(curl, CURLOPT_RESUME_FROM_LARGE, static_cast<curl_off_t>(begin_));
  curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, take);
  curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
  curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, watch);
  curl_easy_setopt(curl, CURLOPT_XFERINFODATA, this);
}

void HttpAttempt::judge() {
  long code = 0;
  curl_easy_getinfo(curl_.get(), CURLINFO_RESPONSE_CODE, &code);
  answer_.code = static_cast<int>(code);
  answer_.tooLarge = room_ < 0;
  answer_.refused = (result_ == CURLE_OK || result_ == CURLE_HTTP_RETURNED_ERROR) && code >= 400;
  const bool fullDisk = result_ == CURLE_WRITE_ERROR || (file_ && std::fflush(file_.get()) != 0);
  answer_.connectionFailed = result_ != CURLE_OK && !fullDisk && !answer_.refused && !answer_.tooLarge;
  if (answer_.connectionFailed)
    answer_.error = curl_easy_strerror(result_);
  else if (answer_.refused)
    answer_.error = "the server answered " + std::to_string(code);
  else if (answer_.tooLarge)
    answer_.error = "more came than was asked for";
  else if (fullDisk)
    answer_.error = "can't write the file";
}

HttpAnswer HttpAttempt::run() {
  const bool resumes = order_.size >= 0;
  if (!order_.path.empty()) {
    std::error_code none;
    const std::uintmax_t there = fs::file_size(order_.path, none);
    if (resumes && !none) begin_ = static_cast<long long>(there);
    room_ = resumes ? order_.size - begin_ : std::numeric_limits<long long>::max();
    transfer_.received_ = begin_;
    // It was all there when the program ended.
    if (begin_ > 0 && room_ == 0) return answer_;
    file_.reset(std::fopen(order_.path.c_str(), resumes ? "ab" : "wb"));
    if (!file_) answer_.error = "can't write the file";
    if (!file_) return answer_;
  }
  prepare();
  result_ = curl_easy_perform(curl_.get());
  judge();
  return answer_;
}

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
  Order order{.address = address, .isForm = true};
  for (const auto& [name, value] : fields) {
    if (!order.form.empty()) order.form += '&';
    order.form += encoded(curl.get(), name) + '=' + encoded(curl.get(), value);
  }
  return send(std::move(order), std::move(then));
}

Http::Transfer Http::get(const std::string& address, Action<HttpAnswer> then) {
  return send({.address = address}, std::move(then));
}

Http::Transfer Http::download(const std::string& address, const std::string& path, Action<HttpAnswer> then) {
  return send({.address = address, .path = path}, std::move(then));
}

Http::Transfer Http::resume(const std::string& address, const std::string& path, long long size,
                            Action<HttpAnswer> then) {
  return send({.address = address, .path = path, .size = size}, std::move(then));
}

Http::Transfer Http::send(Order order, Action<HttpAnswer> then) {
  std::erase_if(running_, [](Running& one) {
    if (!one.transfer->done()) return false;
    one.thread.join();
    return true;
  });
  const auto transfer = std::make_shared<HttpTransfer>();
  order.certificates = settings().text("certificates");
  order.patience = settings().number("patience", 30);
  auto work = [order = std::move(order), then = std::move(then), transfer, &hands = tasks()]() mutable {
    HttpAnswer answer = carryOut(order, *transfer);
    hands.later([then = std::move(then), answer = std::move(answer), isPost = order.isForm] {
      if (isPost) report(answer);
      then(answer);
    });
    transfer->done_ = true;
  };
  running_.push_back({transfer, std::thread(std::move(work))});
  return transfer;
}

HttpAnswer Http::carryOut(const Order& order, HttpTransfer& transfer) {
  HttpAnswer answer;
  if (!order.address.starts_with("https://")) {
    answer.error = order.address.empty() ? "no address is set" : "only HTTPS is spoken";
    answer.connectionFailed = true;
    return answer;
  }
  const bool resumes = order.size >= 0;
  // A line that was cut is taken up again, as long as that brings something.
  for (int left = 5; left > 0; --left) {
    const long long before = transfer.received_;
    HttpAttempt attempt(order, transfer);
    answer = attempt.run();
    if (attempt.cannotGoOn()) {
      std::remove(order.path.c_str());
      transfer.received_ = 0;
    } else if (!resumes || !answer.connectionFailed || transfer.aborted_ || transfer.received_ <= before) {
      break;
    }
  }
  const bool isWorthKeeping = resumes && (answer.connectionFailed || answer.refused);
  if (!answer.ok() && !order.path.empty() && !isWorthKeeping) std::remove(order.path.c_str());
  return answer;
}

}  // namespace engine
