#include "client/meta/economy/PlayerLivesDataManager.h"

#include <algorithm>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/Lives.proto.h"
#include "client/meta/economy/IOfferTelemetry.h"
#include "client/persistence/files/Persister.h"
#include "playerInventory/schemas/shared/LivesConfig.proto.h"

namespace Tallow {

INJECT_FIELDS(PlayerLivesDataManager, Larkhill::Object, _persister, _gameDataModelProvider,
              _cheatableTimeProvider, _timerManager)

void PlayerLivesDataManager::Initialize(Larkhill::Callback<> onInitialized) {
    const grovenova::LivesConfig& config = _gameDataModelProvider->GetLivesConfig();
    _maxLives = config.MaximumAvailable();
    _timeToRestoreLifeInSecs = config.TimeToRestoreLifeInSeconds();

    const Lives record = _persister->LoadOrCreate();
    _availableLives = std::max(0, record.Available());
    _earnPeriodStartUnixTimestampInSecs = record.EarnPeriodStartUnixTimestampInSeconds();
    Update();
    onInitialized();
}

LivesStatus PlayerLivesDataManager::Status() const {
    return _availableLives == _maxLives ? LivesStatus::Full : LivesStatus::Earning;
}

DateTime PlayerLivesDataManager::NextRestore() const {
    if (_earnPeriodStartUnixTimestampInSecs < 1 || _timeToRestoreLifeInSecs < 1)
        return TimeConversion::UnixEpoch;
    return TimeConversion::FromTimestampToDateTime(_earnPeriodStartUnixTimestampInSecs) +
           TimeSpan::FromSeconds(_timeToRestoreLifeInSecs);
}

void PlayerLivesDataManager::ConsumeOneLife() {
    if (_availableLives < 1) {
        TallowLog::Error(LogCategory::Gameplay, "Attempt to consume a life with no lives available", this);
        return;
    }
    --_availableLives;
    if (auto* offers = Larkhill::FindService<IOfferTelemetry>(); offers && _availableLives == 0)
        offers->SendOfferAvailableEvent(IOfferTelemetry::LivesRefillValue);
    Update();
}

void PlayerLivesDataManager::RefillLives(Larkhill::Callback<> pay) {
    _availableLives = _maxLives;
    Update(std::move(pay));
}

void PlayerLivesDataManager::Update(Larkhill::Callback<> beforeAnnouncing) {
    RestoreLives();
    Save();
    ScheduleNextRestore();
    beforeAnnouncing();
    LivesUpdated();
}

void PlayerLivesDataManager::RestoreLives() {
    int64_t& periodStart = _earnPeriodStartUnixTimestampInSecs;
    const int64_t now = TimeConversion::FromDateTimeToTimestamp(_cheatableTimeProvider->Now());
    // If the device's clock was a month ahead when the period began, and has been corrected since, the next
    // life would take a month. So begin a new period.
    if (periodStart < 1 || periodStart - now > _timeToRestoreLifeInSecs) periodStart = now;

    if (MissingLives() > 0 && _timeToRestoreLifeInSecs > 0) {
        const int64_t periods = (now - periodStart) / _timeToRestoreLifeInSecs;
        const int64_t restored = std::clamp<int64_t>(periods, 0, MissingLives());
        _availableLives += static_cast<int32_t>(restored);
        // The time that is left over counts towards the next life.
        periodStart += restored * _timeToRestoreLifeInSecs;
    }
    if (MissingLives() == 0) periodStart = 0;
}

void PlayerLivesDataManager::Save() {
    Lives record;
    record.SetAvailable(_availableLives);
    record.SetEarnPeriodStartUnixTimestampInSeconds(_earnPeriodStartUnixTimestampInSecs);
    _persister->Write(record);
}

void PlayerLivesDataManager::ScheduleNextRestore() {
    std::exchange(_currentTimerRequest, {}).Cancel();
    if (NextRestore() > TimeConversion::UnixEpoch)
        _currentTimerRequest =
            _timerManager->AddMutableTimer(NextRestore(), {this, &PlayerLivesDataManager::Refresh});
}

}  // namespace Tallow
