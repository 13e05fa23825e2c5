#pragma once

#include <deque>

#include "client/foundation/events/Event.h"
#include "client/foundation/timers/ITimerManager.h"
#include "client/meta/economy/energy/EnergyInfo.h"

namespace Tallow {

class CurrencyDataSource;
class EnergyDataSource;
class IEnergyApi;
class ILocalNotificationManager;
class ILocalNotificationScheduler;
class MutableTimeProvider;

enum class EnergyPurchaseMethod : int32_t { Invalid, Gems, AdWatch };

// The one whom the game asks about energy. It changes no amount itself: the server's answers and the time do.
class EnergyController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    static constexpr char PvpEnergyAlias[] = "PVP";
    static constexpr char BossmawTowerEnergyAlias[] = "BossmawTower";

    Larkhill::Event<EnergyInfo&> EnergyUpdated;  // by a status of the server, or a tick of the refill

    void Initialize(Larkhill::Callback<> onInitialized) override;

    // None for what is unknown, and before it is initialised.
    EnergyInfo* TryGetEnergyByEnergyTypeString(std::string_view energyType);
    EnergyInfo* TryGetEnergyByCommonType(CommonEnergyType commonType);

    // What is missing: gems, or 1 for an ad.
    bool CanPurchaseEnergy(std::string_view energyType, EnergyPurchaseMethod method,
                           int32_t* amountNeeded = nullptr) const;
    // Where it can't, the callback hears false at once.
    void PurchaseEnergy(const std::string& energyType, EnergyPurchaseMethod method,
                        Larkhill::Callback<bool> purchaseComplete = {});

  private:
    struct Pool {
        EnergyInfo info;
        TimerRequest nextTick;
    };

    void AddPool(const EnergyServerDataModel& model);
    void OnEnergyDataUpdated();
    void Refresh(Pool& pool);
    void ScheduleNotifications(ILocalNotificationScheduler& scheduler);

    ITimerManager* _timerManager = nullptr;
    const MutableTimeProvider* _time = nullptr;
    EnergyDataSource* _energyDataSource = nullptr;
    const CurrencyDataSource* _currencyDataSource = nullptr;
    IEnergyApi* _energyApi = nullptr;
    ILocalNotificationManager* _localNotificationManager = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;

    std::deque<Pool> _pools;
};

}  // namespace Tallow
