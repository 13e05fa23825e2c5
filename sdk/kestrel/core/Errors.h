#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>

#include "sdk/kestrel/core/StandIn.h"

// An error that the SDK returns or passes to a callback. A null pointer means that there is no error.
struct KestrelNativeError {
    int32_t code;
    std::string reason;
    std::string domain;
    std::shared_ptr<const KestrelNativeError> cause;
};

namespace Kestrel {

inline constexpr int32_t kNotAvailable = 103, kNotImplemented = 104, kInvalidArgument = 300,
                         kNoConnection = 1002, kStorageFull = 3001;

// Creates an error for the client, which must dispose of it.
KestrelNativeError* NewError(int32_t code, std::string reason, std::string domain = "KestrelError");

int32_t CodeOf(const std::filesystem::filesystem_error& refusal);  // the SDK's error code for a disk error

// Returns the error that a test has scripted for this call of an SDK function, or null. `entry` is the
// function's name: pass __func__.
KestrelNativeError* TakeScriptedFailure(std::string_view entry);
// Like TakeScriptedFailure, but also returns an error if the network loses the request.
KestrelNativeError* TakeFailure(const char* entry, const Control::Journey& journey);

// Calls back with empty values, and with the error if the callback takes one.
template <class Result, class... Parameters>
void CallBackEmpty(Result (*callback)(Parameters...), KestrelNativeError* error, void* data) {
    std::unique_ptr<KestrelNativeError> unsent(error);
    const auto empty = [&]<class T>(std::type_identity<T>) -> T {
        if constexpr (std::is_same_v<T, KestrelNativeError*>)
            return unsent.release();
        else if constexpr (std::is_same_v<T, void*>)
            return data;
        else
            return T{};
    };
    callback(empty(std::type_identity<Parameters>())...);
}

// Answers a request, later and only once: `answer` does the work and calls the callback. `entry` is the SDK
// function that the client has called. If a test has scripted a failure of that function, if the network
// loses the request, or if the disk refuses a change, the callback gets an error instead.
//
//     Reply(__func__, callback, data, [=] { callback(IsCompliant(date), nullptr, data); });
template <class Callback>
void Reply(const char* entry, Callback callback, void* data, std::function<void()> answer) {
    const Control::Journey journey = BeginJourney(entry);
    auto reply = [callback, data, answer = std::move(answer),
                  failure = TakeFailure(entry, journey)]() mutable {
        try {
            if (!failure) answer();
        } catch (const std::filesystem::filesystem_error& exception) {
            failure = NewError(CodeOf(exception), exception.what());
        }
        if (failure) CallBackEmpty(callback, failure, data);
        DisposeAfterLastReply(data);
    };
    LaterInAnyOrder(std::move(reply), journey.delay);
}

}  // namespace Kestrel
