#include "client/debug/game/content/LocalizationDebugging.h"

#include <fmt/format.h>

#include "client/content/localization/ILocalizationManager.h"
#include "client/content/localization/TallowLocalizationUtil.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/foundation/util/EnumUtil.h"

namespace Tallow {

INJECT_FIELDS(LocalizationDebugConfiguration, Larkhill::Object, _localizationManager)

std::optional<std::string> LocalizationDebugConfiguration::TryGetDebugStringForAvailableLocalization(
    std::string_view stringId, std::string_view localizedText) const {
    if (_shouldShowStringId) return fmt::format("{} ||| {}", stringId, localizedText);
    return fmt::format("{0}{1}{0}", _padding, localizedText);
}

std::string LocalizationDebugConfiguration::GetDebugStringForMissingLocalization(std::string_view stringId,
                                                                                 Language language) const {
    return fmt::format("!# MISSING: {} ({}) #!", stringId, Larkhill::EnumUtil::ToString(language));
}

void LocalizationDebugConfiguration::SetLanguage(Language language) {
    _localizationManager->SetUserLanguagePreference(language);
    Larkhill::Service<ILifecycleController>().SoftReboot(SoftRebootReason::LanguageChanged,
                                                         Larkhill::EnumUtil::ToString(language));
}

void LocalizationDebugConfiguration::ToggleShowStringId() {
    _padding.clear();
    _shouldShowStringId ^= true;
    _localizationManager->ForceRefresh();
}

void LocalizationDebugConfiguration::PadStringWithCharacters(int32_t padding) {
    _shouldShowStringId = false;
    _padding.clear();
    if (padding / 2 < 0)
        throw std::invalid_argument(fmt::format("A padding of {} is less than none", padding));
    _padding.assign(padding / 2, '#');
    _localizationManager->ForceRefresh();
}

INJECT_FIELDS(LocalizationDebugManager, Larkhill::Object, _configuration, _localizationManager)

void LocalizationDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Localization;
    namespace EnumUtil = Larkhill::EnumUtil;
    for (const Language language : EnumUtil::GetValuesArray<Language>()) {
        if (!TallowLocalizationUtil::IsSupported(language)) continue;
        Register(this, Paths::GetPathForSetLanguageCheat(EnumUtil::ToString(language)),
                 [this, language] { _configuration->SetLanguage(language); });
    }
    Register(this, Paths::ShowStringId, [this] { _configuration->ToggleShowStringId(); });
    Register(this, Paths::PadStringWithExtraCharacters,
             [this](int32_t padding) { _configuration->PadStringWithCharacters(padding); },
             {.Min = 0, .Max = 100});
    Register(this, Paths::InfoPath, [this] {
        return fmt::format("Language: {}\nLocale: {}",
                           EnumUtil::ToString(_localizationManager->CurrentLanguage()),
                           _localizationManager->CurrentLocale());
    });
}

}  // namespace Tallow
