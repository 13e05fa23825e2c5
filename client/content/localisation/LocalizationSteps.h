#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class FontManager;
class GameEventManager;
class IAssetManager;
class ILocalizationManager;
class ResourceCollection;

// What the boot's steps for texts and fonts have in common. One whose files fail to load never ends.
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

// Before the asset system: settles the language, and takes the few texts that are needed by then.
class BuiltinTranslationInitializer final : public LocalizationStep {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

// After it: the texts of the boot, and the fonts. From here on labels show texts.
class BundledLocalizationInitializer final : public LocalizationStep {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

// Beside that: all other texts and the culture's override. It also starts the fallback fonts.
class OTALocalizationInitializer final : public LocalizationStep {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void TakeCultureInfoOverride(const ResourceCollection& languageSet);
};

// For the older boot, after the server's overrides: they may have switched the language off.
class LanguageThrottleChangeHandler final : public LocalizationStep {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

class LocalizationModule final : public Larkhill::Module {
  protected:
    void Configure() override;
};

}  // namespace Tallow
