#pragma once

#include <optional>
#include <tuple>
#include <type_traits>

#include "client/foundation/log/TallowLog.h"
#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/KestrelBridge_CallbackHelper.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/sdkbridge/core/MarshalUtility.h"

// Receive and Keep pass a delegate to the SDK, as a native callback and its data:
//
//     sdk.AgeCompliance_checkAgeCompliance(Receive<CheckComplianceCallback>, Keep(callback));
//
// Receive and Keep must get the same type of delegate: a Callback, an Action or a std::function.
namespace Tallow {

// ---- FromNative converts a callback's native arguments to those of the delegate, on the SDK's thread. For a
// new type, add an overload beside the type. It may also take two arguments in a row, such as a count and an
// array.

template <class T>
struct As {};

template <class T, class Number>
    requires((std::is_arithmetic_v<T> || std::is_enum_v<T>) && std::is_arithmetic_v<Number>)
T FromNative(As<T>, Number number) {
    return static_cast<T>(number);
}

template <class Handle, class Native>
    requires std::is_base_of_v<NativeHandle<Native>, Handle>
std::shared_ptr<Handle> FromNative(As<std::shared_ptr<Handle>>, Native* object) {
    return std::make_shared<Handle>(object);
}

template <class Handle, class Native>
std::vector<std::shared_ptr<Handle>> FromNative(As<std::vector<std::shared_ptr<Handle>>>, Native** objects) {
    return MarshalUtility::ConvertPtrToArray<Handle>(objects);
}

inline std::string FromNative(As<std::string>, const char* text) { return text ? text : ""; }
inline OptionalText FromNative(As<OptionalText>, const char* text) {
    return text ? OptionalText(text) : OptionalText();
}
inline JsonNode FromNative(As<JsonNode>, const char* text) { return JsonNode::Parse(text ? text : ""); }

inline KestrelDictionary FromNative(As<KestrelDictionary>, const char* json) {
    return MarshalUtility::ConvertJsonToDictionary(FromNative(As<JsonNode>(), json));
}

inline KestrelTextMap FromNative(As<KestrelTextMap>, KestrelBridge_Map map) {
    return MarshalUtility::ConvertMapToDictionary(map, MarshalUtility::MarshalType::CallbackParam);
}

inline std::vector<std::string> FromNative(As<std::vector<std::string>>, char** texts) {
    return MarshalUtility::ConvertPtrToStringArray(texts, MarshalUtility::MarshalType::CallbackParam);
}

// Can be passed to the SDK in place of a native callback, whatever the callback's parameters are. When the
// SDK calls it, it calls the delegate.
template <class Delegate, class... Values>
class Receiver {
  public:
    template <class... Natives>
    using Function = void (*)(Natives...);

    template <class... Natives>
    operator Function<Natives...>() const {
        return [](Natives... natives) { Convert(As<std::tuple<Values...>>(), std::tuple(), natives...); };
    }

  private:
    // If an argument can't be read, the arguments after it are still converted, so that they are released.
    // The delegate is then not called. An exception must not leave the SDK's callback: it would end the
    // process.
    template <class Value, class... Natives>
    static std::optional<Value> TryFromNative(Natives... natives) {
        try {
            return std::optional<Value>(std::in_place, FromNative(As<Value>(), natives...));
        } catch (...) {
            TallowLog::Exception(LogCategory::Kestrel, std::current_exception());
            return std::nullopt;
        }
    }

    template <class Value, class... Later, class Done, class First, class Second, class... Rest>
    static void Convert(As<std::tuple<Value, Later...>>, Done done, First first, Second second,
                        Rest... rest) {
        const auto with = [&](std::optional<Value> value) {
            return std::tuple_cat(std::move(done), std::make_tuple(std::move(value)));
        };
        if constexpr (requires { FromNative(As<Value>(), first, second); })
            Convert(As<std::tuple<Later...>>(), with(TryFromNative<Value>(first, second)), rest...);
        else
            Convert(As<std::tuple<Later...>>(), with(TryFromNative<Value>(first)), second, rest...);
    }

    static void Convert(As<std::tuple<>>, std::tuple<std::optional<Values>...> values, void* data) {
        if (!std::apply([](const auto&... value) { return (value.has_value() && ...); }, values)) return;
        KestrelBridge_CallbackHelper::RunOnMainThread(data, [values = std::move(values)](void* kept) mutable {
            Delegate& delegate = *static_cast<Delegate*>(kept);
            if (delegate) std::apply([&](auto&... value) { delegate(std::move(*value)...); }, values);
        });
    }
};

template <template <class...> class Kind, class... Parameters>
Receiver<Kind<Parameters...>, std::decay_t<Parameters>...> ReceiverOf(As<Kind<Parameters...>>);
template <class... Parameters>
Receiver<std::function<void(Parameters...)>, std::decay_t<Parameters>...> ReceiverOf(
    As<std::function<void(Parameters...)>>);

template <class Delegate>
inline constexpr decltype(ReceiverOf(As<Delegate>())) Receive{};

// Takes over the delegate, and returns the callback data by which the SDK's callback finds the delegate
// again.
template <class Delegate>
void* Keep(Delegate& delegate, KestrelBridge_CallbackHelper::Lifetime lifetime =
                                   KestrelBridge_CallbackHelper::Lifetime::Generation) {
    return KestrelBridge_CallbackHelper::MakeCallbackData(std::make_shared<Delegate>(std::move(delegate)),
                                                          lifetime);
}

}  // namespace Tallow
