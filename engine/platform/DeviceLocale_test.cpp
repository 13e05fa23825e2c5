#include "engine/platform/DeviceLocale.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace Engine {
namespace {

TEST(DeviceLocale, HasTheLanguageOfTheDesktopAndTheCountryOfTheLocale) {
    constexpr const char* kVariables[] = {"LC_ALL", "LC_MESSAGES", "LANG", "LANGUAGE"};
    const struct {
        const char *values[4], *expected;
    } cases[] = {
        {{"", "", "es_ES.UTF-8", ""}, "es_ES"},
        {{"", "", "en_US.UTF-8", "es:en"}, "es_US"},
        {{"", "", "en_US.UTF-8", "ru_RU.UTF-8:en"}, "ru_US"},
        {{"", "", "de_DE@euro", "en_US:en"}, "en_DE"},
        {{"", "", "en", "es"}, "es"},
        {{"", "", "C.UTF-8", "es:en"}, "es"},
        {{"ru_RU.UTF-8", "es_ES.UTF-8", "en_US.UTF-8", ""}, "ru_RU"},
        {{"ru_RU.UTF-8", "", "en_US.UTF-8", "es"}, "es_RU"},
        {{"C", "", "es_ES.UTF-8", "es_ES:es"}, "en"},
        {{"POSIX", "", "es_ES.UTF-8", "es_ES:es"}, "en"},
        {{"", "en_US.UTF-8", "de_DE.UTF-8", ""}, "en_DE"},
        {{"", "C", "de_DE.UTF-8", ""}, "en_DE"},
        {{"", "", "", "es:en"}, ""},
        {{"", "", "ca_ES.UTF-8", "ca:es_ES:en"}, "es_ES"},
        {{"", "", "fr_FR.UTF-8", "fr:de"}, "fr_FR"},
    };
    for (const auto& [values, expected] : cases) {
        std::string environment;
        for (int i = 0; i < 4; ++i) {
            setenv(kVariables[i], values[i], true);
            environment += std::string(kVariables[i]) + "=" + values[i] + " ";
        }
        EXPECT_EQ(DeviceLocale::Read({"ru", "es", "en"}), expected) << environment;
    }
    for (const char* variable : kVariables)
        unsetenv(variable);
}

}  // namespace
}  // namespace Engine
