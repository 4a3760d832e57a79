// The store of XML files: what is written comes back, and whatever can't be read is none.

#include "core/storage/DataEncryptor.h"
#include "core/storage/XMLParser.h"
#include "engine/platform/Cipher.h"
#include "engine/platform/Folder.h"
#include "tests/Fixture.h"
#include "tests/FullDisk.h"

using XMLParser::ApplicationResource, XMLParser::PersistantResource;

namespace {

// Puts XML documents through saving and parsing, then compares what comes back with what went in.
// The constructor offers two text assets, one whole and one whose tag is never closed, and fills
// the document that the tests save. Content that should fail to parse is written straight to the
// data folder, past SaveXML. ParseXML then gives a result that tests false when nothing usable was
// found.
class StoreTest : public EngineTest {
 protected:
  StoreTest()
      : EngineTest({}, {{"text", "DataFiles/UserData", "<UserData/>"}, {"text", "DataFiles/Broken", "<a>"}}) {
    // The second child's name has every character that XML treats apart.
    document.load_string(
        R"(<UserData last="2"><User name="Mia"/><User name="&quot;J&#246;&lt;&amp;&#10;'">a</User></UserData>)");
  }
  // The raw format adds no indentation or line breaks, so equal trees print as equal strings.
  static std::string print(const pugi::xml_document& document) {
    std::ostringstream text;
    document.save(text, "", pugi::format_raw);
    return text.str();
  }

  pugi::xml_document document;
};

}  // namespace

TEST_F(StoreTest, WhatIsSavedComesBack) {
  for (const bool encrypted : {false, true}) {
    ASSERT_TRUE(XMLParser::SaveXML(document, "UserData.xml", encrypted));
    // A plain file is read also when an encrypted one is expected.
    const XMLParser::Document read = XMLParser::ParseXML("UserData.xml", PersistantResource, true);
    ASSERT_TRUE(read) << encrypted;
    EXPECT_EQ(print(*read), print(document));
  }
  // The loop ends with the encrypted pass, which overwrote the plain file. In the other order the
  // name would be found here.
  EXPECT_EQ(engine::dataFolder().read("UserData.xml")->find("Mia"), std::string::npos);

  ASSERT_TRUE(XMLParser::SaveXMLToPath(document, "1.xml", "CommonLevels", true));
  EXPECT_TRUE(XMLParser::ParseXML("1.xml", PersistantResource, true, "CommonLevels"));
  EXPECT_TRUE(XMLParser::FileExistsInDirectory("1.xml", "CommonLevels", true));
  EXPECT_FALSE(XMLParser::FileExistsInDirectory("1.xml", "CommonLevels", false));
}

TEST_F(StoreTest, WhatCannotBeReadIsNone) {
  const std::string whole = DataEncryptor::Encrypt("<UserData/>");
  const std::pair<std::string, std::string> files[] = {
      {"empty", ""},
      {"no XML", "no XML"},
      {"no root", DataEncryptor::Encrypt("")},
      {"cut short", whole.substr(0, whole.size() - 4)},
      {"another key", engine::toBase64(std::string(16, 'x'))},
  };
  for (const auto& [name, content] : files) {
    ASSERT_TRUE(engine::dataFolder().write(name, content));
    EXPECT_FALSE(XMLParser::ParseXML(name, PersistantResource, true)) << name;
  }
  // Each name is tried first as a file and then as the directory of 1.xml.
  for (const std::string name : {"missing", "", "..", "a/b"}) {
    EXPECT_FALSE(XMLParser::ParseXML(name, PersistantResource, true)) << name;
    EXPECT_FALSE(XMLParser::ParseXML("1.xml", PersistantResource, true, name)) << name;
  }
  EXPECT_TRUE(XMLParser::ParseXML("DataFiles/UserData", ApplicationResource, true));
  for (const std::string name : {"DataFiles/Broken", "DataFiles/Missing"}) {
    // For application resources this is true even of DataFiles/Missing, which the fixture doesn't
    // add, so it is no promise that ParseXML succeeds.
    EXPECT_TRUE(XMLParser::fileExists(name, ApplicationResource));
    EXPECT_FALSE(XMLParser::ParseXML(name, ApplicationResource, false)) << name;
  }
}

TEST_F(StoreTest, AFileThatCannotBeWrittenStaysAsItWas) {
  ASSERT_TRUE(XMLParser::SaveXML(document, "Mia.xml", true));
  {
    // The inner block ends the disk's life before the file is read again below.
    const FullDisk disk;
    EXPECT_FALSE(XMLParser::SaveXML(pugi::xml_document(), "Mia.xml", true));
  }
  const XMLParser::Document read = XMLParser::ParseXML("Mia.xml", PersistantResource, true);
  ASSERT_TRUE(read);
  EXPECT_EQ(print(*read), print(document));
  // Names that are empty, mean a folder or hold a path separator are refused, so a save can't
  // climb out with "../".
  for (const std::string name : {"", ".", "../Mia.xml", "a\\b"})
    EXPECT_FALSE(XMLParser::SaveXML(document, name, true)) << name;
}

TEST_F(StoreTest, OnlyStoredFilesAreDeleted) {
  ASSERT_TRUE(XMLParser::SaveXML(document, "Mia.xml", true));
  // The same name as an application resource must leave the stored file alone.
  XMLParser::deleteFile("Mia.xml", ApplicationResource);
  EXPECT_TRUE(XMLParser::fileExists("Mia.xml", PersistantResource));
  XMLParser::deleteFile("Mia.xml", PersistantResource);
  EXPECT_FALSE(XMLParser::fileExists("Mia.xml", PersistantResource));
}

TEST_F(StoreTest, EntitiesOfDocumentTypesAreNotResolved) {
  ASSERT_TRUE(engine::dataFolder().write(
      "trap.xml",
      "<!DOCTYPE a [<!ENTITY e SYSTEM \"file:///etc/hostname\"><!ENTITY f \"bang\">]><a>&e;&f;</a>"));
  const XMLParser::Document read = XMLParser::ParseXML("trap.xml", PersistantResource, false);
  ASSERT_TRUE(read);
  // Both references stay as literal text. If the inner entity were expanded, "bang" would stand
  // here.
  EXPECT_STREQ(read->document_element().text().get(), "&e;&f;");
}
