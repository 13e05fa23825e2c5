#include "engine/render/Image.h"

#include <stb/stb_image.h>
#include <stb/stb_image_write.h>

#include <fstream>
#include <stdexcept>

namespace Engine {

namespace {

[[noreturn]] void FailToRead(const std::string& what) {
    throw std::runtime_error("Can't read " + what + ": " + stbi_failure_reason());
}

void TakePixels(Image& image, uint8_t* loaded, const std::string& what) {
    if (!loaded) FailToRead(what);
    image.pixels.assign(loaded, loaded + size_t{4} * image.width * image.height);
    stbi_image_free(loaded);
}

// Returns the bytes in the type that the image library takes. Throws if they are no PNG: images also come
// from the web, and must not reach the library's decoders for other formats.
const uint8_t* BytesOf(std::string_view png) {
    if (!png.starts_with("\x89PNG\r\n\x1a\n")) throw std::runtime_error("Can't read a picture: it is no PNG");
    return reinterpret_cast<const uint8_t*>(png.data());
}

}  // namespace

std::pair<int, int> Image::SizeOfPng(std::string_view png) {
    int width, height;
    if (!stbi_info_from_memory(BytesOf(png), png.size(), &width, &height, nullptr)) FailToRead("a picture");
    return {width, height};
}

Image Image::DecodePng(std::string_view png) {
    Image image;
    stbi_set_flip_vertically_on_load_thread(true);
    TakePixels(image,
               stbi_load_from_memory(BytesOf(png), png.size(), &image.width, &image.height, nullptr, 4),
               "a picture");
    return image;
}

Image Image::LoadPng(const std::filesystem::path& file) {
    Image image;
    stbi_set_flip_vertically_on_load_thread(true);
    TakePixels(image, stbi_load(file.c_str(), &image.width, &image.height, nullptr, 4),
               "the picture " + file.string());
    return image;
}

void Image::SavePng(const std::filesystem::path& file) const {
    stbi_flip_vertically_on_write(true);
    // Filter 2 compares each row with the one before. Trying all five filters for each row would take longer.
    stbi_write_force_png_filter = 2;
    std::ofstream output(file, std::ios::binary);
    const auto write = [](void* stream, void* bytes, int size) {
        static_cast<std::ofstream*>(stream)->write(static_cast<const char*>(bytes), size);
    };
    if (!stbi_write_png_to_func(write, &output, width, height, 4, pixels.data(), 4 * width) ||
        !output.flush())
        throw std::runtime_error("Can't write the picture " + file.string());
}

Color Image::At(int x, int y) const {
    const uint8_t* pixel = &pixels.at(4 * (size_t(y) * width + x));
    return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f};
}

}  // namespace Engine
