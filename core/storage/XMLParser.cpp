#include "core/storage/XMLParser.h"

#include <algorithm>
#include <filesystem>
#include <optional>
#include <sstream>

#include "core/storage/DataEncryptor.h"
#include "engine/object/Log.h"
#include "engine/object/Resources.h"
#include "engine/platform/Folder.h"
#include "engine/text/Characters.h"
#include "engine/time/Tasks.h"

using engine::dataFolder;
using engine::Folder;

namespace {

/// What can lie beside a file.
constexpr const char *previous = ".previous", *damaged = ".damaged";

/// One changed bit of an encrypted file makes sixteen characters of noise. As a child's name or value, that
/// would still be XML.
bool isNoise(const std::string& text) {
  const auto isControl = [](char c) { return c >= 0 && c < ' ' && c != '\t' && c != '\n' && c != '\r'; };
  return std::any_of(text.begin(), text.end(), isControl) || engine::utf8(engine::characters(text)) != text;
}

XMLParser::Document parsed(const std::string& text) {
  const auto document = std::make_shared<pugi::xml_document>();
  const pugi::xml_parse_result result =
      document->load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
  if (!result) throw engine::DataError(result.description());
  return document;
}

/// None when there isn't one: looking for it must not make it.
std::optional<Folder> folderNamed(const std::string& name) {
  const std::string path = dataFolder().pathOf(name);
  std::error_code failure;
  if (!std::filesystem::is_directory(path, failure)) return std::nullopt;
  return Folder(path);
}

std::optional<std::string> storedText(const std::string& path, const std::string& directoryName) {
  if (directoryName == "None") return dataFolder().read(path);
  const std::optional<Folder> folder = folderNamed(DataEncryptor::GetEncryptedString(directoryName));
  return folder ? folder->read(path) : std::nullopt;
}

/// None when there is no such file.
XMLParser::Document stored(const std::string& path, bool isEncrypted, const std::string& directoryName) {
  const std::optional<std::string> text = storedText(path, directoryName);
  if (!text) return nullptr;
  const std::string plain = isEncrypted ? DataEncryptor::Decrypt(*text) : *text;
  if (isNoise(plain)) throw engine::DataError("it holds noise");
  return parsed(plain);
}

std::string print(const pugi::xml_document& document, bool doEncrypt) {
  std::ostringstream printed;
  document.save(printed, "  ", pugi::format_default | pugi::format_no_declaration, pugi::encoding_utf8);
  std::string text = std::move(printed).str();
  return doEncrypt ? DataEncryptor::Encrypt(text) : text;
}

/// The disk takes its time, which a playing child would feel.
constexpr engine::Manner inBackground = {.lasting = false, .keepsOld = true};

}  // namespace

bool XMLParser::fileExists(const std::string& path, FileLocation location) {
  return location == ApplicationResource || (location == PersistantResource && dataFolder().exists(path));
}

XMLParser::Document XMLParser::ParseXML(const std::string& path, FileLocation location, bool isEncrypted,
                                        const std::string& directoryName) {
  Document document;
  engine::log::guarded("reading an XML file", [&] {
    if (location == ApplicationResource) {
      const Asset<engine::TextAsset> asset = engine::resources().load<engine::TextAsset>(path);
      if (asset) document = parsed(asset->text);
    } else if (location == PersistantResource) {
      document = stored(path, isEncrypted, directoryName);
    }
  });
  return document;
}

XMLParser::Document XMLParser::OpenXML(const std::string& fileName, Kind isRight) {
  const auto read = [isRight](const std::string& name) {
    Document document = ParseXML(name, PersistantResource, true);
    return document && isRight(document->document_element()) ? document : nullptr;
  };
  if (Document document = read(fileName)) return document;
  Document before = read(fileName + previous);
  if (!before) return nullptr;
  engine::log::error(fileName, " is damaged; the one before it is used");
  setAside(fileName);
  // Both are there again then.
  (void)SaveXML(*before, fileName, true);
  return before;
}

void XMLParser::setAside(const std::string& fileName) {
  (void)dataFolder().move(fileName, fileName + damaged);
}

XMLParser::Document XMLParser::openSetAside(const std::string& file) {
  try {
    return stored(file, true, "None");
  } catch (const std::exception&) {
    return nullptr;  // as is to be expected
  }
}

std::future<XMLParser::Document> XMLParser::ParseAsync(std::string text) {
  return engine::tasks().ask([text = std::move(text)] { return parsed(text); });
}

bool XMLParser::FileExistsInDirectory(const std::string& fileName, const std::string& directoryName,
                                      bool doEncrypt) {
  const std::optional<Folder> folder =
      folderNamed(doEncrypt ? DataEncryptor::GetEncryptedString(directoryName) : directoryName);
  return folder && folder->exists(fileName);
}

bool XMLParser::SaveXML(const pugi::xml_document& document, const std::string& fileName, bool doEncrypt) {
  bool saved = false;
  engine::log::guarded("saving an XML file", [&] {
    saved = dataFolder().write(fileName, print(document, doEncrypt), inBackground);
  });
  return saved;
}

void XMLParser::SaveCopy(const pugi::xml_document& document, const std::string& fileName) {
  engine::log::guarded("saving a copy", [&] {
    (void)dataFolder().write(fileName + previous, print(document, true), {.lasting = false});
  });
}

bool XMLParser::SaveXMLToPath(const pugi::xml_document& document, const std::string& fileName,
                              const std::string& directoryName, bool doEncrypt) {
  bool saved = false;
  engine::log::guarded("saving an XML file", [&] {
    const Folder folder = dataFolder().folder(DataEncryptor::GetEncryptedString(directoryName));
    saved = folder.write(fileName, print(document, doEncrypt), inBackground);
  });
  return saved;
}

bool XMLParser::moveFile(const std::string& from, const std::string& to) {
  (void)dataFolder().move(from + damaged, to + damaged);
  if (dataFolder().exists(from)) {
    setAside(to);
    // What another file has left beside the new name must not be taken for this one's.
    dataFolder().remove(to + previous);
    if (!dataFolder().move(from, to)) return false;
  }
  // It comes last: while the file is there, a save may still leave one. A move that was cut short goes on
  // here.
  (void)dataFolder().move(from + previous, to + previous);
  return true;
}

void XMLParser::deleteFile(const std::string& path, FileLocation location) {
  if (location != PersistantResource) return;
  for (const char* kind : {previous, damaged, ""}) dataFolder().remove(path + kind);
}
