#pragma once

#include <cstdlib>

namespace Tallow {

inline int FromEnvironment(const char* name, int fallback) {
    return std::getenv(name) ? std::atoi(std::getenv(name)) : fallback;
}

}  // namespace Tallow
