#pragma once

#include <algorithm>

#include "client/telemetry/beacon/BeaconEvent.h"

// Templates for the tables of events. EventOf lists the event's name and the members that the constructor
// takes, in their order. BEACON_SETTER adds a setter for a further member. BEACON_WORDS names the values that
// a member may have:
//
//     struct BeaconLoginEvent : EventOf<"login", Required<Text, "type">, Required<Text, "status">> {
//         using EventOf::EventOf;
//         BEACON_SETTER(setSource, Optional<Text, "source">);
//         BEACON_WORDS(Status, SUCCESS = "success", CANCEL = "cancel");
//     };
namespace Tracking {

template <size_t Size>
struct Name {
    constexpr Name(const char (&text)[Size]) { std::copy_n(text, Size, Letters); }
    char Letters[Size];
};

template <class Kind, Name key, Rule rule>
struct Member {
    using Value = Kind;
    static constexpr const char* Key = key.Letters;
    static constexpr Rule WhenEmpty = rule;
};

template <class Kind, Name key>
using Optional = Member<Kind, key, Rule::Optional>;
template <class Kind, Name key>
using Kept = Member<Kind, key, Rule::Kept>;
template <class Kind, Name key>
using Required = Member<Kind, key, Rule::Required>;

template <Name name, class... Members>
class EventOf : public BeaconEvent {
  public:
    explicit EventOf(const typename Members::Value&... values) : BeaconEvent(name.Letters) {
        (Add(Members::Key, values, Members::WhenEmpty), ...);
    }
};

using Word = const char*;

}  // namespace Tracking

#define BEACON_SETTER(setter, ...)                                                                         \
    void setter(const __VA_ARGS__::Value& value) { Add(__VA_ARGS__::Key, value, __VA_ARGS__::WhenEmpty); } \
    static_assert(true)

#define BEACON_WORDS(List, ...)                        \
    struct List {                                      \
        static constexpr ::Tracking::Word __VA_ARGS__; \
    }
