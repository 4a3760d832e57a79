/*
 * Sends two kinds of forms to addresses that come from the settings. The one about a translation
 * reports its outcome to the caller; the comment is sent without a callback, so a failure goes
 * unnoticed here.
 */
#include "core/screens/Feedback.h"

#include "engine/platform/Device.h"
#include "engine/platform/Http.h"
#include "engine/platform/Settings.h"

using namespace engine;

namespace Feedback {

namespace {
// Looked up at each call, so a setting that arrives later takes effect.
std::string address() { return settings().text("translation feedback address"); }
}  // namespace

// Tells whether the translation form has an address. It says nothing about comments, which have a
// setting of their own.
bool isRead() { return !address().empty(); }

// Doesn't test the address, so ask isRead first. `then` must be callable, as it is invoked without
// a check. An empty language goes out as "EN".
void sendAboutTranslation(const std::string& feedback, const std::string& language, Action<bool> then) {
  http().post(address(),
              {{"feedback", feedback},
               {"appname", device::product()},
               {"language", language.empty() ? "EN" : language},
               {"appversion", device::version()},
               {"platform", "Google"}},
              unowned([then](const HttpAnswer& answer) { then(answer.ok()); }));
}

// The field names differ from the other form even in their case ("AppVersion", "appversion"), so
// the two can't simply share a list. An empty language is sent as it is.
void sendComment(const std::string& comment, const std::string& language) {
  http().post(settings().text("comments address"),
              {{"Comment", comment},
               {"appname", device::product()},
               {"language", language},
               {"AppVersion", device::version()},
               {"OS", device::system()},
               {"platform", "Google"},
               {"Model", device::model()},
               {"isPaying", "0"}},
              nullptr);
}

}  // namespace Feedback
