#pragma once

#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "client/foundation/injection/Object.h"
#include "client/foundation/time/DateTime.h"
#include "client/meta/economy/costs/CostInfo.h"
#include "client/meta/store/data/OfferAttributeInfo.h"

class InventoryResource;
class OfferMetaConfig;
class OffersGlobalConfig;

namespace Tallow {

class IServerClock;
class MtxCostInfo;
class MtxDataManager;
struct WebImage;

// An offer of the store, as it is for this player: its current price, and whether it can be bought. The
// object is updated for as long as the server lists the offer.
class StoreOfferInfo final : public Larkhill::Object {
    INJECTABLE();

  public:
    // `offersGlobalConfig` is the configuration of the offer's section, or null.
    static std::shared_ptr<StoreOfferInfo> Create(const StoreGameState_StoreOffer& offer,
                                                  const OffersGlobalConfig* offersGlobalConfig);

    const std::string& OfferAlias() const { return _offerAlias; }
    const std::string& OfferType() const { return _offerType; }
    const OfferAttributeInfo& AttributeInfo() const { return _attributeInfo; }
    const OfferMetaConfig* MetaConfigInfo() const { return _metaConfig; }  // may be null
    OfferStatus Status() const { return _status; }
    OfferContentType ContentType() const { return OfferContentType::Unknown; }  // servers don't send it
    DateTime ExpiryTime() const { return _expiryTime; }  // DateTime() if it never expires
    bool IsRarityStackOffer() const { return _attributeInfo.HideItemName; }
    int32_t SectionPurchaseCount() const { return _attributeInfo.SectionPurchaseCount; }
    int32_t SectionPurchaseLimit() const;

    // ---- What the next purchase costs

    int32_t PurchaseIndex() const;
    const std::vector<CostInfoPtr>* Prices() const;  // null if the server has sent none
    bool HasPrice() const { return Prices() && !Prices()->empty(); }
    CostInfoPtr FirstPrice() const { return HasPrice() ? Prices()->front() : nullptr; }
    // Returns how the offer is paid. If its prices are of different types, real money takes precedence, and
    // then an ad.
    CostType OfferCostType() const { return _offerCostType; }
    const std::string& OfferCostCurrencyAlias() const { return _offerCostCurrencyAlias; }
    bool IsAdCostType() const { return _offerCostType == CostType::AdWatch; }
    float GetOfferCostForSorting() const;

    // ---- What the player has seen of the offer

    OfferViewStatus ViewStatus() const { return _viewStatus; }
    bool TryUpdateViewStatus(OfferViewStatus viewStatus) {
        return std::exchange(_viewStatus, viewStatus) != viewStatus;
    }
    std::string GetOfferInfoForHashing() const;  // changes if the offer's expiry or price does
    const std::shared_ptr<WebImage>& Background() const { return _background; }  // may be null
    void SetViewInfo(std::shared_ptr<WebImage> background) { _background = std::move(background); }

    // ---- Updates. If one of these functions returns true, the offer's section must be announced as changed.

    void UpdateStoreOffer(const StoreGameState_StoreOffer& offer);
    bool UpdateMetaUsingTrackedInventoryItem(const TrackedInventoryItem& item);
    bool UpdateCostInfo(const MtxCostInfo& costInfo);
    bool EvaluateOfferStatus();

  private:
    CostInfoPtr CreateCostInfo(const InventoryResource& price);
    void UpdateOffer();
    bool IsPurchaseLimitReached() const;
    bool UpdateCanAfford();
    OfferStatus DecideStatus();
    void UpdateOfferPurchaseAttributes(const CostInfo& cost);

    const CurrencyDataManager* _currencyDataManager = nullptr;
    MtxDataManager* _mtxDataManager = nullptr;
    const InventoryDataSource* _inventoryDataSource = nullptr;
    PlantDataManager* _plantDataManager = nullptr;
    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
    const IServerClock* _serverClock = nullptr;

    std::string _offerAlias, _offerType;
    OfferAttributeInfo _attributeInfo;
    const OffersGlobalConfig* _offersGlobalConfig = nullptr;
    const OfferMetaConfig* _metaConfig = nullptr;
    // The prices for each purchase of the offer. The key is the number of the purchase: 1 is the player's
    // first.
    std::map<int32_t, std::vector<CostInfoPtr>> _pricePoints;
    DateTime _expiryTime;
    CostType _offerCostType = CostType::Free;
    std::string _offerCostCurrencyAlias;
    OfferStatus _status = OfferStatus::Unknown;
    OfferViewStatus _viewStatus = OfferViewStatus::NotTracked;
    std::shared_ptr<WebImage> _background;
};

using StoreOfferInfoPtr = std::shared_ptr<StoreOfferInfo>;

}  // namespace Tallow
