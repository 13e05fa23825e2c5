#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The asset manager, and the boot's steps around it.
class GameResourcesModule final : public Larkhill::Module {
  protected:
    void Configure() override;
};

}  // namespace Tallow
