#include "sdk/kestrel/services/Catalog.h"

#include <cmath>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <memory>
#include <nlohmann/json.hpp>

#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/Values.h"

namespace Kestrel {

namespace {

constexpr int32_t kConsumable = 2;

struct Products {
    Products() {
        try {
            const auto file =
                nlohmann::json::parse(std::ifstream(Started().contentFolder + "/server/StoreOffers.json"));
            for (const nlohmann::json& offer : file.at("Offers")) {
                if (!offer.contains("Product")) continue;
                const nlohmann::json& product = offer["Product"];
                items.push_back({product.at("Sku"), product.at("Title").get<std::string>() + " (test)",
                                 product.value("Description", ""), product.at("Price")});
            }
        } catch (const std::exception& exception) {
            Log(kLogError, "Catalog", std::string("The offer file can't be read: ") + exception.what());
        }
    }

    std::vector<KestrelNativeCatalogItem> items;
    bool isFetched = false;  // false until a refresh has succeeded; no items are listed before that
};

}  // namespace

std::optional<KestrelNativeCatalogItem> Catalog::Find(const std::string& sku) {
    const auto products = Use<Products>();
    for (const KestrelNativeCatalogItem& item : products->items)
        if (item.sku == sku) return item;
    return std::nullopt;
}

extern "C" {

void KestrelBridge_MTX_refreshAvailableCatalogItems() {
    const std::unique_ptr<KestrelNativeError> failure(TakeScriptedFailure(__func__));
    nlohmann::json notice = {{"result", failure ? "0" : "1"}};
    if (failure)
        notice["error"] = {{"code", failure->code}, {"reason", failure->reason}, {"domain", failure->domain}};
    else
        Use<Products>()->isFetched = true;
    PostNotice("kestrel.notification.mtx.refreshcatalogfinished", notice.dump());
}

KestrelNativeCatalogItem** KestrelBridge_MTX_getAvailableCatalogItems() {
    const auto products = Use<Products>();
    if (!products->isFetched) return nullptr;
    auto** list =
        static_cast<KestrelNativeCatalogItem**>(std::calloc(products->items.size() + 1, sizeof(void*)));
    for (size_t i = 0; i < products->items.size(); ++i)
        list[i] = new KestrelNativeCatalogItem(products->items[i]);
    return list;
}

char* KestrelBridge_MTXCatalogItem_getSku(KestrelNativeCatalogItem* item) { return NewText(item->sku); }

char* KestrelBridge_MTXCatalogItem_getTitle(KestrelNativeCatalogItem* item) { return NewText(item->title); }

char* KestrelBridge_MTXCatalogItem_getDescription(KestrelNativeCatalogItem* item) {
    return NewText(item->description);
}

float KestrelBridge_MTXCatalogItem_getPriceDecimal(KestrelNativeCatalogItem* item) { return item->price; }

char* KestrelBridge_MTXCatalogItem_getPriceWithCurrencyAndFormat(KestrelNativeCatalogItem* item) {
    const long cents = std::lround(item->price * 100);
    const std::string whole = std::to_string(cents / 100);
    const std::string part = (cents % 100 < 10 ? "0" : "") + std::to_string(cents % 100);
    const std::unique_ptr<char, decltype(&std::free)> language(
        KestrelBridge_ApplicationEnvironment_getApplicationLanguageCode(), &std::free);
    const bool hasComma = !std::strcmp(language.get(), "es") || !std::strcmp(language.get(), "ru");
    return NewText(hasComma ? whole + "," + part + "\u00a0$" : "$" + whole + "." + part);
}

int32_t KestrelBridge_MTXCatalogItem_getItemType(KestrelNativeCatalogItem*) { return kConsumable; }

char* KestrelBridge_MTXCatalogItem_getAdditionalInfo(KestrelNativeCatalogItem*) {
    return NewText(Catalog::kAdditionalInfo);
}

void KestrelBridge_MTXCatalogItem_Dispose(KestrelNativeCatalogItem* item) { delete item; }
}

}  // namespace Kestrel
