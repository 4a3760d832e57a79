#pragma once

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/platform/Outside.h"
#include "tools/play/Driver.h"
#include "tools/play/TemporaryFolder.h"

/// Stand for the system's browser, mail and printer: they write down what they are asked, and do it or not.
class OtherPrograms {
 public:
  explicit OtherPrograms(Driver& watched) : driver(watched) {
    setenv("PATH", (folder.path + ":/bin:/usr/bin").c_str(), 1);
    for (const char* program : {"lp", "xdg-email", "xdg-open"}) install(program, true);
    engine::outside().quiet = false;
  }
  ~OtherPrograms() { setenv("PATH", path.c_str(), 1); }

  void install(const std::string& program, bool works) {
    const std::filesystem::path file = std::filesystem::path(folder.path) / program;
    // Whole, or not at all: the test looks for it meanwhile.
    const std::string asked = "\"" + file.string() + ".asked\"", part = "\"" + file.string() + ".part\"";
    std::ofstream(file) << "#!/bin/sh\nfor word; do echo \"$word\"; done > " << part << "\nmv " << part << " "
                        << asked << "\nexit " << (works ? 0 : 1) << "\n";
    std::filesystem::permissions(file, std::filesystem::perms::owner_all);
  }
  /// What a program was asked, a line for each argument; empty when it wasn't.
  std::string asked(const std::string& program) {
    const std::filesystem::path file = std::filesystem::path(folder.path) / (program + ".asked");
    driver.waitForArrival(
        [&] { return std::filesystem::exists(file) && std::filesystem::file_size(file) > 0; });
    std::ostringstream words;
    words << std::ifstream(file).rdbuf();
    std::filesystem::remove(file);
    return words.str();
  }
  bool wasAsked(const std::string& program) const {
    return std::filesystem::exists(std::filesystem::path(folder.path) / (program + ".asked"));
  }

  TemporaryFolder folder;

 private:
  Driver& driver;
  const std::string path = std::getenv("PATH");
};
