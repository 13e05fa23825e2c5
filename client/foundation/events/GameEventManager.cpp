#include "client/foundation/events/GameEventManager.h"

#include <utility>

namespace Tallow {

namespace {

uint32_t keyCount = 0;

}  // namespace

GameEventKey::GameEventKey(const char* name, Larkhill::TypeKey argument)
    : Name(name), Argument(argument), Index(keyCount++) {}

void GameEventManager::Insert(const GameEventKey& event, const Listener& listener) {
    Apply({&event, listener});
}

void GameEventManager::Unsubscribe(const Larkhill::Object* owner) { Apply({nullptr, {{owner->Handle()}}}); }

void GameEventManager::Apply(const Change& change) {
    _changes.push_back(change);
    ApplyChanges();
}

void GameEventManager::ApplyChanges() {
    if (_depth > 0) return;
    for (const auto& [event, listener] : std::exchange(_changes, {})) {
        if (event) {
            ChannelOf(*event).listeners.push_back(listener);
        } else {
            for (Channel& channel : _channels)
                std::erase_if(channel.listeners,
                              [&](const Listener& other) { return other.owner == listener.owner; });
        }
    }
}

void GameEventManager::Call(const GameEventKey& event, const void* argument) {
    if (_depth == 0)
        for (Channel& channel : _channels)
            std::erase_if(channel.listeners, [](const Listener& listener) { return !listener.visit.Get(); });

    // Lowers _depth again even if a listener throws. In that case, the remaining listeners miss this event,
    // but later broadcasts work.
    struct Depth {
        explicit Depth(GameEventManager& events) : events(events) { ++events._depth; }
        ~Depth() {
            --events._depth;
            events.ApplyChanges();
        }
        GameEventManager& events;
    } depth(*this);

    ChannelOf(event);
    for (size_t i = 0; i < _channels[event.Index].listeners.size(); ++i) {
        const Listener& listener = _channels[event.Index].listeners[i];
        if (listener.owner.Get())
            reinterpret_cast<void (*)(void*, const void*)>(listener.call)(listener.object, argument);
    }
}

GameEventManager::Channel& GameEventManager::ChannelOf(const GameEventKey& event) {
    if (event.Index >= _channels.size()) _channels.resize(event.Index + 1);
    Channel& channel = _channels[event.Index];
    channel.event = &event;
    return channel;
}

const GameEventKey* GameEventManager::Find(std::string_view name, Larkhill::TypeKey argument) const {
    for (const Channel& channel : _channels)
        if (channel.event && channel.event->Argument == argument && channel.event->Name == name)
            return channel.event;
    return nullptr;
}

}  // namespace Tallow
