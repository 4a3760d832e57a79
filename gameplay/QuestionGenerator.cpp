#include "gameplay/QuestionGenerator.h"

#include "profiles/MultiUserController.h"

void QuestionGenerator::OnDeleteXml(const std::string& StudentName) {
  XMLParser::deleteFile(StudentName + MultiUserController::difficultiesEnding, XMLParser::PersistantResource);
}
