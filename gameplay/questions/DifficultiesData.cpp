/*
 * Reads and writes a child's list of hard questions as XML, one element for each entry and one
 * attribute for each field. Both directions go through eachField, which pairs names with fields,
 * so they can't drift apart; the overloads of read and write deal with the types. Opening and
 * saving are left to MultiUserController.
 */
#include "gameplay/questions/DifficultiesData.h"

#include "engine/platform/Wording.h"
#include "profiles/MultiUserController.h"

namespace {

/// Hands over each field with its name in the file, in the order of the file.
template <class Entry, class Field>
void eachField(Entry& entry, const Field& field) {
  // A name changed here no longer matches files already written, and its field would come back
  // without its value.
  field("first_no", entry.FirstNumber);
  field("second_no", entry.SecondNumber);
  field("ans", entry.Ans);
  field("retry_count", entry.RetryCount);
  field("ans_status", entry.AnswerStatus);
  field("given_ans", entry.GivenAnswer);
  field("level_count", entry.LevelCount);
  field("selected_chart", entry.selectedChart);
  field("equation", entry.Equation);
  field("total_que", entry.TotalQuestion);
  field("mode_name", entry.ModeName);
  field("timestamp", entry.CompletedTimeStamp);
}

// What can't be read stays as it is.
void read(pugi::xml_attribute from, int& value) { value = engine::wholeNumber(from.value(), value); }
void read(pugi::xml_attribute from, std::int64_t& value) { value = from.as_llong(value); }
void read(pugi::xml_attribute from, std::string& value) { value = from.value(); }

// The int fields come here too, widened to 64 bits.
void write(pugi::xml_attribute to, std::int64_t value) { to = static_cast<long long>(value); }
void write(pugi::xml_attribute to, const std::string& value) { to = value.c_str(); }

bool isRight(pugi::xml_node root) { return root.name() == std::string_view("DifficultiesData"); }

}  // namespace

DifficultiesData DifficultiesData::load(const std::string& file) {
  const XMLParser::Document document = MultiUserController::Instance()->OpenFile(file, isRight);
  DifficultiesData data;
  if (!document) XMLParser::setAside(file);
  // The caller gets an empty list and needn't handle a failure.
  if (!document) return data;
  // The entry is added with its defaults and then filled in place, so a missing ans_status leaves
  // -1 and a missing number 0.
  for (const pugi::xml_node node : document->document_element().children("EquationEntry"))
    eachField(data.lstEquationEntry.emplace_back(),
              [&](const char* name, auto& value) { read(node.attribute(name), value); });
  return data;
}

bool DifficultiesData::save(const std::string& file) const {
  // Shared, so that a document which has to wait for room on the disk can outlive this call.
  const auto document = std::make_shared<pugi::xml_document>();
  pugi::xml_node declaration = document->append_child(pugi::node_declaration);
  declaration.append_attribute("version") = "1.0";
  declaration.append_attribute("encoding") = "utf-8";
  pugi::xml_node root = document->append_child("DifficultiesData");
  // As these files have always begun.
  root.append_attribute("xmlns:xsi") = "http://www.w3.org/2001/XMLSchema-instance";
  root.append_attribute("xmlns:xsd") = "http://www.w3.org/2001/XMLSchema";
  for (const EquationEntry& entry : lstEquationEntry) {
    pugi::xml_node node = root.append_child("EquationEntry");
    eachField(entry, [&](const char* name, const auto& value) { write(node.append_attribute(name), value); });
    // An unknown mode is stored as no attribute at all; reading gives an empty name again.
    if (entry.ModeName.empty()) node.remove_attribute("mode_name");
  }
  return MultiUserController::Instance()->SaveFile(file, document);
}
