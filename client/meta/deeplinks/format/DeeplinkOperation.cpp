#include "client/meta/deeplinks/format/DeeplinkOperation.h"

#include <algorithm>

#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/util/DoNothingIgnorableObject.h"
#include "client/meta/deeplinks/format/DeeplinkParser.h"

namespace Tallow {

namespace {

using Reason = DeeplinkFailureReasons;

// The sentences that explain the reasons, sorted by the reasons' values. General reasons such as Gated have
// no sentence, because they are never added on their own.
constexpr std::pair<Reason, const char*> kSentences[] = {
    {Reason::CheckpointProgress,
     "You have not made sufficient checkpoint progress to allow deeplink navigation"},
    {Reason::CriticalGameState, "You are in a critical game state. Deeplink navigation is blocked."},
    {Reason::InvalidUri, "The deeplink URI is invalid"},
    {Reason::InvalidData, "The data/parameteres for the deeplink are invalid"},
    {Reason::ManagerBusy, "The deeplink manager is already processing a deeplink"},
    {Reason::ManagerFailedToGetData, "The deeplink manager failed to generate actions from the URI"},
    {Reason::ActionQueueFailure, "The deeplink action queue failed."},
    {Reason::ActionQueueIsEmpty, "The deeplink action queue is empty."},
    {Reason::NvsGatePassFailure, "The game area you are trying to access is disabled via NVS."},
    {Reason::FeatureUnlockGatePass, "The game area you are trying to access is not unlocked yet."},
    {Reason::FtueUnlockGatePass, "The game area you are trying to access needs more FTUE progress."},
    {Reason::NavigationIdentifierNotFoundFailure, "The game state you are in lacks a navigation identifier"},
    {Reason::NoNodesToTransition, "Tried to do a stately transition with no nodes"},
    {Reason::IncorrectNavigationActionTypeFailure, "Could not find a NavigationActionType for the action"},
};

constexpr Reason kReasonsWithoutSentence[] = {Reason::None,
                                              Reason::Gated,
                                              Reason::Uri,
                                              Reason::ManagerValidation,
                                              Reason::ManagerFailedToExecuteActions,
                                              Reason::GatePass,
                                              Reason::StatelyFailure,
                                              Reason::NavigationActionFactory};

}  // namespace

std::string DeeplinkOperation::GetDebugInfoForForFailureType(Reason reason) {
    for (auto [known, sentence] : kSentences)
        if (known == reason) return sentence;
    if (std::ranges::count(kReasonsWithoutSentence, reason)) return {};
    return "Failure reason " + std::to_string(static_cast<int32_t>(reason)) +
           " does not have a message mapped to it. Please add it to GetDebugInfoForForFailureType";
}

bool DeeplinkOperation::HasFailure(Reason reason) const {
    return (_failureReasons | static_cast<int32_t>(reason)) == _failureReasons;
}

void DeeplinkOperation::AddFailure(Reason reason, const std::string& debugInfo) {
    _failureReasons |= static_cast<int32_t>(reason);
    if (!StringExtensions::IsNullOrWhiteSpace(debugInfo)) _additionalInfo[reason] = debugInfo;
}

std::string DeeplinkOperation::ToString() const {
    if (IsSuccessful()) return "No Failures!";
    std::string text = "Uri : " + DeeplinkParser::WithoutSecrets(_uri) + "\n\n";
    for (auto [reason, sentence] : kSentences) {
        if (!HasFailure(reason)) continue;
        text += sentence;
        if (const auto info = _additionalInfo.find(reason); info != _additionalInfo.end())
            text += " | " + info->second;
        text += '\n';
    }
    return text;
}

TallowError DeeplinkOperation::GetErrorForFailure() const {
    return TallowError::Builder(ClientErrorCode::DeeplinkFailure, ToString())
        .SetFlag(TallowErrorFlags::DontSendToCrashReport)
        .SetIgnorableObject(DoNothingIgnorableObject::Instance);
}

}  // namespace Tallow
