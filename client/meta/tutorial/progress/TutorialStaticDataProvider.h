#pragma once

#include <string>
#include <string_view>

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/text/FastStringComparer.h"

namespace grovenova {
class TutorialConfig;
}

namespace Tallow {

class GameDataModelProvider;

struct TutorialStaticData {
    int32_t Id = 0;
    std::string Alias;
    bool HasCheckpoint = false;
    int32_t Checkpoint = 0;
};

// Provides the tutorials and flags in the game data. Scripts refer to them by alias, records by id.
class TutorialStaticDataProvider final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    // All scripts and flags; empty if the game data has none.
    const grovenova::TutorialConfig& TutorialConfig() const;

    const TutorialStaticData* TryGetTutorialStaticData(std::string_view tutorialAlias) const;
    // These functions return the id for an alias. An unknown alias is logged, and they return -1.
    int32_t GetTutorialId(std::string_view tutorialAlias) const;
    int32_t GetFlagId(std::string_view flagAlias) const;

  private:
    const GameDataModelProvider* _gameData = nullptr;
    StringMap<TutorialStaticData> _tutorialsByAlias;
    StringMap<int32_t> _flagIdsByAlias;
};

}  // namespace Tallow
