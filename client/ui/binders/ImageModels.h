#pragma once

#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// The two parts of a sprite's address: "atlas.ui.coin" is "coin" in "atlas.ui".
struct ImageName {
    std::string Atlas, Image;

    // Splits the full name at its second dot. Returns two empty parts if the name has fewer than two dots.
    // Ignores a third dot and everything after it.
    static ImageName ParseFullImageName(std::string_view fullName);
};

// A model that tells an ImageBinder which sprite to show. Its value is the sprite's address.
class SimpleImageModel final : public StringModel {
  public:
    static ModelRef<SimpleImageModel> Create(std::string_view name, std::string_view fullName = {}) {
        return NewModel<SimpleImageModel>(name, fullName);
    }
    explicit SimpleImageModel(std::string_view name, std::string_view fullName = {})
        : StringModel(name, fullName), _parts(ImageName::ParseFullImageName(fullName)) {}
    SimpleImageModel(std::string_view name, std::string_view value, std::string atlasName,
                     std::string imageName)
        : StringModel(name, value), _parts{std::move(atlasName), std::move(imageName)} {}

    const std::string& GetAtlasName() const { return _parts.Atlas; }
    const std::string& GetImageName() const { return _parts.Image; }

    void OnPropertyChanged(std::string_view propertyName = {}) override;

  private:
    ImageName _parts;
};

// A model for widgets that show a portrait. Its only child is the image "Portrait".
class SimpleProtraitProviderModel final : public TallowModelBase {
  public:
    SimpleProtraitProviderModel(std::string_view name, std::string_view fullSpriteName);
};

// A sprite with a colour map, which is another sprite.
class ColorMapImageModel final : public TallowModelBase {
  public:
    ColorMapImageModel(std::string_view name, std::string_view imageFullName,
                       std::string_view colorMapFullName)
        : TallowModelBase(name), _imageFullName(imageFullName), _colorMapFullName(colorMapFullName) {}

    ImageName Image() const { return ImageName::ParseFullImageName(_imageFullName); }
    ImageName ColorMap() const { return ImageName::ParseFullImageName(_colorMapFullName); }

    // Both functions store a new address. They ignore an empty text.
    void SetImage(std::string_view value) { Store(_imageFullName, value, "ImageName"); }
    void SetColorMap(std::string_view value) { Store(_colorMapFullName, value, "ColorMapName"); }

  private:
    void Store(std::string& field, std::string_view value, std::string_view propertyName);

    std::string _imageFullName, _colorMapFullName;
};

}  // namespace Tallow
