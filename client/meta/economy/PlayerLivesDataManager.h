#pragma once

#include <algorithm>

#include "client/foundation/events/Event.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/timers/ITimerManager.h"
#include "client/foundation/util/EnumNames.h"

class Lives;

namespace Tallow {

class GameDataModelProvider;
class MutableTimeProvider;
template <class T>
class IdentityBasedPersister;

// The status is Full only at exactly the maximum. With more lives it is Earning, but no timer runs.
enum class LivesStatus : int32_t { Earning, Full, Infinite };
ENUM_NAMES(LivesStatus, Earning, Full, Infinite)

// The player's lives. A battle that is lost or given up costs one life, and lives come back with time.
class IPlayerLivesDataManager : public IInitializable {
  public:
    Larkhill::Event<> LivesUpdated;

    virtual LivesStatus Status() const = 0;
    virtual int32_t AvailableLives() const = 0;
    virtual int32_t MissingLives() const = 0;  // how many a refill would give
    virtual DateTime NextRestore() const = 0;  // the Unix epoch if no life is being restored
    virtual void ConsumeOneLife() = 0;
    // Gives the player the maximum number of lives. If that costs something, charge for it in `pay`. The
    // lives are stored before `pay` is called, and announced after it, so that the player loses nothing if
    // the game is killed in between.
    virtual void RefillLives(Larkhill::Callback<> pay = {}) = 0;
    // Restores the lives that are due. A timer does this too, but not during battles.
    virtual void Refresh() = 0;
};

// Keeps the lives in the player's record "lives", and a timer for the next life.
class PlayerLivesDataManager final : public Larkhill::Object, public IPlayerLivesDataManager {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    LivesStatus Status() const override;
    int32_t AvailableLives() const override { return _availableLives; }
    int32_t MissingLives() const override { return std::max(_maxLives - _availableLives, 0); }
    DateTime NextRestore() const override;
    void ConsumeOneLife() override;
    void RefillLives(Larkhill::Callback<> pay) override;
    void Refresh() override { Update(); }

  private:
    void Update(Larkhill::Callback<> beforeAnnouncing = {});
    void RestoreLives();
    void Save();
    void ScheduleNextRestore();

    IdentityBasedPersister<Lives>* _persister = nullptr;
    const GameDataModelProvider* _gameDataModelProvider = nullptr;
    const MutableTimeProvider* _cheatableTimeProvider = nullptr;
    ITimerManager* _timerManager = nullptr;

    int32_t _availableLives = 0;
    int32_t _maxLives = 0;
    int32_t _timeToRestoreLifeInSecs = 0;
    int64_t _earnPeriodStartUnixTimestampInSecs = 0;  // 0 unless the player has fewer lives than the maximum
    TimerRequest _currentTimerRequest;
};

}  // namespace Tallow
