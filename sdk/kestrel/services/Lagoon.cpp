#include <cstdlib>
#include <fstream>
#include <nlohmann/json.hpp>

#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/Values.h"
#include "sdk/kestrel/LagoonControl.h"

namespace Kestrel {

struct LagoonAction {
    std::string governanceId, triggerId, id, type, subType, rawData;
    bool wasCancelled = false;  // the player cancelled the load of the action, so its next run shows nothing
};

}  // namespace Kestrel

struct KestrelNativeLagoonAction {
    std::shared_ptr<Kestrel::LagoonAction> action;
};

struct KestrelNativeLagoonTrigger {
    std::string id;
    std::vector<std::shared_ptr<Kestrel::LagoonAction>> actions;
};

namespace Kestrel {

namespace {

constexpr int32_t kActionRunning = 0, kActionInteracted = 1, kActionFinished = 2;
// The error code with which a provider reports that the player has cancelled the action.
constexpr int32_t kCancelledByPlayer = INT32_MIN;
constexpr size_t kReportsKept = 200;

struct LagoonProvider {
    KestrelLagoonProviderCallback load, run;
    void *loadData, *runData;
};

// An action that a provider is loading or running at the moment.
struct LagoonCall {
    std::shared_ptr<LagoonAction> action;
    KestrelLagoonLoadCallback onLoad;
    KestrelLagoonRunCallback onRun;
    void* data;
};

struct Lagoon {
    Lagoon() {
        std::ifstream file(Started().contentFolder + "/server/LagoonActions.json");
        if (!file) return;
        const auto read = nlohmann::json::parse(file, nullptr, false, true);
        if (read.is_object())
            actionsByTrigger = read;
        else
            Log(kLogError, "KestrelLagoon", "LagoonActions.json is no object of triggers");
    }

    nlohmann::json actionsByTrigger = nlohmann::json::object();
    std::string governanceId;
    std::map<std::string, LagoonProvider> providers;  // by the type of action
    std::map<KestrelNativeRequest*, LagoonCall> calls;
    std::map<std::string, std::string> gameVariables;
    std::vector<std::string> reports;
};

std::string TextMember(const nlohmann::json& object, const char* name, const std::string& otherwise = "") {
    return object.contains(name) && object[name].is_string() ? object[name].get<std::string>() : otherwise;
}

// Returns the "data" of an action in LagoonActions.json, as JSON. Adds the content server's URL to images
// whose address has no scheme.
std::string RawDataOf(const nlohmann::json& row) {
    if (!row.contains("data")) return "";
    nlohmann::json data = row["data"];
    if (!data.contains("render") || !data["render"].is_array()) return data.dump();
    for (nlohmann::json& item : data["render"]) {
        const std::string path = TextMember(item, "value");
        if (!path.empty() && path.find("://") == std::string::npos)
            item["value"] = Started().contentServerUrl + "/" + path;
    }
    return data.dump();
}

KestrelNativeLagoonTrigger* NewTrigger(const std::string& id, bool isFilled) {
    const auto lagoon = Use<Lagoon>();
    auto* trigger = new KestrelNativeLagoonTrigger{id, {}};
    if (!isFilled) return trigger;
    for (const nlohmann::json& row : lagoon->actionsByTrigger.value(id, nlohmann::json::array()))
        trigger->actions.push_back(std::make_shared<LagoonAction>(
            LagoonAction{lagoon->governanceId, id, TextMember(row, "id"), TextMember(row, "type", "message"),
                         TextMember(row, "subType"), RawDataOf(row)}));
    return trigger;
}

// Calls back with the result of loading or running an action. Takes ownership of the error.
void AnswerCall(const LagoonCall& call, int32_t event, KestrelNativeError* error) {
    Later([=] {
        auto* action = new KestrelNativeLagoonAction{call.action};
        if (call.onLoad)
            call.onLoad(action, error, call.data);
        else
            call.onRun(action, event, error, call.data);
        if (event == kActionFinished) DisposeAfterLastReply(call.data);
    });
}

void HandToProvider(const char* entry, const LagoonCall& call) {
    // Kestrel_Start does not reset this counter, so that a late answer never matches a newer call.
    static uintptr_t tokensMade = 0;
    const auto lagoon = Use<Lagoon>();
    if (KestrelNativeError* failure = TakeScriptedFailure(entry))
        return AnswerCall(call, kActionFinished, failure);
    if (std::exchange(call.action->wasCancelled, false) && call.onRun)
        return AnswerCall(call, kActionFinished, nullptr);
    const auto found = lagoon->providers.find(call.action->type);
    if (found == lagoon->providers.end())
        return AnswerCall(call, kActionFinished,
                          NewError(kNotImplemented, "No provider for the type " + call.action->type));

    auto* token = reinterpret_cast<KestrelNativeRequest*>(++tokensMade);
    lagoon->calls.emplace(token, call);
    Later([call, token, provider = found->second] {
        auto* action = new KestrelNativeLagoonAction{call.action};
        if (call.onLoad)
            provider.load(action, provider.loadData, token);
        else
            provider.run(action, provider.runData, token);
    });
}

void TakeProvidersAnswer(KestrelNativeRequest* token, int32_t event, const KestrelNativeError* error) {
    const auto lagoon = Use<Lagoon>();
    const auto found = lagoon->calls.find(token);
    if (found == lagoon->calls.end()) return;
    const LagoonCall& call = found->second;
    const bool wasCancelled = error && error->code == kCancelledByPlayer;
    if (call.onLoad) call.action->wasCancelled = wasCancelled;
    AnswerCall(call, event, error && !wasCancelled ? new KestrelNativeError(*error) : nullptr);
    if (event == kActionFinished) lagoon->calls.erase(found);
}

void ReportAction(const std::string& kind, const KestrelNativeLagoonAction* action,
                  const std::string& sku = "") {
    const auto lagoon = Use<Lagoon>();
    if (lagoon->reports.size() == kReportsKept) lagoon->reports.erase(lagoon->reports.begin());
    lagoon->reports.push_back(kind + " " + action->action->id + (sku.empty() ? "" : " " + sku));
}

void TellRunOf(const KestrelNativeLagoonAction* action, int32_t event) {
    const auto lagoon = Use<Lagoon>();
    for (const auto& [token, call] : lagoon->calls)
        if (call.onRun && call.action == action->action) AnswerCall(call, event, nullptr);
}

}  // namespace

void Control::SetLagoonActions(const std::string& triggerId, const std::string& actionsJson) {
    Use<Lagoon>()->actionsByTrigger[triggerId] = nlohmann::json::parse(actionsJson);
}

std::vector<std::string> Control::LagoonReports() { return Use<Lagoon>()->reports; }

std::map<std::string, std::string> Control::LagoonGameVariables() { return Use<Lagoon>()->gameVariables; }

extern "C" {

void KestrelBridge_LagoonService_SetEnvironment(const char*) {}  // there is only one environment here

void KestrelBridge_LagoonService_SetGovernanceId(const char* id) { Use<Lagoon>()->governanceId = Text(id); }

void KestrelBridge_LagoonService_RegisterProvider(const char* type, const char*,
                                                  KestrelLagoonProviderCallback load, void* loadData,
                                                  KestrelLagoonProviderCallback run, void* runData) {
    Use<Lagoon>()->providers[Text(type)] = {load, run, loadData, runData};
}

// Answers every trigger, even if the request fails, because the client waits for all answers.
void KestrelBridge_LagoonService_RequestTriggers(char** ids, KestrelBridge_Map variables,
                                                 const KestrelAssetResolution*, int32_t,
                                                 KestrelLagoonTriggerCallback callback, void* data) {
    Use<Lagoon>()->gameVariables = Take(variables);
    const std::shared_ptr<KestrelNativeError> failure(TakeScriptedFailure(__func__));
    Later([=, triggerIds = Take(ids)] {
        for (const std::string& id : triggerIds)
            callback(NewTrigger(id, !failure), failure ? new KestrelNativeError(*failure) : nullptr, data);
        DisposeAfterLastReply(data);
    });
}

char* KestrelBridge_LagoonTrigger_getTriggerId(KestrelNativeLagoonTrigger* trigger) {
    return trigger ? NewText(trigger->id) : nullptr;
}

KestrelNativeLagoonAction** KestrelBridge_LagoonTrigger_getActions(KestrelNativeLagoonTrigger* trigger) {
    if (!trigger || trigger->actions.empty()) return nullptr;
    auto** actions =
        static_cast<KestrelNativeLagoonAction**>(std::calloc(trigger->actions.size() + 1, sizeof(void*)));
    for (size_t i = 0; i < trigger->actions.size(); ++i)
        actions[i] = new KestrelNativeLagoonAction{trigger->actions[i]};
    return actions;
}

void KestrelBridge_LagoonTrigger_Dispose(KestrelNativeLagoonTrigger* trigger) { delete trigger; }

char* KestrelBridge_LagoonAction_getGovId(KestrelNativeLagoonAction* action) {
    return NewText(action->action->governanceId);
}

char* KestrelBridge_LagoonAction_getTriggerId(KestrelNativeLagoonAction* action) {
    return NewText(action->action->triggerId);
}

char* KestrelBridge_LagoonAction_getActionId(KestrelNativeLagoonAction* action) {
    return NewText(action->action->id);
}

char* KestrelBridge_LagoonAction_getType(KestrelNativeLagoonAction* action) {
    return NewText(action->action->type);
}

char* KestrelBridge_LagoonAction_getSubType(KestrelNativeLagoonAction* action) {
    return NewText(action->action->subType);
}

char* KestrelBridge_LagoonAction_getRawData(KestrelNativeLagoonAction* action) {
    return NewText(action->action->rawData);
}

void KestrelBridge_LagoonAction_Load(KestrelNativeLagoonAction* action, KestrelLagoonLoadCallback callback,
                                     void* data) {
    HandToProvider(__func__, {action->action, callback, nullptr, data});
}

void KestrelBridge_LagoonAction_Run(KestrelNativeLagoonAction* action, KestrelLagoonRunCallback callback,
                                    void* data) {
    HandToProvider(__func__, {action->action, nullptr, callback, data});
}

void KestrelBridge_LagoonAction_Dispose(KestrelNativeLagoonAction* action) { delete action; }

void KestrelBridge_LagoonActionProvider_CallLoadCallback(KestrelNativeError* error,
                                                         KestrelNativeRequest* token) {
    TakeProvidersAnswer(token, kActionFinished, error);
}

void KestrelBridge_LagoonActionProvider_CallRunCallback(uint32_t event, KestrelNativeError* error,
                                                        KestrelNativeRequest* token) {
    TakeProvidersAnswer(token, static_cast<int32_t>(event), error);
}

void KestrelBridge_LagoonActionProvider_TrackRun(KestrelNativeLagoonAction* action) {
    ReportAction("run", action);
    TellRunOf(action, kActionRunning);
}

void KestrelBridge_LagoonActionProvider_TrackInteraction(KestrelNativeLagoonAction* action) {
    ReportAction("interaction", action);
    TellRunOf(action, kActionInteracted);
}

void KestrelBridge_LagoonActionProvider_TrackConversion(KestrelNativeLagoonAction* action) {
    ReportAction("conversion", action);
}

void KestrelBridge_LagoonOneClickPurchaseProvider_TrackInteraction(KestrelNativeLagoonAction* action,
                                                                   const char* sku, float) {
    ReportAction("interaction", action, Text(sku));
    TellRunOf(action, kActionInteracted);
}

void KestrelBridge_LagoonOneClickPurchaseProvider_TrackConversion(KestrelNativeLagoonAction* action,
                                                                  const char* sku, float) {
    ReportAction("conversion", action, Text(sku));
}
}

}  // namespace Kestrel
