#pragma once

#include <optional>
#include <string>

// Something that is sold for test money: the "Product" of an offer in the store's offer file.
struct KestrelNativeCatalogItem {
    std::string sku, title, description;
    float price = 0;
};

namespace Kestrel::Catalog {

inline constexpr const char* kAdditionalInfo = R"({"localCurrency":"USD"})";

std::optional<KestrelNativeCatalogItem> Find(const std::string& sku);

}  // namespace Kestrel::Catalog
