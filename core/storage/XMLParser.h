#pragma once

#include <future>
#include <memory>
#include <pugixml.hpp>
#include <string>

/// XML documents among the built-in resources and in the private data folder. Every failure to read gives
/// none. Document types are skipped, so no entity of theirs is ever resolved.
///
/// Each save leaves the file before it as "….previous", which goes wherever the file goes.
namespace XMLParser {

enum FileLocation { ApplicationResource = 1, PersistantResource = 2 };
using Document = std::shared_ptr<pugi::xml_document>;
/// Tells by its root whether a document is what the file should hold.
using Kind = bool (*)(pugi::xml_node);

/// Built-in resources are always said to exist.
bool fileExists(const std::string& path, FileLocation location);
/// A directory of "None" is the folder itself; any other is known by its encrypted name.
Document ParseXML(const std::string& path, FileLocation location, bool isEncrypted,
                  const std::string& directoryName = "None");
/// On a worker thread; the future may hold a failure.
std::future<Document> ParseAsync(std::string text);
bool FileExistsInDirectory(const std::string& fileName, const std::string& directoryName, bool doEncrypt);
/// Reads an encrypted file of the private data folder. One that is damaged, or of another kind, is set aside,
/// and the one before it takes its place; where there is none, it stays as it is.
Document OpenXML(const std::string& fileName, Kind isRight);
/// As "….damaged", before something else takes its place.
void setAside(const std::string& fileName);
/// Reads a file that was set aside, by its whole name. Nothing is logged when it is damaged indeed: that was
/// told when it happened, and each start looks here.
Document openSetAside(const std::string& file);
/// Replaces the whole file. False, with the old file untouched, when it can't be written.
[[nodiscard]] bool SaveXML(const pugi::xml_document& document, const std::string& fileName, bool doEncrypt);
/// The one before the file says the same from then on, so that whatever happens to the file costs nothing.
void SaveCopy(const pugi::xml_document& document, const std::string& fileName);
[[nodiscard]] bool SaveXMLToPath(const pugi::xml_document& document, const std::string& fileName,
                                 const std::string& directoryName, bool doEncrypt);
/// What has the new name is set aside. False when the file can't have that name.
[[nodiscard]] bool moveFile(const std::string& from, const std::string& to);
void deleteFile(const std::string& path, FileLocation location);

}  // namespace XMLParser
