#include "client/content/localization/TallowLocalizationUtil.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/foundation/text/Unicode.h"
#include "client/namedvalues/INamedValueService.h"
#include "engine/content/Installation.h"

namespace Tallow {

namespace {

constexpr const char* kUserLanguagePreferenceKey = "UserLanguage";

constexpr Language kSupportedLanguages[] = {Language::English,
                                            Language::French,
                                            Language::Italian,
                                            Language::German,
                                            Language::Russian,
                                            Language::BrazilianPortuguese,
                                            Language::Dutch,
                                            Language::Japanese,
                                            Language::Swedish,
                                            Language::InternationalSpanish,
                                            Language::Korean,
                                            Language::TraditionalChinese,
                                            Language::Indonesian,
                                            Language::Malay,
                                            Language::Vietnamese,
                                            Language::MexicanSpanish,
                                            Language::SimplifiedChinese,
                                            Language::Thai,
                                            Language::SpainSpanish};

constexpr Language kLanguagesWithOwnFonts[] = {
    Language::Russian,   Language::Japanese,           Language::SimplifiedChinese,
    Language::Korean,    Language::TraditionalChinese, Language::Thai,
    Language::Vietnamese};

}  // namespace

INJECT_FIELDS(TallowLocalizationUtil, Larkhill::Object, _namedValueService, _localPrefs)

bool TallowLocalizationUtil::IsSupported(Language language) {
    return std::ranges::count(kSupportedLanguages, language) > 0;
}

bool TallowLocalizationUtil::IsEnabledGameLanguage(Language language) const {
    return IsSupported(language) &&
           _namedValueService->IsEnabled("Language" + Larkhill::EnumUtil::ToString(language) + "Enabled") &&
           Engine::Content::Locate(GetAssetName(language, kBootTranslations));
}

std::vector<Language> TallowLocalizationUtil::GetEnabledGameLanguages() const {
    std::vector<Language> languages(std::rbegin(kSupportedLanguages), std::rend(kSupportedLanguages));
    std::erase_if(languages, [this](Language language) { return !IsEnabledGameLanguage(language); });
    return languages;
}

std::optional<Language> TallowLocalizationUtil::TryGetUserPreferredLanguage() const {
    if (!_localPrefs->Shared().HasKey(kUserLanguagePreferenceKey)) return std::nullopt;
    return _localPrefs->Shared().GetEnum(kUserLanguagePreferenceKey, Language::English);
}

// The preference is stored for the device and not for the player, because the boot reads it before it knows
// the player.
void TallowLocalizationUtil::SetUserLanguagePreference(Language language) {
    _localPrefs->Shared().SetEnum(kUserLanguagePreferenceKey, language, true);
}

std::string TallowLocalizationUtil::GetStringIdForLanguageRepresentation(Language language) {
    return "GENERIC_LOCALIZED_LANGUAGE_" +
           Vantor::Text::Unicode::ToUpper(Larkhill::EnumUtil::ToString(language));
}

std::pair<std::string, std::string> TallowLocalizationUtil::GetLocaleAndCountryForVantorLogin(
    Language language) {
    if (language == Language::InternationalSpanish) language = Language::MexicanSpanish;
    const std::string locale = Vantor::Text::Unicode::ToUpper(LocalizationHelpers::LocaleOf(language));
    return {locale.substr(0, locale.find('-')), locale.substr(locale.find('-') + 1)};
}

std::string TallowLocalizationUtil::GetAssetName(Language language, std::string_view name) {
    return "loc." + LocalizationHelpers::LocaleOf(language) + "." + std::string(name);
}

AssetSet TallowLocalizationUtil::GetAssetSetForLanguage(Language language) {
    const std::string name = Larkhill::EnumUtil::ToString(language);
    if (const auto* set = NamesOf(AssetSet()).Find(name)) return AssetSet(set->value);
    TallowLog::Error(LogCategory::Localization,
                     "Failed to get asset set for " + name + ". Please check the spelling of the AssetSet.");
    return AssetSet::Unknown;
}

Language TallowLocalizationUtil::GetBundledLanguage(Language language) {
    if (!IsSupported(language))
        TallowLog::Exception(LogCategory::Localization,
                             std::invalid_argument("Unable to find bundled font for unsupported language " +
                                                   Larkhill::EnumUtil::ToString(language)));
    return std::ranges::count(kLanguagesWithOwnFonts, language) ? language : Language::English;
}

}  // namespace Tallow
