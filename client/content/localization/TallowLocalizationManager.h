#pragma once

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/text/FastStringComparer.h"
#include "client/network/http/IPlayerLanguage.h"

namespace Tallow {

class GameEventManager;
class IAssetManager;
class ILocalizationDebugConfiguration;
class INamedValueService;
class TallowLocalizationUtil;

// Holds the texts of one language for one boot. When a source is loaded, its texts replace the earlier ones
// with the same ids.
class TallowLocalizationManager final : public Larkhill::Object,
                                        public ILocalizationManager,
                                        public IPlayerLanguage {
    INJECTABLE();

  public:
    void AddOrUpdateStrings(const StringMap<std::string>& strings);

    bool IsReady() const override { return !_locStrings.empty() && _bundledFontIsLoaded; }
    std::string Translate(std::string_view id, const LocParameters& parameters = {}) const override;
    std::string TranslateStringAndParams(std::string_view id, const LocParameters& parameters) const override;
    bool HasTranslation(std::string_view id) const override { return _locStrings.contains(id); }

    using ILocalizationManager::LocalizeNumber;
    std::string LocalizeNumber(int64_t value) const override;
    std::string LocalizeNumber(float value, std::string_view format) const override;
    std::string LocalizeNumber(double value) const override;
    std::string LocalizeInteger(std::string_view format, int64_t value) const override;
    std::string LocalizeTime(TimeSpan span) const override;
    std::string LocalizeDate(DateTime date) const override { return _culture.FormatShortDate(date); }
    std::string LocalizeCurrency(double amount) const override { return *_culture.FormatNumber(amount, "c"); }

    Language CurrentLanguage() const override { return _currentLanguage; }
    const std::string& CurrentLocale() const override { return _culture.Name; }
    const Culture& CurrentCultureInfo() const override { return _culture; }
    const CultureInfoOverride* GetCultureInfoOverride() const override { return _cultureInfoOverride.get(); }
    void SetCultureInfoOverride(std::shared_ptr<const CultureInfoOverride> cultureOverride) override;

    Language CheckUserOrDeviceLanguage() const override;
    void EvaluateCurrentLanguage() override;
    void SetUserLanguagePreference(Language language) override;
    void LoadBuiltinStrings() override;
    void LoadBundledStrings(Larkhill::Callback<> onMerged) override;
    void LoadOTAStrings(Larkhill::Callback<> onMerged) override;
    void ForceRefresh() override { LocalizationChanged(CurrentLocale()); }

  protected:
    void PostConstruct() override;

  private:
    std::string GetLocalizedString(std::string_view id) const;
    LocParameter ReadInlineParameter(const std::string& piece) const;
    void LoadStringsFromAssetBundle(std::initializer_list<const char*> files, Larkhill::Callback<> onMerged);
    void OnBundledFontLoaded();

    ILocalizationDebugConfiguration* _localizationDebugConfiguration = nullptr;
    IAssetManager* _assetManager = nullptr;
    INamedValueService* _namedValueService = nullptr;
    TallowLocalizationUtil* _localizationUtil = nullptr;
    GameEventManager* _gameEventManager = nullptr;

    StringMap<std::string> _locStrings;
    Language _currentLanguage = Language::English;
    Culture _culture;
    std::shared_ptr<const CultureInfoOverride> _cultureInfoOverride;
    bool _bundledFontIsLoaded = false;
};

}  // namespace Tallow
