#pragma once

#include "client/content/gameassets/Assets_testing.h"
#include "client/content/localization/LocalizationSteps.h"
#include "client/content/localization/TallowLocalizationManager.h"
#include "engine/platform/DeviceLocale.h"

namespace Tallow {

// The base of tests that use the game's real assets, texts and fonts. The device is set to American English.
class LocalizationTest : public AssetsTest {
  protected:
    LocalizationTest() { Engine::DeviceLocale::Set("en_US"); }

    Larkhill::Injector& Start(const Larkhill::TestModule::Configuration& configure = {}) {
        Larkhill::Injector& injector = AssetsTest::Start([&](Larkhill::TestModule& module) {
            module.Install<LocalizationModule>();
            if (configure) configure(module);
        });
        Initialize<BuiltinTranslationInitializer>();
        Initialize<BundledLocalizationInitializer>();
        Initialize<OTALocalizationInitializer>();
        return injector;
    }

    // A test can add texts of its own: Texts().AddOrUpdateStrings({{"ID", "text"}}).
    static TallowLocalizationManager& Texts() { return Get<TallowLocalizationManager>(); }
};

}  // namespace Tallow
