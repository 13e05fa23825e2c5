#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The services of the screens. The boot scene binds the components of "prefab.ui_Root", UIRootBehaviour and
// ScrimProvider, and those of the navigation file, NavigationRoot and TallowNavigationBehaviour.
class UiModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
