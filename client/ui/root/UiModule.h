#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The services of the screens. The boot scene binds four components: UIRootBehaviour and ScrimProvider from
// "prefab.ui_Root", and NavigationRoot and TallowNavigationBehaviour from the navigation file.
class UiModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
