#pragma once

#include <string>
#include <vector>

#include "client/ui/database/StoreTypes.h"
#include "engine/fields/Assets.h"
#include "engine/math/Color.h"

// Data for the presentation of the store. The offers of a section are sorted by their view status, then by
// their content, and then by the kind of their cost. A smaller sort order comes earlier.
namespace Tallow {

struct OfferStatusColor {
    Tallow::OfferStatus OfferStatus = Tallow::OfferStatus::Unknown;
    Engine::Color ItemStatusColor;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("OfferStatus", &T::OfferStatus)("ItemStatusColor", &T::ItemStatusColor);
    }
};

// Names the throttle (an on/off switch) of a section of the store. The section holds the offers of one type.
struct NvsForOfferType {
    std::string OfferType, NVSKey;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("OfferType", &T::OfferType)("NVSKey", &T::NVSKey);
    }
};

// Names the throttle (an on/off switch) of an offer. The offer is hidden while the throttle is off.
struct NvsForOfferAlias {
    std::string OfferAlias, NVSKey;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("OfferAlias", &T::OfferAlias)("NVSKey", &T::NVSKey);
    }
};

struct ViewStatusSortOrder {
    OfferViewStatus ViewStatus = OfferViewStatus::Unchanged;
    int32_t SortOrder = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ViewStatus", &T::ViewStatus)("SortOrder", &T::SortOrder);
    }
};

struct ContentSortOrder {
    OfferContentType ContentType = OfferContentType::Unknown;
    int32_t SortOrder = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ContentType", &T::ContentType)("SortOrder", &T::SortOrder);
    }
};

struct CostTypeSortOrder {
    CostType Type = CostType::Free;
    int32_t SortOrder = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Type", &T::Type)("SortOrder", &T::SortOrder);
    }
};

struct CurrencySortOrder {
    std::string CurrencyAlias;
    int32_t SortOrder = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("CurrencyAlias", &T::CurrencyAlias)("SortOrder", &T::SortOrder);
    }
};

struct SectionSlotSortData {
    std::string OfferType;
    std::vector<ViewStatusSortOrder> ViewStatusSortOrderData;
    std::vector<ContentSortOrder> ContentSortOrderData;
    std::vector<CostTypeSortOrder> CostTypeSortOrderData;
    std::vector<CurrencySortOrder> CurrencySortOrderData;
    Tallow::CostSortOrder CostSortOrder = Tallow::CostSortOrder::Ascending;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("OfferType", &T::OfferType)("ViewStatusSortOrderData", &T::ViewStatusSortOrderData);
        f("ContentSortOrderData", &T::ContentSortOrderData)("CostTypeSortOrderData",
                                                            &T::CostTypeSortOrderData);
        f("CurrencySortOrderData", &T::CurrencySortOrderData)("CostSortOrder", &T::CostSortOrder);
    }
};

// The names that the server uses for the types of offers.
struct SectionOfferTypes {
    std::string DailyDealOfferType, LimitedTimeOfferType, PinataOfferType, ClubDailyDealOfferType;
    std::string GemsOfferType, CoinsOfferType, DailyDealRefreshOfferType, InterstitialOfferType;
    std::string RewardedAutoPlayOfferType, PinataAdOfferType, MovieTheaterOfferType;
    std::string OneClickPurchaseOfferType, ArenaOfferType, ArenaRefreshOfferType;
};

struct StoreMetaData : SectionOfferTypes {
    std::vector<OfferStatusColor> ColorForOfferStatus;
    std::vector<NvsForOfferType> NVSKeyForOfferType;
    std::vector<NvsForOfferAlias> NVSKeyForOfferAlias;
    std::vector<Tallow::SectionSlotSortData> SectionSlotSortData;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ColorForOfferStatus", &T::ColorForOfferStatus)("NVSKeyForOfferType", &T::NVSKeyForOfferType);
        f("NVSKeyForOfferAlias", &T::NVSKeyForOfferAlias)("SectionSlotSortData", &T::SectionSlotSortData);
        f("DailyDealOfferType", &T::DailyDealOfferType)("LimitedTimeOfferType", &T::LimitedTimeOfferType);
        f("PinataOfferType", &T::PinataOfferType)("ClubDailyDealOfferType", &T::ClubDailyDealOfferType);
        f("GemsOfferType", &T::GemsOfferType)("CoinsOfferType", &T::CoinsOfferType);
        f("DailyDealRefreshOfferType", &T::DailyDealRefreshOfferType);
        f("InterstitialOfferType", &T::InterstitialOfferType);
        f("RewardedAutoPlayOfferType", &T::RewardedAutoPlayOfferType);
        f("PinataAdOfferType", &T::PinataAdOfferType)("MovieTheaterOfferType", &T::MovieTheaterOfferType);
        f("OneClickPurchaseOfferType", &T::OneClickPurchaseOfferType);
        f("ArenaOfferType", &T::ArenaOfferType)("ArenaRefreshOfferType", &T::ArenaRefreshOfferType);
    }
};

}  // namespace Tallow
