#include "app/Tour.h"

#include <gtest/gtest.h>

#include "engine/platform/DeviceLocale.h"

namespace Tallow {

// In Spain, the full boot asks for the player's consent in addition to their age.
TEST(Tour, UsesTheDevicesLanguageAndAnswersTheQuestionsForItsCountry) {
    const std::string before = Engine::DeviceLocale::Get();
    Engine::DeviceLocale::Set("es_ES");
    EXPECT_NO_THROW(PlayTour(true));
    Engine::DeviceLocale::Set(before);
}

}  // namespace Tallow
