#pragma once

#include <google/protobuf/message.h>

#include <array>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "sim/core/messaging/Events.h"

namespace TallowSimCoreLib::Messaging {

// Base of whoever subscribes to events: its subscriptions end with it.
class Subscriber {
  public:
    Subscriber(const Subscriber&) = delete;
    Subscriber& operator=(const Subscriber&) = delete;

  protected:
    Subscriber() = default;
    ~Subscriber() = default;

  private:
    friend class IMessageListener;
    std::shared_ptr<const void> _life = std::make_shared<char>();
};

// An event of any kind. It lasts as long as the call of the handler that takes it.
struct RaisedEvent {
    const EventInfo& Info;
    const void* Argument;

    std::string ToString() const { return Info.TextOf(Argument); }
};

template <class Method>
struct HandlerMethod;
template <class OwnerType, class ArgumentType>
struct HandlerMethod<void (OwnerType::*)(const ArgumentType&)> {
    using Owner = OwnerType;
    using Argument = ArgumentType;
};

// The side of the bus that listeners see: output.Subscribe<&InputMessageAggregator::OnInput>(*this).
//
// A handler is a method of a Subscriber, and what it takes says what it hears: const SimEndedEventArgs& that
// event, const SpawnUnitMessage& that input once the battle has accepted it, const google::protobuf::Message&
// every accepted input, const RaisedEvent& everything.
class IMessageListener {
  public:
    IMessageListener(const IMessageListener&) = delete;
    IMessageListener& operator=(const IMessageListener&) = delete;

    // Handlers are called in the order in which they subscribed, and twice if they did so twice.
    template <auto Method>
    void Subscribe(typename HandlerMethod<decltype(Method)>::Owner& owner) {
        const Subscriber& subscriber = owner;
        Add(EventsFor<Method>(), {&owner, Call<Method>, subscriber._life});
    }

    // Ends the latest subscription of this method of this owner, if there is one.
    template <auto Method>
    void Unsubscribe(typename HandlerMethod<decltype(Method)>::Owner& owner) {
        Remove(EventsFor<Method>(), {&owner, Call<Method>, {}});
    }

    void RemoveAllListeners() { _handlers = {}; }

  protected:
    struct Handler {
        void* Owner;
        void (*Call)(void* owner, int event, const void* argument);
        std::weak_ptr<const void> OwnerLife;
    };

    IMessageListener() = default;
    ~IMessageListener() = default;

    // For each event, or null. A list never changes, it is replaced: who walks it sees it as it was at the
    // start.
    std::array<std::shared_ptr<const std::vector<Handler>>, Events::Count> _handlers;

  private:
    struct EventRange {
        int First, End;
    };

    template <auto Method>
    static constexpr EventRange EventsFor() {
        using Argument = typename HandlerMethod<decltype(Method)>::Argument;
        if constexpr (std::is_same_v<Argument, RaisedEvent>) {
            return {0, Events::Count};
        } else if constexpr (std::is_same_v<Argument, google::protobuf::Message>) {
            return {0, Events::InputCount};
        } else {
            static_assert(Events::IndexOf<Argument> >= 0, "neither in Events.inc nor in Inputs.inc");
            return {Events::IndexOf<Argument>, Events::IndexOf<Argument> + 1};
        }
    }

    template <auto Method>
    static void Call(void* owner, int event, const void* argument) {
        using Argument = typename HandlerMethod<decltype(Method)>::Argument;
        auto& self = *static_cast<typename HandlerMethod<decltype(Method)>::Owner*>(owner);
        if constexpr (std::is_same_v<Argument, RaisedEvent>)
            (self.*Method)(RaisedEvent{Events::All()[event], argument});
        else if constexpr (std::is_base_of_v<google::protobuf::Message, Argument>)
            (self.*
             Method)(static_cast<const Argument&>(*static_cast<const google::protobuf::Message*>(argument)));
        else
            (self.*Method)(*static_cast<const Argument*>(argument));
    }

    void Add(EventRange events, const Handler& handler);
    void Remove(EventRange events, const Handler& handler);
};

// The bus of one battle. Dispatch calls all handlers before it returns: what they raise in turn comes first,
// and what one of them throws goes to the caller at once.
class MessagingSystem final : public IMessageListener {
  public:
    template <class Argument>
    void Dispatch(const Argument& argument) {
        constexpr int event = Events::IndexOf<Argument>;
        static_assert(event >= 0, "neither in Events.inc nor in Inputs.inc");
        if (_handlers[event] == nullptr) return;
        if constexpr (event < Events::InputCount)
            CallHandlers(event, static_cast<const google::protobuf::Message*>(&argument));
        else
            CallHandlers(event, &argument);
    }

  private:
    void CallHandlers(int event, const void* argument);
};

}  // namespace TallowSimCoreLib::Messaging
