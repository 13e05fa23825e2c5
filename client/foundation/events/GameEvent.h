#pragma once

#include <cstdint>

#include "client/foundation/injection/TypeKey.h"

namespace Tallow {

// Identifies a named event. The process has exactly one object for each event, which is never copied.
class GameEventKey {
  public:
    const char* const Name;
    const Larkhill::TypeKey Argument;
    const uint32_t Index;  // the number of this event, counted from 0

    GameEventKey(const GameEventKey&) = delete;
    GameEventKey& operator=(const GameEventKey&) = delete;

  protected:
    GameEventKey(const char* name, Larkhill::TypeKey argument);
};

// A named event with an argument, such as GameEvent<Vector3>, or without one: GameEvent<>.
template <class T = void>
class GameEvent : public GameEventKey {
  public:
    explicit GameEvent(const char* name) : GameEventKey(name, Larkhill::KeyOf<T>) {}
};

}  // namespace Tallow
