#include "client/sdkbridge/lagoon/KestrelBridge_LagoonAction.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow {

using MarshalUtility::ReadText;

LagoonErrorOrNone FromNative(As<LagoonErrorOrNone>, KestrelNativeError* error) {
    return {error ? KestrelBridge_Error::Wrap(error) : nullptr};
}

KestrelBridge_LagoonAction::KestrelBridge_LagoonAction(KestrelNativeLagoonAction* pointer)
    : NativeHandle(pointer, sdk.LagoonAction_Dispose) {}

std::string KestrelBridge_LagoonAction::GetGovId() const {
    return ReadText(sdk.LagoonAction_getGovId(Hold(*this)));
}

std::string KestrelBridge_LagoonAction::GetTriggerId() const {
    return ReadText(sdk.LagoonAction_getTriggerId(Hold(*this)));
}

std::string KestrelBridge_LagoonAction::GetActionId() const {
    return ReadText(sdk.LagoonAction_getActionId(Hold(*this)));
}

std::string KestrelBridge_LagoonAction::GetType() const {
    return ReadText(sdk.LagoonAction_getType(Hold(*this)));
}

std::string KestrelBridge_LagoonAction::GetSubType() const {
    return ReadText(sdk.LagoonAction_getSubType(Hold(*this)));
}

std::string KestrelBridge_LagoonAction::GetRawData() const {
    return ReadText(sdk.LagoonAction_getRawData(Hold(*this)));
}

void KestrelBridge_LagoonAction::Load(LoadCallback callback) {
    sdk.LagoonAction_Load(Hold(*this), Receive<LoadCallback>, Keep(callback));
}

void KestrelBridge_LagoonAction::Run(RunCallback callback) {
    sdk.LagoonAction_Run(Hold(*this), Receive<RunCallback>, Keep(callback));
}

KestrelBridge_LagoonTrigger::KestrelBridge_LagoonTrigger(KestrelNativeLagoonTrigger* pointer)
    : NativeHandle(pointer, sdk.LagoonTrigger_Dispose) {}

std::string KestrelBridge_LagoonTrigger::getTriggerId() const {
    return ReadText(sdk.LagoonTrigger_getTriggerId(Hold(*this)));
}

std::vector<LagoonActionHandle> KestrelBridge_LagoonTrigger::getActions() const {
    return MarshalUtility::ConvertPtrToArray<KestrelBridge_LagoonAction>(
        sdk.LagoonTrigger_getActions(Hold(*this)));
}

}  // namespace Tallow
