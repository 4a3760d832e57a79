#include "engine/platform/Device.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

#include <cstdlib>
#include <filesystem>
#include <limits>
#include <memory>

#include "engine/object/FieldType.h"
#include "engine/platform/Folder.h"
#include "engine/platform/Settings.h"
#include "engine/platform/Wording.h"

namespace engine::device {

namespace {

std::string settingOr(std::string_view name, const std::string& otherwise) {
  const std::string value = settings().text(name);
  return value.empty() ? otherwise : value;
}

/// The user's locale, as "de_DE.UTF-8".
std::string locale() {
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
    if (const char* value = std::getenv(name); value && *value) return value;
  return {};
}

constexpr std::string_view languageNames =
    "en=English da=Danish de=German es=Spanish fr=French id=Indonesian in=Indonesian it=Italian "
    "ja=Japanese ko=Korean nl=Dutch no=Norwegian nb=Norwegian nn=Norwegian ru=Russian sv=Swedish "
    "tr=Turkish vi=Vietnamese pt=Portuguese cs=Czech pl=Polish ms=Malay af=Afrikaans th=Thai ro=Romanian "
    "zu=Zulu hi=Hindi mr=Marathi hu=Hungarian el=Greek sw=Swahili ar=Arabic bg=Bulgarian ca=Catalan "
    "hr=Croatian lt=Lithuanian ne=Nepali fil=Filipino tl=Filipino fa=Persian sr=Serbian sk=Slovak "
    "uk=Ukrainian fi=Finnish he=Hebrew iw=Hebrew";

bool hasAddressOutside() {
  ifaddrs* list = nullptr;
  if (getifaddrs(&list) != 0) return true;
  const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> held(list, freeifaddrs);
  for (const ifaddrs* one = list; one; one = one->ifa_next) {
    const bool up =
        (one->ifa_flags & IFF_UP) && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    if (up && one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6))
      return true;
  }
  return false;
}

}  // namespace

bool isDevelopmentBuild() { return settings().isOn("development build"); }

Network network() {
  const std::string set = settings().text("network");
  if (set == "none") return Network::None;
  if (set == "mobile") return Network::Mobile;
  if (set == "wifi") return Network::Wifi;
  return hasAddressOutside() ? Network::Wifi : Network::None;
}

bool hasKeyboard() { return settings().isOn("keyboard"); }

std::string language() {
  const std::string name = locale();
  const bool plain = name.size() < 2 || name == "C" || name.starts_with("C.") || name == "POSIX";
  return settingOr("language", plain ? "en" : lowerCase(name.substr(0, name.find_first_of("_.@"))));
}

std::string languageName() {
  const std::string code = language();
  if (code == "zh") {
    const std::string where = country();
    const bool traditional = where == "TW" || where == "HK" || where == "MO";
    return traditional ? "ChineseTraditional" : "ChineseSimplified";
  }
  return data::valueIn(languageNames, code, "Unknown");
}

std::string country() {
  const std::string name = locale();
  const std::size_t mark = name.find('_');
  return settingOr("country", mark == name.npos ? "" : upperCase(name.substr(mark + 1, 2)));
}

long freeMegabytes() {
  std::error_code failure;
  const auto space = std::filesystem::space(dataFolder().path(), failure);
  constexpr long plenty = std::numeric_limits<int>::max();
  return settings().number(
      "free megabytes",
      failure ? plenty : static_cast<int>(std::min<std::uintmax_t>(space.available >> 20, plenty)));
}

int systemLevel() { return settings().number("system level", 34); }

std::string system() {
  utsname names{};
  uname(&names);
  return settingOr("system", std::string(names.sysname) + " " + names.release);
}

std::string model() {
  utsname names{};
  uname(&names);
  return settingOr("device", names.machine);
}

std::string product() { return "Zorbi Times"; }
std::string version() { return "1.0"; }
int cutOut() { return settings().number("cut-out", 0); }

}  // namespace engine::device
