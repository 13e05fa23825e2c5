#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class FontManager;
class GameEventManager;
class IAssetManager;
class ILocalizationManager;
class ResourceCollection;

// The base of the boot's steps for texts and fonts. A step never ends if its files fail to load.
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

// Runs beside BundledLocalizationInitializer. Loads all other texts and the culture's override, and starts
// the download of the fallback fonts.
class OTALocalizationInitializer final : public LocalizationStep {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void TakeCultureInfoOverride(const ResourceCollection& languageSet);
};

// A step of the full boot, after the server's overrides. Loads another language if the overrides have
// disabled the current one.
class LanguageThrottleChangeHandler final : public LocalizationStep {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

class LocalizationModule final : public Larkhill::Module {
  protected:
    void Configure() override;
};

}  // namespace Tallow
