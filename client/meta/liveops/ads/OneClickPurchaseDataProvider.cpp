#include "client/foundation/log/TallowLog.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/liveops/ads/AdControllerFactory.h"
#include "client/meta/liveops/ads/PictureControllers.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/models/OfferPurchaseDataProvider.h"
#include "client/meta/store/models/StoreOfferModel.h"
#include "client/meta/store/quick/QuickStoreController.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the store offer of a one-click purchase, and handles the buttons that buy it or close the popup.
class OneClickPurchaseDataProvider final : public OfferPurchaseDataProvider {
    INJECTABLE(OfferPurchaseDataProvider, _adControllerFactory, _quickStoreController, _currencyDataManager);
    using Self = OneClickPurchaseDataProvider;

    void Initialize() override {
        _controller = _adControllerFactory->GetAdController<OneClickPurchaseController>();
        _storeOffer = _storeDataManager->GetOfferInfoByAlias(_controller->CurrentOfferData().OfferAlias);
        _storeOfferModel = AddModel(NewModel<StoreOfferModel>("OneClickStoreOffer", _storeOffer));
        AddActionListener<&Self::Close>("CloseOneClickPurchasePopup", this);
        AddActionListener<&Self::Buy>("OneClickPurchaseClicked", this);
        Subscribe<&Self::OnCurrenciesUpdated>(_currencyDataManager->DataUpdated(), this);
    }

    void OnCurrenciesUpdated(const std::vector<CurrencyInfo>&) { _storeOfferModel->SetValue(_storeOffer); }

    void Buy() {
        if (!_storeOffer)
            return TallowLog::Error(LogCategory::Store, "OneClickPurchase: offer received is null");
        if (!_quickStoreController->TryShowQuickStore(*_storeOffer))
            StartTransaction({TransactionSource::OneClickPurchase, _storeOffer->OfferAlias()});
    }

    void Close() { _controller->OneClickPopupClosed(); }
    void OnTransactionFinished() override { Close(); }

    const AdControllerFactory* _adControllerFactory = nullptr;
    QuickStoreController* _quickStoreController = nullptr;
    CurrencyDataManager* _currencyDataManager = nullptr;

    OneClickPurchaseController* _controller = nullptr;
    StoreOfferInfoPtr _storeOffer;
    ModelRef<StoreOfferModel> _storeOfferModel;
};
AUTHORED(OneClickPurchaseDataProvider, UIDataProviderBase);

}  // namespace Tallow
