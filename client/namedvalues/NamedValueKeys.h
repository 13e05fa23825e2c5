#pragma once

#include <string_view>

// The keys of all named values. Each row of the included lists defines a key with its default. Here the row
// becomes the key's constant; NamedValueProvider.cpp reads the default.
namespace Tallow {

#define KEY(name, ...) inline constexpr std::string_view name = #name;

namespace NamedBools {
#include "client/namedvalues/NamedBools.inc"
}
namespace NamedFloats {
#include "client/namedvalues/NamedFloats.inc"
}
namespace NamedInts {
#include "client/namedvalues/NamedInts.inc"
}
namespace NamedStrings {
#include "client/namedvalues/NamedStrings.inc"
}
namespace NamedThrottles {
#include "client/namedvalues/NamedThrottles.inc"
}
namespace NamedThrottles::Bonuses {
#include "client/namedvalues/NamedBonusThrottles.inc"
}

#undef KEY

}  // namespace Tallow
