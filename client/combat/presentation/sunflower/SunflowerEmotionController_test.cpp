#include "client/combat/presentation/sunflower/SunflowerEmotionController.h"

#include <gtest/gtest.h>

namespace Tallow {

TEST(SunflowerEmotions, TheMostUrgentMoodShowsForItsLongestDuration) {
    const SunflowerEmotionMapping scared{HostMood::Scared, {}, 1}, happy{HostMood::Happy, {}, 2};
    SunflowerEmotionController moods;
    auto after = [&](float seconds) {
        moods.UpdateFromGameTimer(seconds);
        return moods.DetermineCurrentEmotionAndRemoveComplete();
    };
    moods.QueuePermanentEmotion(happy);
    moods.QueueEmotion(happy, 1);
    moods.QueueEmotion(scared, 3);
    moods.QueueEmotion(scared, 1);

    EXPECT_EQ(after(2), HostMood::Scared);
    EXPECT_EQ(after(1), HostMood::Happy);
    moods.RemoveEmotion(HostMood::Happy);
    EXPECT_EQ(after(0), HostMood::Default);
}

}  // namespace Tallow
