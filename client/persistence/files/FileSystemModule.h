#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The disk, and all that a persister needs.
class FileSystemModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
