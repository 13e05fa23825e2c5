#include "client/meta/economy/costs/CurrencyModels.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/store/pinatas/PinataOpeningStateTracker.h"
#include "client/ui/core/UIDataProvider.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides a model for each currency that the player has when the screen opens, under the currency's alias.
// The balances don't change while a pinata is being opened, because new balances would reveal its contents.
class CurrencyDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _currencyDataManager, _pinataOpeningStateTracker);

    void Initialize() override;
    void OnCurrenciesUpdated(const std::vector<CurrencyInfo>&) { Refresh(); }
    void Refresh();

    CurrencyDataManager* _currencyDataManager = nullptr;
    PinataOpeningStateTracker* _pinataOpeningStateTracker = nullptr;
    std::vector<ModelRef<CurrencyModel>> _models;
};
AUTHORED(CurrencyDataProvider, UIDataProviderBase);

void CurrencyDataProvider::Initialize() {
    for (const CurrencyInfo& info : _currencyDataManager->Currencies())
        _models.push_back(AddModel(NewModel<CurrencyModel>(info.Alias, info)));
    Subscribe<&CurrencyDataProvider::OnCurrenciesUpdated>(_currencyDataManager->DataUpdated(), this);
    Subscribe<&CurrencyDataProvider::Refresh>(_pinataOpeningStateTracker->OpeningStateChange, this);
}

void CurrencyDataProvider::Refresh() {
    if (_pinataOpeningStateTracker->OpeningInProgress()) return;
    for (const CurrencyInfo& info : _currencyDataManager->Currencies())
        for (const auto& model : _models)
            if (model->Name() == info.Alias) model->SetValue(info);
}

}  // namespace Tallow
