#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class IGuidGenerator {
  public:
    // Returns an id that nobody else has, such as "3f2b8c1e-9d04-4c7a-b1e6-52a7f0d9c834".
    virtual std::string NewGuid() = 0;
};

class GuidGenerator final : public Larkhill::Object, public IGuidGenerator {
  public:
    std::string NewGuid() override;
};

}  // namespace Tallow
