#include "client/meta/economy/energy/EnergyServerDataModel.h"

#include "client/foundation/time/TimeConversion.h"
#include "shared/dto/EnergyDTO.proto.h"

namespace Tallow {

void EnergyServerDataModel::UpdateEnergyData(const EnergyStatus& status) {
    _lastKnownAmount = status.CurrentUnits();
    _lastKnownTime = TimeConversion::FromTimestampToDateTime(status.LastChangedTimestamp());
    RemainingAdWatches = status.RemainingAdsWatchTimes();
    CostForMoreEnergy = status.NextPurchaseCost();
    EnergyQuantityForPurchase = status.NextPurchaseQuantity();
}

int32_t EnergyServerDataModel::CalculateEstimatedCurrentEnergy(DateTime now) const {
    if (_lastKnownAmount >= StaticData.SoftCap || !Refills()) return _lastKnownAmount;
    const int64_t refilled =
        _lastKnownAmount + TicksSinceLastKnownTime(now) * StaticData.AutoFillAmountPerTick;
    return static_cast<int32_t>(std::min<int64_t>(refilled, StaticData.SoftCap));
}

std::optional<DateTime> EnergyServerDataModel::TryCalculateNextTickDateTime(DateTime now) const {
    if (!Refills() || CalculateEstimatedCurrentEnergy(now) >= StaticData.SoftCap) return std::nullopt;
    return TimeOfTick(TicksSinceLastKnownTime(now) + 1);
}

std::optional<DateTime> EnergyServerDataModel::TryCalculateFullTime(DateTime now) const {
    if (!TryCalculateNextTickDateTime(now)) return std::nullopt;
    return TimeOfTick(TicksToGain(int64_t{StaticData.SoftCap} - _lastKnownAmount));
}

int64_t EnergyServerDataModel::TicksToGain(int64_t units) const {
    return (units + StaticData.AutoFillAmountPerTick - 1) / StaticData.AutoFillAmountPerTick;
}

// Returns how many ticks have added energy since the server's last status. A full pool gets no more energy.
// Returns 0 if the status is from the future.
int64_t EnergyServerDataModel::TicksSinceLastKnownTime(DateTime now) const {
    const int64_t seconds = std::max<int64_t>(0, (now - _lastKnownTime).Ticks / TimeSpan::TicksPerSecond);
    return std::min(seconds / StaticData.AutoFillSecondsPerTick,
                    TicksToGain(int64_t{StaticData.SoftCap} - _lastKnownAmount));
}

DateTime EnergyServerDataModel::TimeOfTick(int64_t tick) const {
    constexpr int64_t kAThousandYears = int64_t{1000} * 365 * 24 * 60 * 60;
    const int64_t seconds = std::min(tick * StaticData.AutoFillSecondsPerTick, kAThousandYears);
    return _lastKnownTime + TimeSpan{seconds * TimeSpan::TicksPerSecond};
}

}  // namespace Tallow
