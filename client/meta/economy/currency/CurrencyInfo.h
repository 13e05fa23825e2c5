#pragma once

#include <cstdint>
#include <string>

namespace Tallow {

// An amount of a currency, with the currency's values from the game data.
struct CurrencyInfo {
    CurrencyInfo(std::string alias, int64_t balance);

    std::string Id, Alias, Icon;
    int64_t Balance = 0, Cap = 0;
};

}  // namespace Tallow
