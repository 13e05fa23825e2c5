#pragma once

#include <google/protobuf/message.h>

#include <array>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "sim/core/messaging/Events.h"

namespace TallowSimCoreLib::Messaging {

// The base class of everything that subscribes to events. Its subscriptions end when it is destroyed.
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

// An event of any kind. It is valid only during the call of the handler that receives it.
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

// The part of the message bus that listeners use: output.Subscribe<&InputMessageAggregator::OnInput>(*this).
//
// A handler is a method of a Subscriber. The type of its parameter decides what the handler receives.
// SimEndedEventArgs: only that event. SpawnUnitMessage: only that input, after the battle has accepted it.
// google::protobuf::Message: every accepted input. RaisedEvent: every event and every accepted input.
class IMessageListener {
  public:
    IMessageListener(const IMessageListener&) = delete;
    IMessageListener& operator=(const IMessageListener&) = delete;

    // Handlers are called in the order in which they subscribed. A handler that subscribes twice is called
    // twice.
    template <auto Method>
    void Subscribe(typename HandlerMethod<decltype(Method)>::Owner& owner) {
        const Subscriber& subscriber = owner;
        Add(EventsFor<Method>(), {&owner, Call<Method>, subscriber._life});
    }

    // Ends the owner's subscription of this method. If the owner has subscribed this method several times,
    // ends only the latest subscription. Does nothing if the method is not subscribed.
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

    // The list of handlers for each event, or null for an event without handlers. A list is never changed,
    // only replaced. So handlers can subscribe and unsubscribe while a list is in use.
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

// The message bus of one battle. Dispatch calls all handlers before it returns. If a handler raises another
// event, the handlers of that event are called before the remaining handlers of the first event. If a handler
// throws, the remaining handlers are not called.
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
