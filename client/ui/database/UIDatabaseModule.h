#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// Steps of the boot that load the assets UIMetaData and GlobalColorConfig. If an asset is missing, its step
// never ends.
class UIDatabaseInitializer final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

class GlobalColorConfigLoader final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

class UIDatabaseModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
