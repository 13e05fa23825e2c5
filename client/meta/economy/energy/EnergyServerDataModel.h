#pragma once

#include <optional>

#include "client/foundation/time/DateTime.h"
#include "client/meta/economy/energy/EnergyStaticData.h"

class EnergyStatus;

namespace Tallow {

// An energy pool as the server last reported it, and how it has refilled since. Before the first report, a
// pool that refills counts as full.
class EnergyServerDataModel {
  public:
    explicit EnergyServerDataModel(EnergyStaticData staticData) : StaticData(std::move(staticData)) {}

    void UpdateEnergyData(const EnergyStatus& status);

    int32_t CalculateEstimatedCurrentEnergy(DateTime now) const;
    // These functions return the time of the next refill, and the time at which the pool will be full. They
    // return nullopt if the pool is full already, or never refills.
    std::optional<DateTime> TryCalculateNextTickDateTime(DateTime now) const;
    std::optional<DateTime> TryCalculateFullTime(DateTime now) const;

    const EnergyStaticData StaticData;
    int32_t RemainingAdWatches = 0;
    // The price of the next purchase in gems, and the energy that it adds.
    int32_t CostForMoreEnergy = 0, EnergyQuantityForPurchase = 0;

  private:
    bool Refills() const {
        return StaticData.AutoFillAmountPerTick > 0 && StaticData.AutoFillSecondsPerTick > 0;
    }
    int64_t TicksToGain(int64_t units) const;
    int64_t TicksSinceLastKnownTime(DateTime now) const;
    DateTime TimeOfTick(int64_t tick) const;

    int32_t _lastKnownAmount = 0;
    DateTime _lastKnownTime;
};

}  // namespace Tallow
