// What the compiler lets through and shouldn't.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>

namespace {

/// The lines of a source in which a lambda with captures of its own, or a record with texts, is made within a
/// co_await.
std::vector<std::string> riskyWaits(const std::filesystem::path& file) {
  std::ifstream stream(file);
  const std::string source{std::istreambuf_iterator<char>(stream), {}};
  static const std::regex lambda(R"(\[((?:this|&\w*|[\s,])*)([^\]\[]*)\]\s*(?:\(|\{|mutable))");
  static const std::regex record(R"([(,]\s*\{[^{}]*")");
  std::vector<std::string> found;
  for (std::size_t at = source.find("co_await"); at != std::string::npos;
       at = source.find("co_await", at + 1)) {
    const std::string statement = source.substr(at, source.find(';', at) - at);
    std::smatch match;
    const bool captures = std::regex_search(statement, match, lambda) && match.length(2) > 0;
    if (captures || std::regex_search(statement, record))
      found.push_back(
          file.string() + ":" +
          std::to_string(1 + std::count(source.begin(), source.begin() + static_cast<long>(at), '\n')));
  }
  return found;
}

}  // namespace

// g++ 12 destroys the captures of such a lambda, and such a record, twice. Given a name before the statement,
// they are safe.
TEST(Source, NoLambdaWithCapturesAndNoRecordIsMadeWithinACoAwait) {
  std::vector<std::string> found;
  for (auto at = std::filesystem::recursive_directory_iterator(SOURCE_FOLDER); at != end(at); ++at) {
    if (at->path().filename() == "build") at.disable_recursion_pending();
    if (at->path().extension() != ".cpp") continue;
    const auto risky = riskyWaits(at->path());
    found.insert(found.end(), risky.begin(), risky.end());
  }
  EXPECT_EQ(found, std::vector<std::string>());
}
