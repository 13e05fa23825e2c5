#pragma once

#include <cstddef>
#include <string_view>
#include <type_traits>
#include <vector>

#include "client/foundation/events/Event.h"
#include "client/foundation/events/GameEvent.h"

namespace Tallow {

// Broadcasts named events to the whole client. Listeners are called at once, in the order in which they
// subscribed:
//
//     Subscribe<&BoardInput::OnTap>(_gameEvents, GameEvents::Combat::BoardTapped, this);
//     _gameEvents->Broadcast(GameEvents::Combat::BoardTapped, position);
//
// If you subscribe or unsubscribe during a broadcast, that takes effect only when the outermost broadcast has
// ended. So a screen that closes during a broadcast, or a state that is left, may still be called. Only
// destroyed listeners are left out at once.
class GameEventManager final : public Larkhill::Object {
  public:
    void Broadcast(const GameEvent<>& event) { Call(event, nullptr); }
    template <class Argument>
    void Broadcast(const GameEvent<Argument>& event, const std::type_identity_t<Argument>& argument) {
        Call(event, &argument);
    }

    struct Listener : Larkhill::Delegate {
        Larkhill::ObjectHandle visit;
    };

    void Insert(const GameEventKey& event, const Listener& listener);
    void Unsubscribe(const Larkhill::Object* owner);  // from all events

    // Returns the event with this name, or null if nobody has subscribed to the event or broadcast it yet.
    template <class Argument = void>
    const GameEvent<Argument>* GetGameEventByName(std::string_view name) const {
        return static_cast<const GameEvent<Argument>*>(Find(name, Larkhill::KeyOf<Argument>));
    }

  private:
    struct Channel {
        const GameEventKey* event = nullptr;
        std::vector<Listener> listeners;
    };
    struct Change {
        const GameEventKey* event;  // null: removes all listeners of the owner
        Listener listener;
    };

    void Call(const GameEventKey& event, const void* argument);
    const GameEventKey* Find(std::string_view name, Larkhill::TypeKey argument) const;
    Channel& ChannelOf(const GameEventKey& event);
    void Apply(const Change& change);
    void ApplyChanges();

    std::vector<Channel> _channels;  // indexed by GameEventKey::Index
    std::vector<Change> _changes;
    int _depth = 0;  // how many broadcasts are running inside each other
};

template <auto Method, class Owner, class Argument>
void Subscribe(GameEventManager* events, const GameEvent<Argument>& event, Owner* owner) {
    using Class = decltype(Larkhill::ClassOf(Method));
    void (*call)(void*, const void*) = [](void* object, [[maybe_unused]] const void* argument) {
        if constexpr (std::is_void_v<Argument>)
            (static_cast<Class>(object)->*Method)();
        else
            (static_cast<Class>(object)->*Method)(*static_cast<const Argument*>(argument));
    };
    events->Insert(event, {{owner->Handle(), static_cast<Class>(owner), reinterpret_cast<void (*)()>(call)},
                           owner->ActiveHandle()});
}

}  // namespace Tallow
