#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// The step of the full boot (`--full`) that initializes the live-ops service and its ads. The
// LagoonDataSource must be initialized before it.
class LagoonInitialization final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

class LagoonModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
