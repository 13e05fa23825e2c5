#include "engine/render/Image.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace Engine {
namespace {

TEST(Image, RefusesOtherFormatsThoughTheLibraryCouldReadThem) {
    constexpr std::string_view kPortablePixmap = "P6 1 1 255 rgb";
    EXPECT_THROW(Image::SizeOfPng(kPortablePixmap), std::runtime_error);
    EXPECT_THROW(Image::DecodePng(kPortablePixmap), std::runtime_error);
}

TEST(Image, ReportsAFullDisk) {
    const Image image{1, 1, std::vector<uint8_t>(4)};
    EXPECT_THROW(image.SavePng("/dev/full"), std::runtime_error);
}

}  // namespace
}  // namespace Engine
