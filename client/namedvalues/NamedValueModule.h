#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds INamedValueService with its layers, the app settings and the config model. It needs no other module.
// A test tunes a value with injector.Get<ServerNamedValueLayer>()->Ints.SetValue(key, 3).
class NamedValueModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
