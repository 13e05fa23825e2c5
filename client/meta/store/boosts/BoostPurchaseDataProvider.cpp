#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/store/boosts/BoostOfferModel.h"
#include "client/meta/store/boosts/BoostPurchaseController.h"
#include "client/meta/units/PlantStaticDataProvider.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace GroveNova {
enum class OfferStatus : int32_t { Unknown, Available, NotEnoughBalance, Inactive };
ENUM_NAMES(OfferStatus, Unknown, Available, NotEnoughBalance, Inactive)
}  // namespace GroveNova

namespace Tallow {

// Provides the popup that sells the BoostPurchaseController's active offer. The popup closes after one
// purchase. A battle is paused while the popup is open.
class BoostPurchaseDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _controller, _inventory, _plantStaticDataProvider, _gameEventManager,
               _navigationService, _actionDelayer);

    static constexpr float DelayBeforeCloseInSeconds = 1;

    void Initialize() override;
    void OnDispose() override;
    void AddOfferModels(const grovenova::Offer& offer);
    void OnPurchase(BoostOfferModel&);
    void ClosePopup();
    void ResumeCombat();

    GroveNova::BoostPurchaseController* _controller = nullptr;
    const IPlayerInventoryDataManager* _inventory = nullptr;
    const PlantStaticDataProvider* _plantStaticDataProvider = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    INavigationService* _navigationService = nullptr;
    ActionDelayer* _actionDelayer = nullptr;

    ModelRef<EnumModel<GroveNova::OfferStatus>> _status;
    bool _isClosed = false;
};
AUTHORED(BoostPurchaseDataProvider, UIDataProviderBase);

void BoostPurchaseDataProvider::Initialize() {
    _gameEventManager->Broadcast(GameEvents::Combat::PauseCombat);
    if (const grovenova::Offer* offer = _controller->TryGetActiveOffer()) AddOfferModels(*offer);
    AddDataActionListener<&BoostPurchaseDataProvider::OnPurchase>("PurchaseBoost", this);
    AddActionListener<&BoostPurchaseDataProvider::ClosePopup>("ClosePopup", this);
}

void BoostPurchaseDataProvider::OnDispose() {
    ResumeCombat();  // necessary if the navigation has closed the popup, without ClosePopup
    UIDataProvider::OnDispose();
}

void BoostPurchaseDataProvider::AddOfferModels(const grovenova::Offer& offer) {
    const auto model = BoostOfferModelFactory::Create(offer, "BoostOffer", *_plantStaticDataProvider);
    if (!model) return;
    using enum GroveNova::OfferStatus;
    const bool isAffordable = _inventory->Coins() >= model->Cost;
    AddModel(model);
    _status = AddModel(EnumModel<GroveNova::OfferStatus>::Create(
        "OfferStatus", isAffordable ? Available : NotEnoughBalance));
}

void BoostPurchaseDataProvider::OnPurchase(BoostOfferModel&) {
    RemoveDataActionListener("PurchaseBoost");
    _controller->PurchaseActiveBoost();
    if (_status->Get() == GroveNova::OfferStatus::Available)
        _status->SetValue(GroveNova::OfferStatus::Inactive);
    _actionDelayer->DelayAction({this, &BoostPurchaseDataProvider::ClosePopup}, DelayBeforeCloseInSeconds);
}

void BoostPurchaseDataProvider::ClosePopup() {
    if (_isClosed) return;  // OnPurchase calls this after a delay, when the popup may be closing already
    ResumeCombat();
    _navigationService->HandleNavigationRequest("close_boost_purchase_panel");
}

void BoostPurchaseDataProvider::ResumeCombat() {
    if (!std::exchange(_isClosed, true)) _gameEventManager->Broadcast(GameEvents::Combat::ResumeCombat);
}

}  // namespace Tallow
