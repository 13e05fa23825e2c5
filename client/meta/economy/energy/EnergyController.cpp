#include "client/meta/economy/energy/EnergyController.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/Unicode.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/economy/energy/EnergyApi.h"
#include "client/meta/economy/energy/EnergyDataSource.h"
#include "client/meta/liveops/notifications/LocalNotifications.h"

namespace Tallow {

INJECT_FIELDS(EnergyController, Larkhill::Object, _timerManager, _time, _energyDataSource,
              _currencyDataSource, _energyApi, _localNotificationManager, _localizationManager)

void EnergyController::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&EnergyController::OnEnergyDataUpdated>(_energyDataSource->EnergyDataUpdated, this);
    for (const EnergyServerDataModel& model : _energyDataSource->EnergyList())
        AddPool(model);
    OnEnergyDataUpdated();
    _localNotificationManager->RegisterLocalNotificationCallback(
        this, {this, &EnergyController::ScheduleNotifications});
    onInitialized();
}

EnergyInfo* EnergyController::TryGetEnergyByEnergyTypeString(std::string_view energyType) {
    for (Pool& pool : _pools)
        if (pool.info.EnergyType() == energyType) return &pool.info;
    return nullptr;
}

EnergyInfo* EnergyController::TryGetEnergyByCommonType(CommonEnergyType commonType) {
    if (commonType != CommonEnergyType::BossmawTower) return nullptr;
    return TryGetEnergyByEnergyTypeString(BossmawTowerEnergyAlias);
}

bool EnergyController::CanPurchaseEnergy(std::string_view energyType, EnergyPurchaseMethod method,
                                         int32_t* amountNeeded) const {
    if (amountNeeded) *amountNeeded = 0;
    const EnergyServerDataModel* model = _energyDataSource->TryGetEnergyByEnergyType(energyType);
    if (!model || (method != EnergyPurchaseMethod::Gems && method != EnergyPurchaseMethod::AdWatch))
        return false;

    const int64_t missing =
        method == EnergyPurchaseMethod::Gems
            ? model->CostForMoreEnergy - _currencyDataSource->GetCurrencyBalance(CurrencyKeys::GemsAlias)
            : model->RemainingAdWatches < 1;
    if (amountNeeded && missing > 0) *amountNeeded = static_cast<int32_t>(missing);
    return missing <= 0;
}

void EnergyController::PurchaseEnergy(const std::string& energyType, EnergyPurchaseMethod method,
                                      Larkhill::Callback<bool> purchaseComplete) {
    if (!CanPurchaseEnergy(energyType, method)) return purchaseComplete(false);
    if (method == EnergyPurchaseMethod::AdWatch)
        return _energyApi->BuyEnergyWithAd(energyType, std::move(purchaseComplete));
    const EnergyServerDataModel& model = *_energyDataSource->TryGetEnergyByEnergyType(energyType);
    _energyApi->BuyEnergyWithGems(energyType, model.CostForMoreEnergy, model.EnergyQuantityForPurchase,
                                  std::move(purchaseComplete));
}

void EnergyController::AddPool(const EnergyServerDataModel& model) {
    const std::string& type = model.StaticData.EnergyType;
    if (TryGetEnergyByEnergyTypeString(type))
        return TallowLog::Error(LogCategory::Gameplay,
                                "Invalid data! Energy Type " + type + " already exists!");
    if (type == BossmawTowerEnergyAlias)
        _pools.push_back({{CommonEnergyType::BossmawTower, model, *_time}, {}});
    else
        _pools.push_back({{CommonEnergyType::UncommonType, model, *_time}, {}});
}

void EnergyController::OnEnergyDataUpdated() {
    for (Pool& pool : _pools)
        Refresh(pool);
}

void EnergyController::Refresh(Pool& pool) {
    pool.nextTick.Cancel();
    if (const std::optional<DateTime> time = pool.info.TryCalculateTimeForNextTick())
        pool.nextTick = _timerManager->AddMutableNonDeferrableTimer(*time, [this, &pool] { Refresh(pool); });
    // Update the price before raising the event, or else a screen would show the old price and charge the new
    // one.
    pool.info.UpdateServerData();
    EnergyUpdated(pool.info);
}

void EnergyController::ScheduleNotifications(ILocalNotificationScheduler& scheduler) {
    for (const Pool& pool : _pools) {
        const std::optional<DateTime> time = pool.info.TryCalculateTimeForFull();
        if (!time) continue;
        // Notifications use the device's clock, which may differ from the server's.
        const DateTime atDevice = DateTime::UtcNow() + (*time - _time->Now());
        const std::string type = Vantor::Text::Unicode::ToUpper(pool.info.EnergyType());
        scheduler.ScheduleLocalNotification(
            _localizationManager->Translate("NOTIFICATIONS_ENERGY_FULL_TITLE_" + type),
            _localizationManager->Translate("NOTIFICATIONS_ENERGY_FULL_MESSAGE_" + type), atDevice);
    }
}

}  // namespace Tallow
