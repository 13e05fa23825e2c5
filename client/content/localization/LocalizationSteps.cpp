#include "client/content/localization/LocalizationSteps.h"

#include "client/content/localization/CompactNumberFormatManager.h"
#include "client/content/localization/CultureInfoOverride.h"
#include "client/content/localization/FontManager.h"
#include "client/content/localization/ILocalizationDebugConfiguration.h"
#include "client/content/localization/TallowLocalizationManager.h"
#include "client/content/localization/TallowLocalizationUtil.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"

namespace Tallow {

INJECT_FIELDS(LocalizationStep, Larkhill::Object, _localizationManager, _fontManager, _assetManager,
              _gameEventManager)

void LocalizationStep::LoadBundledStringsAndFont(Larkhill::Callback<> onLoaded) {
    _localizationManager->EvaluateCurrentLanguage();
    _localizationManager->LoadBundledStrings(
        [this, onLoaded = std::move(onLoaded)]() mutable { LoadBundledFont(std::move(onLoaded)); });
}

void LocalizationStep::LoadBundledFont(Larkhill::Callback<> onLoaded) {
    _fontManager->LoadBundledFont([this, onLoaded = std::move(onLoaded)]() mutable {
        _gameEventManager->Broadcast(GameEvents::Fonts::BundledFontLoaded);
        onLoaded();
    });
}

void BuiltinTranslationInitializer::Initialize(Larkhill::Callback<> onInitialized) {
    _localizationManager->EvaluateCurrentLanguage();
    _localizationManager->LoadBuiltinStrings();
    onInitialized();
}

void BundledLocalizationInitializer::Initialize(Larkhill::Callback<> onInitialized) {
    LoadBundledStringsAndFont(std::move(onInitialized));
}

void OTALocalizationInitializer::Initialize(Larkhill::Callback<> onInitialized) {
    _localizationManager->EvaluateCurrentLanguage();
    auto loadStrings = [this, onInitialized = std::move(onInitialized)]() mutable {
        _localizationManager->LoadOTAStrings(std::move(onInitialized));
        _fontManager->StartBackgroundOtaFontDownload();
    };
    // Loads the CultureInfoOverride before the texts. When the texts arrive, all labels are refreshed, and
    // the CultureInfoOverride decides how the numbers in them are written.
    _assetManager->GetAssets(
        TallowLocalizationUtil::GetAssetSetForLanguage(_localizationManager->CurrentLanguage()),
        [this, loadStrings = std::move(loadStrings)](ResourceCollection set) mutable {
            TakeCultureInfoOverride(set);
            set.ReleaseAll();
            loadStrings();
        });
}

void OTALocalizationInitializer::TakeCultureInfoOverride(const ResourceCollection& languageSet) {
    const Language language = _localizationManager->CurrentLanguage();
    const ResourceHandle found =
        languageSet.GetFirst(TallowLocalizationUtil::GetAssetName(language, "CultureInfoOverride"));
    _localizationManager->SetCultureInfoOverride(found.Resource<CultureInfoOverride>());
    if (language == Language::SpainSpanish && !found)
        TallowLog::Error(LogCategory::Localization,
                         "Failed to load CultureInfoOverride mapping asset. Missing asset when " +
                             _localizationManager->CurrentLocale() +
                             " is set as a language that needs culture info overrides. This will cause TSLOL "
                             "related issues!");
}

void LanguageThrottleChangeHandler::Initialize(Larkhill::Callback<> onInitialized) {
    if (_localizationManager->CurrentLanguage() != _localizationManager->CheckUserOrDeviceLanguage())
        return LoadBundledStringsAndFont(std::move(onInitialized));
    LoadBundledFont({});
    onInitialized();
}

void LocalizationModule::Configure() {
    BindInterfaceFromTo<ILocalizationManager, TallowLocalizationManager>()
        .AndShareBindingWith<TallowLocalizationManager>()
        .AndShareBindingWith<IPlayerLanguage>();
    BindInterfaceFromTo<ILocalizationDebugConfiguration, NullLocalizationDebugConfiguration>();
    BindConcreteType<TallowLocalizationUtil>();
    BindConcreteType<FontManager>();
    BindConcreteType<CompactNumberFormatManager>();
    BindConcreteType<BuiltinTranslationInitializer>();
    BindConcreteType<BundledLocalizationInitializer>();
    BindConcreteType<OTALocalizationInitializer>();
    BindConcreteType<LanguageThrottleChangeHandler>();
}

}  // namespace Tallow
