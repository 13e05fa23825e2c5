#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the asset manager and the boot's steps for assets.
class GameResourcesModule final : public Larkhill::Module {
  protected:
    void Configure() override;
};

}  // namespace Tallow
