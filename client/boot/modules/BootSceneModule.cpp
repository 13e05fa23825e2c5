#include "client/foundation/modules/ComponentModule.h"
#include "client/ui/layers/Scrims.h"
#include "client/ui/root/UIRoot.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Binds the services that are components in the boot scene.
class BootSceneModule final : public ComponentModule {
    void Configure() override {
        InstallComponent<ScrimProvider>();
        InstallComponent<UIRootBehaviour>();
        InstallComponent<NavigationRoot>();
        InstallComponent<TallowNavigationBehaviour>();
    }
};
AUTHORED(BootSceneModule);

}  // namespace Tallow
