#include "client/foundation/util/GuidGenerator.h"

#include <fmt/format.h>

#include <random>

namespace Tallow {

std::string GuidGenerator::NewGuid() {
    std::random_device random;  // from the system, so that each device gets different numbers
    uint32_t a = random(), b = random(), c = random(), d = random();
    b = (b & 0xFFFF0FFF) | 0x4000;      // version 4: a random id
    c = (c & 0x3FFFFFFF) | 0x80000000;  // the variant of RFC 9562
    return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:04x}{:08x}", a, b >> 16, b & 0xFFFF, c >> 16,
                       c & 0xFFFF, d);
}

}  // namespace Tallow
