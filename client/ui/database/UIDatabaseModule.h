#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// The boot's steps that load the UI's two assets. Without its asset a step never ends.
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
