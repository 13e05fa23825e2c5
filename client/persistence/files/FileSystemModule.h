#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the file system and the services that persisters need.
class FileSystemModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
