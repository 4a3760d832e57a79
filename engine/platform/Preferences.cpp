#include "engine/platform/Preferences.h"

#include "engine/platform/Folder.h"
#include "engine/platform/Wording.h"

namespace engine {

namespace {

constexpr std::string_view fileName = "preferences.txt", previous = "preferences.txt.previous";

/// A line is "key<tab>i<tab>5" or "key<tab>t<tab>text"; tabs, line ends and backslashes within are escaped.
std::string escaped(std::string_view text) {
  std::string result;
  for (char c : text) {
    switch (c) {
      case '\\':
        result += "\\\\";
        break;
      case '\t':
        result += "\\t";
        break;
      case '\n':
        result += "\\n";
        break;
      default:
        result += c;
    }
  }
  return result;
}

std::string plain(std::string_view text) {
  std::string result;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '\\' || i + 1 == text.size()) {
      result += text[i];
      continue;
    }
    const char next = text[++i];
    result += next == 't' ? '\t' : next == 'n' ? '\n' : next;
  }
  return result;
}

}  // namespace

Preferences::Preferences(const Folder& folder) : folder_(folder) {
  if (read(fileName)) return;
  // A file that came to harm gives way to the one before it. Without one, whatever can be read of it counts.
  std::map<std::string, Value, std::less<>> rest = std::move(values_);
  if (read(previous))
    (void)folder_.move(previous, fileName);
  else if (values_.size() < rest.size())
    values_ = std::move(rest);
}

bool Preferences::read(std::string_view name) {
  values_.clear();
  const std::string content = folder_.read(name).value_or("");
  bool isWhole = content.ends_with('\n');
  for (std::string_view line : lines(content)) {
    const std::size_t first = line.find('\t'), second = line.find('\t', first + 1);
    const char kind = first != line.npos && second == first + 2 ? line[first + 1] : ' ';
    const std::string value = kind == ' ' ? std::string() : plain(line.substr(second + 1));
    const int number = wholeNumber(value, 0);
    if (kind == 't')
      values_[plain(line.substr(0, first))] = value;
    else if (kind == 'i' && number == wholeNumber(value, 1))
      values_[plain(line.substr(0, first))] = number;
    else
      isWhole = false;
  }
  return isWhole;
}

Preferences::~Preferences() { folder_.finish(); }

int Preferences::number(std::string_view key, int otherwise) const {
  const auto found = values_.find(key);
  const int* value = found == values_.end() ? nullptr : std::get_if<int>(&found->second);
  return value ? *value : otherwise;
}

std::string Preferences::text(std::string_view key, std::string_view otherwise) const {
  const auto found = values_.find(key);
  const std::string* value = found == values_.end() ? nullptr : std::get_if<std::string>(&found->second);
  return value ? *value : std::string(otherwise);
}

void Preferences::put(std::string_view key, Value value) {
  const auto [place, isNew] = values_.try_emplace(std::string(key), value);
  if (!isNew && place->second == value) return;
  place->second = std::move(value);
  write(false);
}

void Preferences::remove(std::string_view key) {
  const auto found = values_.find(key);
  if (found == values_.end()) return;
  values_.erase(found);
  // An empty file would be taken for a damaged one, and give way to the one before.
  values_.empty() ? removeAll() : write(false);
}

void Preferences::removeAll() {
  values_.clear();
  write(false);
  folder_.remove(previous);
}

void Preferences::write(bool lasting) {
  std::string content;
  for (const auto& [key, value] : values_) {
    const int* number = std::get_if<int>(&value);
    content += escaped(key) +
               (number ? "\ti\t" + std::to_string(*number) : "\tt\t" + escaped(std::get<std::string>(value)));
    content += '\n';
  }
  // A failure is logged by the folder; the values stay in memory and go out with the next change.
  isSaved_ = folder_.write(fileName, content, {.lasting = lasting, .keepsOld = true});
}

}  // namespace engine
