#include "client/foundation/modules/ComponentModule.h"

#include "client/foundation/injection/New.h"
#include "client/foundation/lifecycle/DestroyOnResetContainer.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

void ComponentModule::InjectAll() {
    Object().Add<DestroyOnResetContainer>();
    Object().SetActive(true);
    for (const auto& component : _components)  // also components that are still inactive
        if (component) Larkhill::Inject(*component);
}

void ComponentModule::LogMissing(const std::string& type) {
    TallowLog::Error(LogCategory::Boot, "Could not find Component " + type);
}

}  // namespace Tallow
