#include "gameplay/QuestionGenerator.h"

#include "profiles/XMLParser.h"

void QuestionGenerator::OnDeleteXml(const std::string& StudentName) {
  XMLParser::deleteFile(StudentName + fileEnding, XMLParser::PersistantResource);
}
