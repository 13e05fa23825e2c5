#include "engine/render/StoredTexture.h"

#include <gtest/gtest.h>
#include <malloc.h>
#include <unistd.h>

#include <fstream>

#include "engine/render/Offscreen.h"

namespace Engine {
namespace {

double ResidentBytes() {
    double size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;
    return resident * getpagesize();
}

TEST(StoredTexture, FillsAGapInTheHeapWithoutTakingItsMemoryTwice) {
    constexpr int kWidth = 2048, kHeight = 1030, kBytes = 5 * kWidth * kHeight;
    const Offscreen screen;
    const std::string file =
        StoredPixels::Pack({kWidth, kHeight, std::vector<uint8_t>(4 * kWidth * kHeight)});
    const auto load = [&] {
        auto texture = std::make_unique<StoredTexture>(StoredPixels(file));
        while (texture->MakePiece()) {
        }
        return texture;
    };
    load();  // from now on, the heap also has the large blocks

    // Leave a gap in the heap that is a little larger than the texture.
    auto gap = std::make_unique_for_overwrite<char[]>(kBytes + 50'000);
    const auto next = std::make_unique_for_overwrite<char[]>(kBytes);
    gap.reset();
    malloc_trim(0);

    const double before = ResidentBytes();
    const auto texture = load();
    EXPECT_LT(ResidentBytes() - before, 1.5 * kBytes);
}

}  // namespace
}  // namespace Engine
