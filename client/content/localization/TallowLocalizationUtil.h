#pragma once

#include <optional>
#include <vector>

#include "client/content/gameassets/AssetSet.h"
#include "client/content/localization/Language.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

class ILocalPrefs;
class INamedValueService;

// Knows which languages the game offers, which one the player has chosen, and how the assets of each language
// are named.
class TallowLocalizationUtil final : public Larkhill::Object {
    INJECTABLE();

  public:
    static constexpr const char* kBootTranslations = "BootTranslations";

    static bool IsSupported(Language language);
    // True if the language is supported, the client's settings enable it, and the catalog has its texts.
    bool IsEnabledGameLanguage(Language language) const;
    std::vector<Language> GetEnabledGameLanguages() const;  // English is the last

    std::optional<Language> TryGetUserPreferredLanguage() const;
    void SetUserLanguagePreference(Language language);

    static std::string GetStringIdForLanguageRepresentation(Language language);
    static std::pair<std::string, std::string> GetLocaleAndCountryForVantorLogin(
        Language language);  // such as "EN" and "US"

    static std::string GetAssetName(Language language, std::string_view name);  // "loc.en-US.NAME"
    static AssetSet GetAssetSetForLanguage(Language language);
    static Language GetBundledLanguage(Language language);  // the language whose fonts `language` uses

  private:
    INamedValueService* _namedValueService = nullptr;
    ILocalPrefs* _localPrefs = nullptr;
};

}  // namespace Tallow
