#pragma once

#include <deque>

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/meta/units/zombies/ZombieInfo.h"

namespace Tallow {

class GameDataModelProvider;
class GameEventManager;
class PlayerProgressionDataManager;

// An info for each sleepwalker of the combat data. It knows none until it is started.
class ZombieDataManager final : public BaseGameDataManager<ZombieInfo*> {
    INJECTABLE();

  public:
    const ZombieInfos& GetAllZombies() const { return _allZombies; }
    ZombieInfo* TryGetZombieInfoById(int32_t unitId) const;
    // These log an unknown id; then they give none, leave it out, and give the first (or throw without any).
    ZombieInfo* GetZombieInfoById(int32_t unitId) const;
    ZombieInfos GetZombieInfos(std::span<const int32_t> unitIds) const;
    ZombieInfo& GetZombieInfoByIdSafeDefault(int32_t unitId) const;
    ZombieInfos GetAllDuplicateZombies(const ZombieInfo& zombie) const;  // those of its alias, itself too

    // Nothing keeps whom the player has met.
    void SetZombieViewed(int32_t) {}
    void SetZombieIntroduced(int32_t) {}
    bool IsZombieNew(int32_t) const { return false; }
    bool HasZombieBeenIntroduced(int32_t) const { return true; }

  private:
    void OnInitialize() override;
    void UpdateUnlocks();

    const GameDataModelProvider* _gameData = nullptr;
    const ILocalizationManager* _localization = nullptr;
    const UnitStatInfoFactory* _stats = nullptr;
    const PlayerProgressionDataManager* _progression = nullptr;
    GameEventManager* _gameEvents = nullptr;

    std::deque<ZombieInfo> _zombies;
    ZombieInfos _allZombies;
};

}  // namespace Tallow
