/*
 * Calls each operation that Operations.inc lists with sample arguments and compares the recorded
 * SDK calls with the expected text. OP turns a function or method into a callable without
 * parameters, CallWithSamples builds the arguments from their types and positions, and
 * EntryRecorder shows what reached the SDK. Since each sample shows its position, swapped or lost
 * arguments change the text. The end of the test checks that no entry was forgotten.
 */
#include <gmock/gmock.h>

#include "client/foundation/time/TimeConversion.h"
#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/calls/EntryRecorder_testing.h"
#include "client/sdkbridge/core/KestrelBridge_CallbackHelper.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/sdkbridge/environment/KestrelBridge_ApplicationEnvironment.h"
#include "client/sdkbridge/environment/KestrelBridge_Base.h"
#include "client/sdkbridge/environment/KestrelBridge_CorvaneEnvironment.h"
#include "client/sdkbridge/environment/KestrelBridge_CorvaneIdManager.h"
#include "client/sdkbridge/environment/KestrelBridge_Network.h"
#include "client/sdkbridge/http/KestrelBridge_CorvaneNetwork.h"
#include "client/sdkbridge/http/KestrelBridge_Http.h"
#include "client/sdkbridge/identity/KestrelBridge_AgeCompliance.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneDefaultService.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneService.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneSocialSharing.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneVantorAccountService.h"
#include "client/sdkbridge/lagoon/KestrelBridge_LagoonAction.h"
#include "client/sdkbridge/lagoon/KestrelBridge_LagoonActionProvider.h"
#include "client/sdkbridge/lagoon/KestrelBridge_LagoonService.h"
#include "client/sdkbridge/log/KestrelBridge_Log.h"
#include "client/sdkbridge/notifications/KestrelBridge_LocalNotifications.h"
#include "client/sdkbridge/notifications/KestrelBridge_NotificationCenter.h"
#include "client/sdkbridge/notifications/KestrelBridge_PushRelay.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTX.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTXRecords.h"
#include "client/sdkbridge/setup/KestrelBridge_SetUp.h"
#include "client/sdkbridge/signin/KestrelBridge_SignInServices.h"
#include "client/sdkbridge/signin/KestrelBridge_SocialConnectors.h"
#include "client/sdkbridge/social/KestrelBridge_FriendsService.h"
#include "client/sdkbridge/social/KestrelBridge_GroupService.h"
#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingChannel.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingMessage.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingRequests.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingService.h"
#include "client/sdkbridge/social/KestrelBridge_NotificationServices.h"
#include "client/sdkbridge/social/KestrelBridge_PresenceService.h"
#include "client/sdkbridge/stores/KestrelBridge_Persistence.h"
#include "client/sdkbridge/tracking/KestrelBridge_OperationalTelemetry.h"
#include "client/sdkbridge/tracking/KestrelBridge_TrackingService.h"

namespace Tallow {
namespace {

// Stands for any native object: the recorder never looks at it.
struct AnyObject {
    // Converts to whichever pointer type the context asks for.
    template <class Native>
    operator Native*() const {
        // A small address that is aligned and not null: it passes checks for null, but must never
        // be dereferenced.
        return reinterpret_cast<Native*>(alignof(std::max_align_t));
    }
};

// Has no body, because it is only named where nothing is evaluated. It finds the native type of a
// handle through its NativeHandle base, and also lets Sample recognize handles.
template <class Native>
Native* NativeOf(const NativeHandle<Native>*);

template <class Handle>
std::shared_ptr<Handle> Object() {
    return std::make_shared<Handle>(static_cast<decltype(NativeOf(std::declval<Handle*>()))>(AnyObject()));
}

// Returns an argument that shows its position: the first is "a", 1 or true, the second "b", 2 or false.
template <class T>
T Sample(int position) {
    // The third parameter gets "c" or 3. A list at the second position is {"b", "b2"}, which shows
    // the order of its elements too. The branch for bool has to come before the one for arithmetic
    // types, which would also accept it. A type that fits no branch gets its default value.
    const std::string letter(1, char('a' + position));
    if constexpr (std::is_same_v<T, bool>)
        return position % 2 == 0;
    else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
        return static_cast<T>(position + 1);
    else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, OptionalText> ||
                       std::is_same_v<T, JsonNode>)
        return T(letter);
    else if constexpr (std::is_same_v<T, std::vector<std::string>>)
        return {letter, letter + '2'};
    else if constexpr (std::is_same_v<T, KestrelTextMap>)
        return {{letter, letter + '2'}};
    else if constexpr (std::is_same_v<T, DateTime>)
        return TimeConversion::FromTimestampToDateTime(int64_t{position + 1});
    else if constexpr (requires(T added) { added.listener; })
        return {AnyObject()};
    else if constexpr (requires(T handle) { NativeOf(handle.get()); })
        return Object<typename T::element_type>();
    else
        return T();
}

// These samples are the same at each position. The value is variadic because the commas inside its
// braces would otherwise split it into several macro arguments.
#define SAMPLE(Record, ...) \
    template <>             \
    Record Sample(int) {    \
        return __VA_ARGS__; \
    }
// Width and height differ, so that swapping them would be noticed.
SAMPLE(KestrelAssetResolution, {7, 8})
SAMPLE(std::vector<KestrelAssetResolution>, {{7, 8}})
SAMPLE(KestrelBridge_GroupMemberRecommendationsRequest, {"group", "type", "model"})
SAMPLE(KestrelBridge_GroupRecommendationsRequest,
       {"type", "mode", "by", "direction", "model", JsonNode::Object(), 0.5f})
SAMPLE(KestrelBridge_GroupsGroupRole, {"ban", "kick", "promote", "demote", "name", {"activity"}, true})
SAMPLE(KestrelBridge_KeystonePersonaSearchRequest, {})
SAMPLE(KestrelBridge_MessagingService::WorldChatAssignRequest, {"world"})
SAMPLE(KestrelBridge_ValidateGroupNameRequest,
       {"type", "text", KestrelBridge_ValidateGroupNameConstants::ValidationChoice::ROLE_DISPLAY_NAME})
SAMPLE(KestrelLocalNotification, {"title", "message", Sample<DateTime>(6), "id", Sample<KestrelTextMap>(0)})
SAMPLE(KestrelBridge_GroupSearchRequest,
       {.mode = KestrelBridge_GroupSearchRequest::SearchMode::INTERACTABLE,
        .searchCondition = KestrelBridge_GroupSearchRequest::SearchCondition::OR,
        .typeId = "type",
        .partialName = "name",
        .excludeFull = true,
        .sortByAttributeName = "sort",
        .attributeFilters = {{"filter"}},
        .hasMinMemberCount = true,
        .minMemberCount = 7,
        .maxMemberCount = 8})

template <class... Parameters>
void CallWithSamples(const auto& operation) {
    auto arguments = []<size_t... place>(std::index_sequence<place...>) {
        // Stores plain values, even for parameters that are references, so that the references
        // have something to refer to until the call is over.
        return std::make_tuple(Sample<std::decay_t<Parameters>>(place)...);
    }(std::index_sequence_for<Parameters...>());
    // Restores the form that each parameter declares: an lvalue reference is bound to the stored
    // value, while parameters by value or by rvalue reference receive it as movable.
    std::apply([&](auto&... argument) { operation(static_cast<Parameters&&>(argument)...); }, arguments);
}

template <class Result, class... Parameters>
std::function<void()> Operation(Result (*function)(Parameters...)) {
    // Nothing is called yet. The samples are made each time the returned function runs.
    return [function] { CallWithSamples<Parameters...>(function); };
}
template <class Result, class Handle, class... Parameters>
std::function<void()> Operation(Result (Handle::*method)(Parameters...)) {
    // The object is bound in front of the arguments and does not count as a position, so the
    // method's first parameter still gets "a" or 1. Each run makes an object of its own.
    return [method] { CallWithSamples<Parameters...>(std::bind_front(method, Object<Handle>())); };
}
// A pointer to a const method has a type of its own, which the overload above does not accept.
template <class Result, class Handle, class... Parameters>
std::function<void()> Operation(Result (Handle::*method)(Parameters...) const) {
    return [method] { CallWithSamples<Parameters...>(std::bind_front(method, Object<Handle>())); };
}
#define OP(name) Operation(&KestrelBridge_##name)

// Load and Run ignore their callbacks, so this provider never reports a result to the SDK.
struct Provider final : KestrelBridge_LagoonOneClickActionProvider {
    void Load(const LagoonActionHandle&, LoadCallback) override {}
    void Run(const LagoonActionHandle&, RunCallback) override {}
};

// Makes a new listener for each use, because one that was unregistered cannot be registered again.
NotificationListenerHandle NewNoticeListener() {
    return std::make_shared<KestrelBridge_NotificationListener>(NotificationCallback());
}

using EveryOperation = BridgeTest;

TEST_F(EveryOperation, CallsItsEntryWithItsArguments) {
    // Each row pairs an operation with the text that Take has to return for it, plus " refused" if
    // the operation throws.
    const std::pair<std::function<void()>, const char*> operations[] = {
#include "client/sdkbridge/calls/Operations.inc"
    };
    // Has to come before the recorder. The services would otherwise start against entries that
    // return only empty values, and their own calls would be recorded.
    Start();
    // MakeCallbackData registers the bridge with the SDK when it is first called. Call it before the recorder
    // exists, so that the registration is not recorded.
    KestrelBridge_CallbackHelper::MakeCallbackData(nullptr);
    const EntryRecorder recorder;
    for (const auto& [operation, received] : operations) {
        // Catches only std::invalid_argument; another exception fails the test. Calls made before
        // the throw stay in the record and are compared as well.
        std::string failure;
        try {
            operation();
        } catch (const std::invalid_argument&) {
            // The recorder returns empty values, which this operation cannot use.
            failure = " refused";
        }
        // Take also clears the record, so the next operation starts with an empty one.
        EXPECT_EQ(EntryRecorder::Take() + failure, received);
    }
    // Operations.inc calls all entries of the SDK except for these.
    EXPECT_THAT(EntryRecorder::NeverCalled(),
                testing::Each(testing::MatchesRegex(
                    "CorvaneNetwork_sendPostRequest_withHeaders|LagoonActionProvider_Call(Load|Run)Callback|"
                    "NotificationListener_Dispose|SocialConnectorGoogle_RequestCallback_Invoke|"
                    "TrackingService_setEngineCallback|notifyApplicationQuit|setDisposeCallbackOnMainThread|"
                    "setInvalidateCallback")));
}

}  // namespace
}  // namespace Tallow
