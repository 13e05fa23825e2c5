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

TEST(StoredTexture, TakesItsMemoryOnceWhateverGapIsInTheHeap) {
    constexpr int kWidth = 2048, kHeight = 1030, kBytes = 5 * kWidth * kHeight;
    const Offscreen screen;
    const std::string file =
        StoredPixels::Pack({kWidth, kHeight, std::vector<uint8_t>(4 * kWidth * kHeight)});
    std::vector<std::unique_ptr<StoredTexture>> textures;
    const auto load = [&] {
        textures.push_back(std::make_unique<StoredTexture>(StoredPixels(file)));
        while (textures.back()->MakePiece()) {
        }
    };
    load();  // from now on, malloc takes large blocks from the heap, too

    std::vector<std::unique_ptr<char[]>> blocks;
    // The first gap is too small for the texture, the second is too small to align it, and the third is not.
    for (int gap : {kBytes + 10'000, kBytes + 20'580, kBytes + 50'000}) {
        for (int i = 0; i < 4; ++i)
            blocks.push_back(std::make_unique_for_overwrite<char[]>(gap));
        blocks.end()[-2].reset();
        malloc_trim(0);

        const double before = ResidentBytes();
        load();
        EXPECT_LT(ResidentBytes() - before, 1.5 * kBytes) << gap;
    }
}

}  // namespace
}  // namespace Engine
