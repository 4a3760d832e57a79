#include "core/storage/XMLParser.h"

#include <filesystem>
#include <optional>
#include <sstream>

#include "core/storage/DataEncryptor.h"
#include "engine/object/Log.h"
#include "engine/object/Resources.h"
#include "engine/platform/Folder.h"
#include "engine/time/Tasks.h"

using engine::dataFolder;
using engine::Folder;

namespace {

/// What can lie beside a file.
constexpr const char *previous = ".previous", *damaged = ".damaged";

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
  std::string text = std::move(printed).str();
  if (doEncrypt) text = DataEncryptor::Encrypt(text);
  // From now on a kill can't harm it. The disk takes its time, which a playing child would feel.
  if (!folder.write(fileName, text, false, fileName + previous)) return false;
  engine::tasks().run([folder, fileName] { return folder.flush(fileName), true; }, engine::Action<bool>());
  return true;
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

XMLParser::Document XMLParser::OpenXML(const std::string& fileName) {
  if (Document document = ParseXML(fileName, PersistantResource, true)) return document;
  Document before = ParseXML(fileName + previous, PersistantResource, true);
  if (!before) return nullptr;
  engine::log::error(fileName, " is damaged; the one before it is used");
  setAside(fileName);
  (void)dataFolder().move(fileName + previous, fileName);
  return before;
}

void XMLParser::setAside(const std::string& fileName) {
  (void)dataFolder().move(fileName, fileName + damaged);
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

bool XMLParser::moveFile(const std::string& from, const std::string& to) {
  if (!dataFolder().exists(from)) return true;
  // What another file has left beside the new name must not be taken for this one's.
  if (!dataFolder().move(from + previous, to + previous)) dataFolder().remove(to + previous);
  (void)dataFolder().move(from + damaged, to + damaged);
  setAside(to);
  return dataFolder().move(from, to);
}

void XMLParser::deleteFile(const std::string& path, FileLocation location) {
  if (location != PersistantResource) return;
  for (const char* kind : {previous, damaged, ""}) dataFolder().remove(path + kind);
}
