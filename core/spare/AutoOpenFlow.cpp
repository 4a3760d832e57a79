/*
 * Plays a named flow as a coroutine: it finds the flow, performs its steps in order with pauses
 * between them, then runs each follow-up flow to its end before starting the next. Steps name a
 * component type and an operation as text, which are looked up in the type registry. The whole
 * chain shares visitedFlows, which nothing here clears.
 */
#include "core/spare/AutoOpenFlow.h"

#include <algorithm>

#include "core/screens/InputController.h"
#include "core/screens/StackManager.h"
#include "engine/object/Log.h"
#include "engine/object/Types.h"
#include "engine/platform/Wording.h"

using namespace engine;

Sequence AutoOpenFlow::RunFlowAndChained(std::string flowName) {
  if (flowName.empty()) co_return;
  // Recorded before the search, so a chain from A to B and back to A stops at the second A. A name
  // that isn't found is recorded too.
  if (!visitedFlows.insert(flowName).second) {
    log::warning("[AutoOpenFlow] Flow '", flowName, "' already executed. Skipping to avoid loop.");
    co_return;
  }
  // A part of the name is enough: "rate" finds "OpenRateUs". The first match in list order wins.
  const auto found = std::find_if(flows.begin(), flows.end(), [&](const AutoFlowDefinition& flow) {
    return lowerCase(flow.flowName).find(lowerCase(flowName)) != std::string::npos;
  });
  if (found == flows.end()) {
    log::warning("[AutoOpenFlow] Flow not found: ", flowName);
    co_return;
  }
  // A copy, so the walk doesn't depend on the list staying unchanged during the pauses.
  const AutoFlowDefinition flow = *found;
  log::trace("[AutoOpenFlow] Running flow: ", flow.flowName);
  for (const AutoFlowDefinition::FlowStep& step : flow.steps) {
    InputController::Instance()->EnableInput();
    act(step);
    if (step.actionType == DelayOnly) co_await seconds(step.delayDuration);
    co_await seconds(step.delayDuration);
  }
  if (flow.isEnableNextFlow)
    for (const std::string_view name : data::split(flow.nextFlowNames, ',')) {
      Sequence next = RunFlowAndChained(std::string(name));
      co_await std::move(next);
    }
  log::trace("[AutoOpenFlow] Finished flow: ", flow.flowName);
}

void AutoOpenFlow::act(const AutoFlowDefinition::FlowStep& step) {
  if (step.actionType == GoBack)
    StackManager::Instance()->OnBackButtonPressed(true);
  else if (step.actionType != DelayOnly)
    InvokeScriptMethod(step, step.actionType == CallPrivateMethod);
}

void AutoOpenFlow::InvokeScriptMethod(const AutoFlowDefinition::FlowStep& step, bool usePrivate) {
  if (step.scriptTypeName.empty() || step.methodName.empty()) return;
  const TypeInfo* type = types().find(step.scriptTypeName);
  if (!type) return log::warning("[AutoOpenFlow] Could not resolve type: ", step.scriptTypeName);
  const std::vector<Ref<Component>> all = world().all<Component>();
  // Type records are compared by address, so a component matches only if its own record is the one
  // found. The first match is used.
  const auto target = std::find_if(
      all.begin(), all.end(), [type](const Ref<Component>& component) { return &component->type() == type; });
  if (target == all.end())
    return log::warning("[AutoOpenFlow] No instance of type ", type->name(), " found.");
  const Operation* operation = type->operation(step.methodName);
  // The step must ask for the right kind: an open operation requested as private counts as not
  // found, and so does the reverse.
  if (!operation || operation->open == usePrivate)
    return log::warning("[AutoOpenFlow] Method '", step.methodName, "' not found on type ", type->name());

  // Stays empty for an operation that takes nothing.
  Argument argument;
  if (operation->argument == typeid(Ref<Object>))
    argument = step.pObjectName.empty() ? Ref<Object>(object()) : world().find(step.pObjectName);
  else if (operation->argument == typeid(std::string))
    argument = step.pObjectString.empty() ? "0" : step.pObjectString;
  else if (operation->argument != typeid(void))
    return;
  // A standard exception ends here as a log line, so the flow goes on to its next step.
  try {
    operation->call(**target, argument);
  } catch (const std::exception& failure) {
    log::error("[AutoOpenFlow] Error invoking method: ", failure.what());
  }
}
