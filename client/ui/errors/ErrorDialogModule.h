#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Gives the error router its texts and its popup.
class ErrorDialogModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
