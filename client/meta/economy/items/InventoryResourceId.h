#pragma once

#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

// Identifies a resource, such as a currency or an item, without saying how much of it there is.
struct InventoryResourceId {
    InventoryResourceType Type = ::InvalidResourceType;
    std::string Value;

    static InventoryResourceId FromItemAlias(std::string alias) { return {::ItemAlias, std::move(alias)}; }
    static InventoryResourceId FromCurrencyAlias(std::string alias) {
        return {::CurrencyAlias, std::move(alias)};
    }
};

}  // namespace Tallow
