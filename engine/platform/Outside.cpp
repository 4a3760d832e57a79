#include "engine/platform/Outside.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <thread>

#include "engine/object/FieldType.h"
#include "engine/object/Log.h"
#include "engine/platform/Settings.h"
#include "engine/time/Tasks.h"

namespace engine {

bool Outside::run(const std::vector<std::string>& command) {
  if (quiet_) {
    log::trace("would start ", command.front());
    return true;
  }
  std::vector<char*> arguments;
  for (const std::string& argument : command) arguments.push_back(const_cast<char*>(argument.c_str()));
  arguments.push_back(nullptr);
  pid_t child = 0;
  if (posix_spawnp(&child, arguments[0], nullptr, nullptr, arguments.data(), environ) != 0) {
    log::warning("there is no program ", command.front());
    return false;
  }
  std::thread([child] { waitpid(child, nullptr, 0); }).detach();
  return true;
}

namespace {

/// The address of an app's page in the store, or the link itself.
std::string webLink(const std::string& link) {
  constexpr std::string_view store = "market://details?";
  if (!link.starts_with(store)) return link;
  const std::string address = settings().text("store address");
  return address.empty() ? std::string() : address + "?" + link.substr(store.size());
}

}  // namespace

bool Outside::openLink(const std::string& link) {
  const std::string address = webLink(link);
  if (!address.starts_with("https://")) {
    log::warning("not opened: \"", link, "\"");
    return false;
  }
  return run({"xdg-open", address});
}

bool Outside::isInstalled(std::string_view app) {
  const std::string apps = settings().text("installed apps");
  const auto all = data::split(apps, ' ');
  return !app.empty() && std::find(all.begin(), all.end(), app) != all.end();
}

// A desktop can't start a tablet's apps: the caller's other way, a link, is taken.
bool Outside::launch(const std::string&) { return false; }

bool Outside::openLinkIn(const std::string& app, const std::string& link) {
  return isInstalled(app) && openLink(link);
}

void Outside::share(Sharing what) { sheets_.push_back(std::move(what)); }

void Outside::openSheets() {
  for (const Sharing& sheet : std::exchange(sheets_, {})) openShareSheet(sheet);
}

void Outside::openShareSheet(const Sharing& what) {
  std::vector<std::string> command{"xdg-email", "--utf8", "--subject", what.subject, "--body", what.text};
  if (!what.file.empty()) command.insert(command.end(), {"--attach", what.file});
  run(command);
}

void Outside::print(const std::string& file, const std::string& job, bool landscape) {
  run({"lp", "-t", job, "-o", landscape ? "orientation-requested=4" : "orientation-requested=3", "--", file});
}

void Outside::askForReview(Action<bool> then) {
  tasks().later([then = std::move(then)] { then(true); });
}
void Outside::showReview(Action<bool> then) {
  tasks().later([then = std::move(then)] { then(true); });
}

}  // namespace engine
