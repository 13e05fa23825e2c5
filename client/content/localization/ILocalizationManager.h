#pragma once

#include <memory>

#include "client/content/localization/Culture.h"
#include "client/content/localization/Language.h"
#include "client/foundation/events/Callback.h"
#include "client/foundation/events/Event.h"

namespace Tallow {

struct CultureInfoOverride;

// Gives the texts of content/texts, and numbers and dates, in the player's language:
//
//     _localization->Translate("SHOP_TITLE");
//     _localization->Translate("LEVEL_NUMBER", {_localization->LocalizeNumber(level)});
//     _localization->Translate("LEVEL_NUMBER:12");  // parameters in the id: numbers, "texts" and other ids
//
// If a text is missing, this is logged, and the functions return an empty text.
class ILocalizationManager {
  public:
    Larkhill::Event<const std::string&>
        LocalizationChanged;  // raised with the locale when texts or fonts have been loaded

    virtual bool IsReady() const = 0;  // true once texts and their fonts are loaded

    virtual std::string Translate(std::string_view id, const LocParameters& parameters = {}) const = 0;
    // Like Translate, but first converts the parameters. A string parameter is an id, and is replaced by its
    // text. 32-bit integers and reals are written as LocalizeNumber does.
    virtual std::string TranslateStringAndParams(std::string_view id,
                                                 const LocParameters& parameters) const = 0;
    virtual bool HasTranslation(std::string_view id) const = 0;

    std::string LocalizeNumber(int32_t value) const { return LocalizeNumber(int64_t{value}); }
    virtual std::string LocalizeNumber(int64_t value) const = 0;
    virtual std::string LocalizeNumber(float value, std::string_view format) const = 0;
    // Writes at most two decimals. Returns an empty text for 0. Uses the number format of the device, not
    // that of the game's language.
    virtual std::string LocalizeNumber(double value) const = 0;
    virtual std::string LocalizeInteger(std::string_view format, int64_t value) const = 0;
    virtual std::string LocalizeTime(TimeSpan span) const = 0;  // hours, minutes and seconds: "25:01:01"
    virtual std::string LocalizeDate(DateTime date) const = 0;
    virtual std::string LocalizeCurrency(double amount) const = 0;

    virtual Language CurrentLanguage() const = 0;
    virtual const std::string& CurrentLocale() const = 0;
    virtual const Culture& CurrentCultureInfo() const = 0;
    virtual const CultureInfoOverride* GetCultureInfoOverride() const = 0;
    virtual void SetCultureInfoOverride(std::shared_ptr<const CultureInfoOverride> cultureOverride) = 0;

    // ---- For the boot and the language screen

    virtual Language CheckUserOrDeviceLanguage() const = 0;
    virtual void EvaluateCurrentLanguage() = 0;
    virtual void SetUserLanguagePreference(Language language) = 0;  // takes effect at the next boot
    virtual void LoadBuiltinStrings() = 0;
    virtual void LoadBundledStrings(Larkhill::Callback<> onMerged) = 0;
    virtual void LoadOTAStrings(Larkhill::Callback<> onMerged) = 0;
    virtual void ForceRefresh() = 0;  // raises LocalizationChanged
};

}  // namespace Tallow
