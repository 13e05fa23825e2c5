#pragma once

#include <vector>

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"

struct KestrelNativeLagoonAction;
struct KestrelNativeLagoonTrigger;

namespace Tallow {

class KestrelBridge_LagoonAction;
using LagoonActionHandle = std::shared_ptr<KestrelBridge_LagoonAction>;

// The error of an action. If the action succeeded, this pointer is null. The SDK's other errors are never
// null pointers: after a success, their IsNull is true.
struct LagoonErrorOrNone : KestrelErrorHandle {};

// A message, an offer or an ad of the live-ops service. It is loaded, and then run.
class KestrelBridge_LagoonAction final : public NativeHandle<KestrelNativeLagoonAction> {
  public:
    enum class Event : int32_t { RUNNING, INTERACTED, FINISHED };
    using LoadCallback = Larkhill::Callback<const LagoonActionHandle&, const LagoonErrorOrNone&>;
    using RunCallback = Larkhill::Action<const LagoonActionHandle&, Event, const LagoonErrorOrNone&>;

    explicit KestrelBridge_LagoonAction(KestrelNativeLagoonAction* pointer);

    std::string GetGovId() const;
    std::string GetTriggerId() const;
    std::string GetActionId() const;
    std::string GetType() const;  // decides which provider runs the action
    std::string GetSubType() const;
    std::string GetRawData() const;
    JsonNode GetJson() const { return JsonNode::Parse(GetRawData()); }

    void Load(LoadCallback callback);
    void Run(RunCallback callback);
};

// A named moment of the game, with the actions (messages, offers and ads) that the live-ops service has
// chosen for it.
class KestrelBridge_LagoonTrigger final : public NativeHandle<KestrelNativeLagoonTrigger> {
  public:
    explicit KestrelBridge_LagoonTrigger(KestrelNativeLagoonTrigger* pointer);

    std::string getTriggerId() const;
    std::vector<LagoonActionHandle> getActions() const;  // returns new handles at each call
};
using LagoonTriggerHandle = std::shared_ptr<KestrelBridge_LagoonTrigger>;

}  // namespace Tallow
