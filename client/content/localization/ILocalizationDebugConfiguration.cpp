#include "client/content/localization/ILocalizationDebugConfiguration.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/EnumUtil.h"

namespace Tallow {

std::string NullLocalizationDebugConfiguration::GetDebugStringForMissingLocalization(
    std::string_view stringId, Language language) const {
    TallowLog::Error(LogCategory::Localization, "Failed to find localization for " + std::string(stringId) +
                                                    " in " + Larkhill::EnumUtil::ToString(language) +
                                                    " in release configuration! This needs to be fixed.");
    return "";
}

void NullLocalizationDebugConfiguration::Refuse(const std::string& operation) {
    TallowLog::Exception(
        LogCategory::Localization,
        std::logic_error(operation + " functionality should not be accessible in release builds!"));
}

}  // namespace Tallow
