#pragma once

#include <cstdint>
#include <string>

namespace Tallow {

// An amount of a currency, with what the game data says of that currency.
struct CurrencyInfo {
    CurrencyInfo(std::string alias, int64_t balance);

    std::string Id, Alias, Icon;
    int64_t Balance = 0, Cap = 0;
};

}  // namespace Tallow
