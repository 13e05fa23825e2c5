#pragma once

#include <memory>

#include "client/foundation/injection/Object.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/core/TypeName.h"

namespace Tallow {

enum class GameHubEntryType { TownMap, StreetView, BossmawTower, Arena, EventTower, BossTower, Store };

class IGameHubEntryContext {
  public:
    virtual ~IGameHubEntryContext() = default;
};

// Decides which menu GameHubState opens when the game next enters that state.
class GameHubModel final : public Larkhill::Object {
  public:
    void SetEntryData(GameHubEntryType type, std::shared_ptr<const IGameHubEntryContext> context) {
        _entryType = type;
        _context = std::move(context);
    }

    GameHubEntryType EntryType() const { return _entryType; }

    // Returns the entry context as a T. Returns null, and logs an error, if there is no entry context or if
    // it has another type.
    template <class T>
    const T* GetEntryContext() const {
        const T* context = dynamic_cast<const T*>(_context.get());
        if (!_context) {
            TallowLog::Error(LogCategory::Gameplay, "GameHubEntryContext does not exist");
        } else if (!context) {
            TallowLog::Error(LogCategory::Gameplay, "GameHubEntryContext is not the requested type (" +
                                                        Engine::TypeName(typeid(T)) + ")");
        }
        return context;
    }

  private:
    GameHubEntryType _entryType = GameHubEntryType::TownMap;
    std::shared_ptr<const IGameHubEntryContext> _context;
};

}  // namespace Tallow
