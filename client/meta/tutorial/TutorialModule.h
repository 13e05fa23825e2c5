#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// The lessons of a new player. The lists, the highlights and the targets are the UiModule's.
class TutorialModule final : public Larkhill::Module {
    void Configure() override;
};

// The boot's step, after the static data.
class TutorialInitialization final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

}  // namespace Tallow
