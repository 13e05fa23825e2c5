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

// Tells how much energy the player has, and buys more. It changes no amount itself: only the server's
// responses and the passing time do.
class EnergyController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    static constexpr char PvpEnergyAlias[] = "PVP";
    static constexpr char BossmawTowerEnergyAlias[] = "BossmawTower";

    // Raised after a response of the server, and whenever the pool refills by itself.
    Larkhill::Event<EnergyInfo&> EnergyUpdated;

    void Initialize(Larkhill::Callback<> onInitialized) override;

    // These functions return null for an unknown type, and before Initialize.
    EnergyInfo* TryGetEnergyByEnergyTypeString(std::string_view energyType);
    EnergyInfo* TryGetEnergyByCommonType(CommonEnergyType commonType);

    // Returns whether the player can buy energy. Sets `amountNeeded` to the number of gems that the player
    // lacks. For AdWatch, sets it to 1 if no ad is left to watch, and otherwise to 0.
    bool CanPurchaseEnergy(std::string_view energyType, EnergyPurchaseMethod method,
                           int32_t* amountNeeded = nullptr) const;
    // Buys energy, and then calls back with true if the purchase has succeeded. If CanPurchaseEnergy is
    // false, calls back with false at once.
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
