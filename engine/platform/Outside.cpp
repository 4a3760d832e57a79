/*
 * Hands work to other programs and tells the asker later how it went. What is opened, printed or
 * shared goes through run(), which starts the program and returns at once, unless `quiet` is set.
 * step(), called once a frame, opens the share sheets that share() put aside, then looks which
 * programs have ended. Answers pass through the task queue, so a caller's action doesn't run
 * inside the call that asked for it.
 */
#include "engine/platform/Outside.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>

#include "engine/object/FieldType.h"
#include "engine/object/Log.h"
#include "engine/platform/Settings.h"
#include "engine/time/Tasks.h"

namespace engine {

namespace {

void answer(const Action<bool>& then, bool done) {
  if (then) tasks().later([then, done] { then(done); });
}

}  // namespace

bool Outside::run(const std::vector<std::string>& command, Action<bool> then) {
  if (quiet) {
    log::trace("would start ", command.front(), " ", command.back());
    answer(then, true);
    return true;
  }
  std::vector<char*> arguments;
  for (const std::string& argument : command) arguments.push_back(const_cast<char*>(argument.c_str()));
  // posix_spawnp finds the end of the arguments by this null. The pointers before it lead into
  // `command`, which must stay unchanged until the call returns.
  arguments.push_back(nullptr);
  pid_t program = 0;
  if (posix_spawnp(&program, arguments[0], nullptr, nullptr, arguments.data(), environ) != 0) {
    log::warning("there is no program ", command.front());
    answer(then, false);
    return false;
  }
  running_.push_back({program, command.front(), std::move(then)});
  return true;
}

void Outside::step() {
  // The list is emptied first, so a sheet asked for while these open waits for the next step.
  for (const auto& [sheet, then] : std::exchange(sheets_, {})) openShareSheet(sheet, then);
  std::erase_if(running_, [&](Running& program) {
    int status = 0;
    if (waitpid(program.id, &status, WNOHANG) == 0) return false;
    // A program that a signal ended counts as failed, as does one with an exit code other than 0.
    const bool done = WIFEXITED(status) && WEXITSTATUS(status) == 0;
    if (!done) log::warning(program.name, " failed");
    // This only queues the action: one that started another program here would add to running_
    // while it is being gone through.
    answer(program.then, done);
    return true;
  });
}

namespace {

/// The address of an app's page in the store, or the link itself.
std::string webLink(const std::string& link) {
  constexpr std::string_view store = "market://details?";
  if (!link.starts_with(store)) return link;
  const std::string address = settings().text("store address");
  // Without an address in the settings the result is empty, and openLink() turns it down.
  return address.empty() ? std::string() : address + "?" + link.substr(store.size());
}

}  // namespace

bool Outside::openLink(const std::string& link, Action<bool> then) {
  const std::string address = webLink(link);
  // Tested after the change, so the store's address must be HTTPS too. A refusal is told by the
  // return value alone; `then` isn't called.
  if (!address.starts_with("https://")) {
    log::warning("not opened: \"", link, "\"");
    return false;
  }
  return run({"xdg-open", address}, std::move(then));
}

bool Outside::isInstalled(std::string_view app) {
  const std::string apps = settings().text("installed apps");
  const auto all = data::split(apps, ' ');
  return !app.empty() && std::find(all.begin(), all.end(), app) != all.end();
}

// A desktop can't start a tablet's apps: the caller's other way, a link, is taken.
bool Outside::launch(const std::string&) { return false; }

void Outside::share(Sharing what, Action<bool> then) {
  sheets_.emplace_back(std::move(what), std::move(then));
}

void Outside::openShareSheet(const Sharing& what, Action<bool> then) {
  std::vector<std::string> command{"xdg-email", "--utf8", "--subject", what.subject, "--body", what.text};
  if (!what.file.empty()) command.insert(command.end(), {"--attach", what.file});
  run(command, std::move(then));
}

void Outside::print(const std::string& file, const std::string& job, bool landscape, Action<bool> then) {
  const char* const way = landscape ? "orientation-requested=4" : "orientation-requested=3";
  // After "--" a file name that begins with "-" isn't taken for an option.
  run({"lp", "-t", job, "-o", way, "-o", "print-scaling=fit", "--", file}, std::move(then));
}

void Outside::openFile(const std::string& file, Action<bool> then) {
  run({"xdg-open", file}, std::move(then));
}

void Outside::askForReview(Action<bool> then) {
  tasks().later([then = std::move(then)] { then(false); });
}
void Outside::showReview(Action<bool> then) {
  tasks().later([then = std::move(then)] { then(true); });
}

}  // namespace engine
