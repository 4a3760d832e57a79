#pragma once

#include <set>

#include "core/Engine.h"

enum AutoOpenActionType { CallPublicMethod, CallPrivateMethod, DelayOnly, GoBack };

/// A named list of steps through the interface.
struct AutoFlowDefinition {
  struct FlowStep {
    AutoOpenActionType actionType = CallPublicMethod;
    /// The component's type and its operation, as the registry of types knows them.
    std::string scriptTypeName, methodName;
    /// What the operation is given: an object by its name, or else the flow's own; a text, or else "0".
    std::string pObjectName, pObjectString;
    /// The pause after the step.
    float delayDuration = 1;
  };
  std::string flowName;
  bool isEnableNextFlow = true;
  /// Between commas.
  std::string nextFlowNames;
  std::vector<FlowStep> steps;
};

/// Walks through the screens without being touched, for those who try the game out. It does nothing until
/// somebody starts a flow, and runs each one once.
///
///   <AutoOpenFlow>
///     <flow flowName="Leave" nextFlowNames="Rate">
///       <step scriptTypeName="StackManager" methodName="OpenRateUS" delayDuration="2"/>
///       <step actionType="GoBack"/>
///     </flow>
///   </AutoOpenFlow>
class AutoOpenFlow : public Component {
 public:
  bool isAutoOpenFlowEnabled = false;
  std::string selectedFlowName;
  std::vector<AutoFlowDefinition> flows;

  /// The first flow whose name holds this one, in any letter case, and then those that follow it.
  Sequence RunFlowAndChained(std::string flowName);
  /// Never fails: what can't be called is logged.
  void InvokeScriptMethod(const AutoFlowDefinition::FlowStep& step, bool usePrivate);

 private:
  void act(const AutoFlowDefinition::FlowStep& step);

  std::set<std::string> visitedFlows;
};
