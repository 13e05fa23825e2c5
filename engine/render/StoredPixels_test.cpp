#include "engine/render/StoredPixels.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace Engine {
namespace {

// Returns an image with odd sides, and with more rows than one strip holds.
Image MakePicture() {
    Image picture{1001, 203, {}};
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
            for (int value : {200, x % 256, y, 128})
                picture.pixels.push_back(value);
    return picture;
}

TEST(StoredPixels, ComeBackMultipliedWithACopyOfHalfTheSize) {
    StoredPixels packed(StoredPixels::Pack(MakePicture()));
    EXPECT_EQ(packed.Width(), 1001);
    EXPECT_EQ(packed.Height(), 203);
    Image levels[]{{1001, 203, {}}, {500, 101, {}}};
    while (const auto strip = packed.Next()) {
        auto& pixels = levels[strip->level].pixels;
        EXPECT_EQ(pixels.size(), size_t{4} * strip->y * strip->width);
        pixels.insert(pixels.end(), strip->pixels, strip->pixels + 4 * strip->width * strip->height);
    }
    Image whole = MakePicture();
    MultiplyOpacity(whole);
    EXPECT_EQ(levels[0], whole);
    ASSERT_EQ(levels[1].pixels.size(), 4u * 500 * 101);
    for (auto [x, y] : {std::pair{0, 0}, {50, 100}, {99, 7}}) {
        const uint8_t* pixel = &levels[1].pixels[4 * (y * 500 + x)];
        EXPECT_EQ(pixel[0], 100);
        EXPECT_NEAR(pixel[1], (2 * x + 0.5) / 2, 1) << x;
        EXPECT_NEAR(pixel[2], (2 * y + 0.5) / 2, 1) << y;
        EXPECT_EQ(pixel[3], 128);
    }
}

TEST(StoredPixels, OfADamagedFileAreRefused) {
    const std::string file = StoredPixels::Pack(MakePicture());
    EXPECT_THROW(StoredPixels("PIX1"), std::runtime_error);
    EXPECT_THROW(StoredPixels("X" + file.substr(1)), std::runtime_error);
    std::string spoilt = file;
    spoilt[14] = 0x7f;  // damages the length of the first strip
    for (const std::string& damaged : {file.substr(0, file.size() / 2), spoilt}) {
        StoredPixels packed(damaged);
        EXPECT_THROW(while (packed.Next()), std::runtime_error);
    }
    EXPECT_FALSE(StoredPixels().Next());  // empty pixels, as StoredTexture has them after an error
}

}  // namespace
}  // namespace Engine
