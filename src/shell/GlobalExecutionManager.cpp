#include "shell/GlobalExecutionManager.h"

#include "core/DiveZiz_Log.h"
#include "engine/Clock.h"

FIELDS(GlobalExecutionManager)

using DiveZiz::Log;

std::int64_t GlobalExecutionManager::CurrentTimestamp() { return theClock().unixSeconds(); }

void GlobalExecutionManager::onCreated() {
  if (Instance)
    object().destroy();
  else
    Instance = this;
}

bool GlobalExecutionManager::ExecuteAction(const std::string& uniqname, Action action, int delay) {
  return ExecuteAction(uniqname, std::move(action), CurrentTimestamp() + delay);
}
bool GlobalExecutionManager::ExecuteAction(const std::string& uniqname, Action action, std::int64_t when) {
  return RegisterExecution({uniqname, when, loop, std::move(action), nullptr});
}
bool GlobalExecutionManager::ExecuteCoroutine(const std::string& uniqname, Coroutine coroutine, int delay) {
  return ExecuteCoroutine(uniqname, std::move(coroutine), CurrentTimestamp() + delay);
}
bool GlobalExecutionManager::ExecuteCoroutine(const std::string& uniqname, Coroutine coroutine, std::int64_t when) {
  return RegisterExecution({uniqname, when, 1, nullptr, std::move(coroutine)});
}

GlobalExecutionManager& GlobalExecutionManager::InLoopOf(int loop) {
  this->loop = loop;
  return *this;
}

static const char* kindOf(bool coroutine) { return coroutine ? "coroutine" : "action"; }

bool GlobalExecutionManager::RegisterExecution(Execution execution) {
  loop = 1;
  if (!execution.action && !execution.coroutine) {
    Log("[Global Execution] bad configuration...");
    return false;
  }
  const char* kind = kindOf(execution.coroutine != nullptr);
  if (ExecutionExist(execution.uniqname)) {
    Log("[Global Execution] {0} already registered... (uniqname: {1})", kind, execution.uniqname);
    return false;
  }
  if (execution.when == -1) execution.when = CurrentTimestamp();
  Log("[Global Execution] {0} registered... (uniqname: {1})", kind, execution.uniqname);
  executions.push_back(std::make_shared<Execution>(std::move(execution)));
  return true;
}

GlobalExecutionManager::Pending GlobalExecutionManager::find(const std::string& uniqname) const {
  auto found = std::find_if(executions.begin(), executions.end(), [&](auto& one) { return one->uniqname == uniqname; });
  return found == executions.end() ? nullptr : *found;
}

bool GlobalExecutionManager::ExecutionExist(const std::string& uniqname) const { return find(uniqname) != nullptr; }

bool GlobalExecutionManager::UnregisterExecution(const std::string& uniqname) {
  return std::erase(executions, find(uniqname)) > 0;
}

void GlobalExecutionManager::ExecuteImmediately(const std::string& uniqname) {
  if (auto execution = find(uniqname)) run(*execution);
}

// The function may itself be a coroutine that reads what it captured: it has to live as long as its task.
static Task<> keepUntilOver(GlobalExecutionManager::Coroutine coroutine) {
  Task<> task = coroutine();
  co_await task;
}

void GlobalExecutionManager::run(Execution& execution) {
  Log("[Global Execution] executing {0}... (uniqname: {1})", kindOf(execution.coroutine != nullptr),
      execution.uniqname);
  guarded(execution.uniqname.c_str(), [&] {
    if (execution.coroutine)
      keepUntilOver(execution.coroutine);
    else
      execution.action();
  });
}

void GlobalExecutionManager::runAll(const std::function<bool(const Execution&)>& due) {
  if (std::none_of(executions.begin(), executions.end(), [&](auto& one) { return due(*one); })) return;
  // Work may register and remove others meanwhile: what is new waits for the next turn.
  for (auto& execution : std::vector(executions)) {
    if (!due(*execution) || std::find(executions.begin(), executions.end(), execution) == executions.end()) continue;
    run(*execution);
    if (execution->loop > 0 && --execution->loop == 0) std::erase(executions, execution);
  }
}

void GlobalExecutionManager::onFrame() {
  if (executions.empty()) return;
  runAll([now = CurrentTimestamp()](auto& one) {
    return one.when != WHEN_APPLICATION_PAUSE && one.when != WHEN_APPLICATION_RESUME && now >= one.when;
  });
}

void GlobalExecutionManager::onPaused() {
  Log("[Global Execution] getting in pause? {0}", true);
  runAll([](auto& one) { return one.when == WHEN_APPLICATION_PAUSE; });
}

void GlobalExecutionManager::onResumed() {
  Log("[Global Execution] getting in pause? {0}", false);
  runAll([](auto& one) { return one.when == WHEN_APPLICATION_RESUME; });
}
