#pragma once

#include <deque>

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/meta/units/zombies/ZombieInfo.h"

namespace Tallow {

class GameDataModelProvider;
class GameEventManager;
class PlayerProgressionDataManager;

// Has a ZombieInfo for each zombie in the combat data. There are none before Initialize.
class ZombieDataManager final : public BaseGameDataManager<ZombieInfo*> {
    INJECTABLE();

  public:
    const ZombieInfos& GetAllZombies() const { return _allZombies; }
    ZombieInfo* TryGetZombieInfoById(int32_t unitId) const;
    // These functions log an unknown id. GetZombieInfoById then returns null, and GetZombieInfos leaves the
    // id out. GetZombieInfoByIdSafeDefault returns the first zombie, or throws if there are no zombies at
    // all.
    ZombieInfo* GetZombieInfoById(int32_t unitId) const;
    ZombieInfos GetZombieInfos(std::span<const int32_t> unitIds) const;
    ZombieInfo& GetZombieInfoByIdSafeDefault(int32_t unitId) const;
    // Returns all zombies with the same alias, including `zombie`.
    ZombieInfos GetAllDuplicateZombies(const ZombieInfo& zombie) const;

    // These do nothing: which zombies the player has met is not stored.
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
