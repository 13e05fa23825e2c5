#include "sim/core/runtime/MtRandom.h"

#include <gmock/gmock.h>
#include <limits>
#include <vector>

namespace TallowSimCoreLib::Game {
namespace {

constexpr int32_t kLowest = std::numeric_limits<int32_t>::min();
constexpr int32_t kHighest = std::numeric_limits<int32_t>::max();

std::vector<int32_t> Draw(MtRandom& random, int count, int32_t min, int32_t max) {
    std::vector<int32_t> draws;
    for (int i = 0; i < count; ++i)
        draws.push_back(random.Next(min, max));
    return draws;
}

// Draws with the highest maximum, so that each result is the absolute value of one 32-bit word of the
// generator.
std::vector<int32_t> DrawWidely(MtRandom& random, int count) { return Draw(random, count, 0, kHighest); }

TEST(MtRandom, GivesTheSequenceThatRecordedBattlesRelyOn) {
    // The generator's first three words are 0x0F61F82A, 0x844D426F and 0x292CD280. Next takes them as signed
    // numbers and returns their absolute values, so the second result differs.
    MtRandom random(1);
    EXPECT_THAT(DrawWidely(random, 3), testing::ElementsAre(0x0F61F82A, 0x7BB2BD91, 0x292CD280));
    DrawWidely(random, 621);
    // The generator has 624 words, and renews them when all have been used. 624 numbers have been drawn by
    // now, so these two come from the renewed words.
    EXPECT_THAT(DrawWidely(random, 2), testing::ElementsAre(0x1D27E7BC, 0x33B80F13));

    random.ResetWithNewSeed(1);
    EXPECT_THAT(Draw(random, 5, 0, 100), testing::ElementsAre(62, 5, 28, 53, 40));
    random.ResetWithNewSeed(1);
    EXPECT_THAT(Draw(random, 5, 5, 2), testing::ElementsAre(5, 7, 5, 5, 7));
}

TEST(MtRandom, ContinuesFromAnyNumberOfDraws) {
    for (int drawn : {0, 1, 623, 624, 625, 1248, 1249}) {
        MtRandom original(77), restored;
        DrawWidely(original, drawn);
        restored.SetFromSeedAndCallCount(77, drawn);
        EXPECT_EQ(restored.CallCount(), original.CallCount());
        EXPECT_EQ(DrawWidely(restored, 700), DrawWidely(original, 700)) << drawn;
    }
}

TEST(MtRandom, DrawsEvenIfTheRangeHasOneNumber) {
    MtRandom random(1);
    EXPECT_EQ(random.Next(7, 7), 7);
    EXPECT_EQ(random.Next(0), 0);
    EXPECT_EQ(random.Next(kLowest, kHighest), kLowest);
    EXPECT_EQ(random.CallCount(), 3u);
}

TEST(MtRandom, KeepsTheWholeSeedButUsesBits1To31) {
    MtRandom one(1), wide(0xABCD'0000'0000);
    EXPECT_EQ(DrawWidely(one, 10), DrawWidely(wide, 10));
    EXPECT_EQ(wide.Seed(), 0xABCD'0000'0000u);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
