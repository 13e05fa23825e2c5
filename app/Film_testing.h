#pragma once

#include <string>
#include <vector>

#include "engine/render/Image.h"

namespace Tallow {

// Return the value of an option of tools/film, such as "EVERY".
std::string FilmOption(const std::string& name, const std::string& fallback);
int FilmOption(const std::string& name, int fallback);

// Saves small pictures on sheets, each with its number above it. The name of a sheet ends with the numbers of
// its first and its last picture, such as NAME.01200-01780.png.
class FilmSheets {
  public:
    FilmSheets(const std::string& name, int pictureWidth);  // wider pictures are scaled down
    FilmSheets(const FilmSheets&) = delete;
    ~FilmSheets() { Save(); }

    void Add(const Engine::Image& picture, int number);

  private:
    struct Picture {
        Engine::Image image;
        int number;
    };

    void Save();

    const std::string _path;  // without the numbers
    const int _pictureWidth;
    std::vector<Picture> _pictures;  // of the next sheet; all have the same size
};

}  // namespace Tallow
