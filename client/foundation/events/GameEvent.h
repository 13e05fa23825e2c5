#pragma once

#include <cstdint>

#include "client/foundation/injection/TypeKey.h"

namespace Tallow {

// What a named event is known by. There is one object for each, for the whole process; it is never copied.
class GameEventKey {
  public:
    const char* const Name;
    const Larkhill::TypeKey Argument;
    const uint32_t Index;  // counted from 0

    GameEventKey(const GameEventKey&) = delete;
    GameEventKey& operator=(const GameEventKey&) = delete;

  protected:
    GameEventKey(const char* name, Larkhill::TypeKey argument);
};

// An event that tells something, such as GameEvent<Vector3>, or only that it happened: GameEvent<>.
template <class T = void>
class GameEvent : public GameEventKey {
  public:
    explicit GameEvent(const char* name) : GameEventKey(name, Larkhill::KeyOf<T>) {}
};

}  // namespace Tallow
