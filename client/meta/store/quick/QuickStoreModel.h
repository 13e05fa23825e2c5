#pragma once

#include "client/foundation/events/GameEvents.h"
#include "client/meta/store/data/StoreSectionInfo.h"
#include "client/meta/store/models/RecordModel.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

class EnergyController;
class QuickStoreController;
class StoreDataManager;
class StoreOfferTypeUtils;

ENUM_NAMES(QuickStoreType, Persistent, OutOfCurrency)

// Decides what the top bar shows over a quick store. It has a BoolModel for each button, and one for most
// currencies, under the currency's alias.
class TopBarVisibilityModel final : public TallowModelBase {
  public:
    explicit TopBarVisibilityModel(std::string_view modelName);

    void Reset();
    // These functions show or hide a part of the top bar. They ignore buttons and currencies that have no
    // BoolModel.
    void ShowCurrency(std::string_view currencyAlias, bool show) { Switch(currencyAlias, show); }
    void ShowPurchaseButton(const std::string& currencyAlias, bool show) {
        Switch("Show" + currencyAlias + "PurchaseButton", show);
    }
    void ShowSettingsButton(bool show) { Switch("ShowSettingsButton", show); }
    void ShowInventoryButton(bool show) { Switch("ShowInventoryButton", show); }

  private:
    void Switch(std::string_view key, bool show);

    std::vector<ModelRef<BoolModel>> _switches;
};

// An offer in a quick store.
class QuickStoreOfferModel final : public RecordModel {
  public:
    QuickStoreOfferModel(QuickStoreType type, StoreOfferInfoPtr offerInfo);

    const QuickStoreType Type;

    const StoreOfferInfo& OfferInfo() const { return *_offer; }
    void SetValue(StoreOfferInfoPtr offerInfo);
    void SetPurchaseInProgress(bool isInProgress) { _purchaseInProgress->SetValue(isInProgress); }

  private:
    bool IsForAd() const;

    StoreOfferInfoPtr _offer;
    ModelRef<BoolModel> _purchaseInProgress;
};

// One of the two quick stores. Each time it opens, it is filled with the offers for one currency or energy.
// While it is open, it keeps these offers up to date.
class QuickStoreModel final : public TallowModelBase {
    INJECTABLE();

  public:
    QuickStoreModel(std::string_view modelName, QuickStoreType type);

    const QuickStoreType Type;

    const std::string& CurrencyAlias() const { return _currencyAlias; }
    void SetValue(const std::string& alias, int32_t amountNeeded, bool hideGotoStoreButton);

  private:
    void PostConstruct() override;
    void UpdateOffers(const StoreSections&);
    std::vector<StoreOfferInfoPtr> FindOffers() const;
    std::string NameLocId() const;

    EnergyController* _energyController = nullptr;
    const QuickStoreController* _quickStoreController = nullptr;
    StoreDataManager* _storeDataManager = nullptr;
    const StoreOfferTypeUtils* _storeOfferTypeUtils = nullptr;

    std::string _currencyAlias;
    ModelRef<StringModel> _currencyType, _customText;
    ModelRef<IntModel> _amountNeeded;
    ModelRef<BoolModel> _shouldShowText, _showCustomText, _shouldShowOffers, _shouldShowStoreButton;
    ModelRef<TopBarVisibilityModel> _topBarVisibility;
    ModelRef<ListModelCollection> _offers;
};

}  // namespace Tallow
