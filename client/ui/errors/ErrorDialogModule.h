#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds what the error router needs to show an error: the translated texts and the popup.
class ErrorDialogModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
