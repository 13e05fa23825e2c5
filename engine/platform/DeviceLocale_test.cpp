#include "engine/platform/DeviceLocale.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(DeviceLocale, HasTheLanguageOfTheDesktopAndTheCountryOfTheLocale) {
    const struct {
        const char *languages, *locale, *expected;
    } cases[] = {
        {"", "es_ES", "es_ES"},         {"es:en", "en_US", "es_US"}, {"ru_RU.UTF-8:en", "en_US", "ru_US"},
        {"en_US:en", "de_DE", "en_DE"}, {"es", "en", "es"},          {"es:en", "", ""}};
    for (const auto& [languages, locale, expected] : cases)
        EXPECT_EQ(DeviceLocale::Prefer(languages, locale), expected) << languages << ", " << locale;
}

}  // namespace
}  // namespace Engine
