#pragma once

#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

// Names a resource, without a quantity.
struct InventoryResourceId {
    InventoryResourceType Type = ::InvalidResourceType;
    std::string Value;

    static InventoryResourceId FromItemAlias(std::string alias) { return {::ItemAlias, std::move(alias)}; }
    static InventoryResourceId FromCurrencyAlias(std::string alias) {
        return {::CurrencyAlias, std::move(alias)};
    }
};

}  // namespace Tallow
