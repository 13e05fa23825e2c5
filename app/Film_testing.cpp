#include "app/Film_testing.h"

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <stb/stb_image_resize.h>

#include <algorithm>
#include <climits>
#include <cstdlib>
#include <fstream>
#include <optional>

#include "app/Player.h"
#include "engine/audio/Recording_testing.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"

namespace Tallow {

namespace {

using Engine::Image;

constexpr int kSheetWidth = 1600, kSheetHeight = 1200;

// The digits from 0 to 9. Each octal digit is a row of three dots, from the top.
constexpr int kDigits[] = {075557, 026227, 071747, 071717, 055711, 074717, 074757, 071111, 075757, 075717};
constexpr int kDot = 3;                   // in pixels
constexpr int kCaptionHeight = 7 * kDot;  // a number with a margin of one dot

Image CreateImage(int width, int height) {
    Image image{width, height, {}};
    image.pixels.resize(size_t{4} * width * height);
    return image;
}

template <class AnyImage>
auto PixelAt(AnyImage& image, int x, int y) {
    return image.pixels.begin() + 4 * (ptrdiff_t{y} * image.width + x);
}

// Returns the path of a film's files without their endings.
std::string PathOf(std::string name) {
    std::ranges::replace(name, '/', '-');
    return FilmOption("FOLDER", ".") + '/' + name;
}

Image ScaleDown(const Image& picture, int width) {
    Image small = CreateImage(width, picture.height * width / picture.width);
    stbir_resize_uint8(picture.pixels.data(), picture.width, picture.height, 0, small.pixels.data(),
                       small.width, small.height, 0, 4);
    return small;
}

void Paste(const Image& picture, Image& sheet, int x, int y) {
    for (int row = 0; row < picture.height; ++row)
        std::copy_n(PixelAt(picture, 0, row), 4 * picture.width, PixelAt(sheet, x, y + row));
}

// `x` and `y` are the lower left corner of the caption.
void DrawNumber(int number, Image& sheet, int x, int y) {
    for (const char digit : fmt::format("{:05}", number)) {
        x += kDot;
        for (int dot = 0; dot < 15; ++dot)
            if (kDigits[digit - '0'] >> (14 - dot) & 1)
                for (int row = 0; row < kDot; ++row)
                    std::fill_n(PixelAt(sheet, x + dot % 3 * kDot, y + (5 - dot / 3) * kDot + row), 4 * kDot,
                                255);
        x += 3 * kDot;
    }
}

}  // namespace

std::string FilmOption(const std::string& name, const std::string& fallback) {
    const char* value = std::getenv(("FILM_" + name).c_str());
    return value ? value : fallback;
}

int FilmOption(const std::string& name, int fallback) {
    return std::stoi(FilmOption(name, std::to_string(fallback)));
}

FilmSheets::FilmSheets(const std::string& name, int pictureWidth)
    : _path(PathOf(name)), _pictureWidth(pictureWidth) {}

void FilmSheets::Add(const Image& picture, int number) {
    Image image = picture.width > _pictureWidth ? ScaleDown(picture, _pictureWidth) : picture;
    const int across = std::max(1, kSheetWidth / image.width);
    const int down = std::max(1, kSheetHeight / (image.height + kCaptionHeight));
    if (!_pictures.empty()) {
        const Image& last = _pictures.back().image;
        const bool isSameSize = last.width == image.width && last.height == image.height;
        if (!isSameSize || std::ssize(_pictures) == across * down) Save();
    }
    _pictures.push_back({std::move(image), number});
}

void FilmSheets::Save() {
    if (_pictures.empty()) return;
    const int width = _pictures[0].image.width, height = _pictures[0].image.height + kCaptionHeight;
    const int count = static_cast<int>(_pictures.size());
    const int across = std::min(count, std::max(1, kSheetWidth / width));
    const int down = (count + across - 1) / across;
    Image sheet = CreateImage(across * width, down * height);
    for (int i = 0; i < count; ++i) {
        const int x = i % across * width, y = (down - 1 - i / across) * height;
        Paste(_pictures[i].image, sheet, x, y);
        DrawNumber(_pictures[i].number, sheet, x, y + height - kCaptionHeight);
    }
    for (size_t alpha = 3; alpha < sheet.pixels.size(); alpha += 4)
        sheet.pixels[alpha] = 255;
    sheet.SavePng(
        fmt::format("{}.{:05}-{:05}.png", _path, _pictures.front().number, _pictures.back().number));
    _pictures.clear();
}

namespace {

// Films each test of this program. tools/film explains the options.
class Film final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo& test) override {
        const std::string name =
            FilmOption("NAME", fmt::format("{}.{}", test.test_suite_name(), test.name()));
        _sheets.emplace(name, _pictureWidth);
        _sounds.open(PathOf(name) + ".sounds.txt");
        _speakers.emplace();
        _frame = 0;
        Player::Step = [this](float dt) { Step(dt); };
    }

    void OnTestEnd(const testing::TestInfo&) override {
        _speakers.reset();
        _sounds.close();
        _sheets.reset();
    }

    void Step(float dt) {
        using namespace Engine;
        // Each new Player sets the window to 1280x720. Replace this size with that of the film.
        if (Screen::Width() == 1280 && Screen::Height() == 720) Screen::Resize(_windowWidth, _windowHeight);
        ++_frame;
        if (_frame >= _from && _frame <= _to && _frame % _every == 0)
            _sheets->Add(Hand::TakePicture(dt), _frame);
        else
            Engine::Step(dt);
        for (const std::string& sound : std::exchange(_speakers->events, {}))
            _sounds << fmt::format("{:05} {}\n", _frame, sound);
    }

    const int _from = FilmOption("FROM", 0), _to = FilmOption("TO", INT_MAX);
    const int _every = FilmOption("EVERY", 20), _pictureWidth = FilmOption("WIDTH", 320);
    const std::string _window = FilmOption("WINDOW", "1280x720");
    const int _windowWidth = std::stoi(_window),
              _windowHeight = std::stoi(_window.substr(_window.find('x') + 1));
    std::optional<FilmSheets> _sheets;
    std::optional<Engine::Audio::RecordingDevice> _speakers;
    std::ofstream _sounds;
    int _frame = 0;
};

const bool isFilming = [] {
    if (FilmOption("FOLDER", "").empty()) return false;
    testing::UnitTest::GetInstance()->listeners().Append(new Film);
    return true;
}();

}  // namespace

}  // namespace Tallow
