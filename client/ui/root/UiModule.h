#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services that screens use, such as those for panels, popups and navigation. Four components of
// the UI are bound by the boot scene instead: UIRootBehaviour and ScrimProvider from "prefab.ui_Root", and
// NavigationRoot and TallowNavigationBehaviour from the navigation file.
class UiModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
