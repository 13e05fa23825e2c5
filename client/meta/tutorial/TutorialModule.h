#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// Binds the tutorial for new players. The UiModule binds the allow and deny lists, the highlights and the
// targets that the tutorial uses.
class TutorialModule final : public Larkhill::Module {
    void Configure() override;
};

// The boot step that starts the tutorial. Run it after the step that loads the static data.
class TutorialInitialization final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

}  // namespace Tallow
