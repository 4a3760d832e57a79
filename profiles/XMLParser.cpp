#include "profiles/XMLParser.h"

#include <filesystem>
#include <optional>
#include <sstream>

#include "engine/object/Log.h"
#include "engine/object/Resources.h"
#include "engine/platform/Folder.h"
#include "engine/time/Tasks.h"
#include "profiles/DataEncryptor.h"

using engine::dataFolder;
using engine::Folder;

namespace {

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

bool save(const pugi::xml_document& document, const Folder& folder, const std::string& fileName,
          bool doEncrypt) {
  std::ostringstream printed;
  document.save(printed, "  ", pugi::format_default | pugi::format_no_declaration, pugi::encoding_utf8);
  const std::string text = std::move(printed).str();
  return folder.write(fileName, doEncrypt ? DataEncryptor::Encrypt(text) : text);
}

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
      const std::optional<std::string> text = storedText(path, directoryName);
      if (text) document = parsed(isEncrypted ? DataEncryptor::Decrypt(*text) : *text);
    }
  });
  return document;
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
  engine::log::guarded("saving an XML file",
                       [&] { saved = save(document, dataFolder(), fileName, doEncrypt); });
  return saved;
}

bool XMLParser::SaveXMLToPath(const pugi::xml_document& document, const std::string& fileName,
                              const std::string& directoryName, bool doEncrypt) {
  bool saved = false;
  engine::log::guarded("saving an XML file", [&] {
    const Folder folder = dataFolder().folder(DataEncryptor::GetEncryptedString(directoryName));
    saved = save(document, folder, fileName, doEncrypt);
  });
  return saved;
}

void XMLParser::deleteFile(const std::string& path, FileLocation location) {
  if (location == PersistantResource) dataFolder().remove(path);
}
