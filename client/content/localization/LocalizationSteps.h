#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class FontManager;
class GameEventManager;
class IAssetManager;
class ILocalizationManager;
class ResourceCollection;

// The base of the boot's steps for texts and fonts. If a file fails to load, the player is asked to retry,
// and the step goes on waiting for the file.
class LocalizationStep : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  protected:
    void LoadBundledStringsAndFont(Larkhill::Callback<> onLoaded);
    void LoadBundledFont(Larkhill::Callback<> onLoaded);

    ILocalizationManager* _localizationManager = nullptr;
    FontManager* _fontManager = nullptr;
    IAssetManager* _assetManager = nullptr;
    GameEventManager* _gameEventManager = nullptr;
};

// Runs before the asset system starts. Chooses the language, and loads the few texts that are needed until
// then.
class BuiltinTranslationInitializer final : public LocalizationStep {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

// Runs once the asset system has started. Loads the texts of the boot, and the fonts. From then on, labels
// show texts.
class BundledLocalizationInitializer final : public LocalizationStep {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

// Loads all texts that BuiltinTranslationInitializer and BundledLocalizationInitializer do not load, and the
// language's CultureInfoOverride if it has one. Then starts the download of the fallback fonts, if the
// client's settings allow it. The full boot runs this step after the ContentVersionUpdater.
class OTALocalizationInitializer final : public LocalizationStep {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void TakeCultureInfoOverride(const ResourceCollection& languageSet);
};

// A step of the full boot that runs when the server's settings have arrived. If these settings require
// another language, for example because they disable the current one, this step loads the other language.
class LanguageThrottleChangeHandler final : public LocalizationStep {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

class LocalizationModule final : public Larkhill::Module {
  protected:
    void Configure() override;
};

}  // namespace Tallow
