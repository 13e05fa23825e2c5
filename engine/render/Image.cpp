#include "engine/render/Image.h"

#include <stdexcept>

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>

namespace Engine {

namespace {

[[noreturn]] void FailToRead(const std::filesystem::path& file) {
    throw std::runtime_error("Can't read the picture " + file.string() + ": " + stbi_failure_reason());
}

}  // namespace

std::pair<int, int> Image::SizeOfPng(const std::filesystem::path& file) {
    int width, height;
    if (!stbi_info(file.c_str(), &width, &height, nullptr)) FailToRead(file);
    return {width, height};
}

Image Image::LoadPng(const std::filesystem::path& file) {
    Image image;
    stbi_set_flip_vertically_on_load_thread(true);
    uint8_t* loaded = stbi_load(file.c_str(), &image.width, &image.height, nullptr, 4);
    if (!loaded) FailToRead(file);
    image.pixels.assign(loaded, loaded + size_t{4} * image.width * image.height);
    stbi_image_free(loaded);
    return image;
}

void Image::SavePng(const std::filesystem::path& file) const {
    stbi_flip_vertically_on_write(true);
    if (!stbi_write_png(file.c_str(), width, height, 4, pixels.data(), 4 * width))
        throw std::runtime_error("Can't write the picture " + file.string());
}

Color Image::At(int x, int y) const {
    const uint8_t* pixel = &pixels.at(4 * (size_t(y) * width + x));
    return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f};
}

}  // namespace Engine
