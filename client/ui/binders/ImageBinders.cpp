// Binders that load the atlas which their model names, and show a sprite of it.

#include "client/ui/binders/SpriteBinder.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

class ImageBinder final : public SpriteBinder<SimpleImageModel> {
    void Refresh() override { Load(kSprite, {DataContext()->GetAtlasName(), DataContext()->GetImageName()}); }
    bool IsBlank() const override { return DataContext()->Value().empty(); }
};
AUTHORED(ImageBinder);

class ColorMapImageBinder final : public SpriteBinder<ColorMapImageModel> {
    void Refresh() override {
        Load(kSprite, DataContext()->Image());
        Load(kColorMap, DataContext()->ColorMap());
    }
};
AUTHORED(ColorMapImageBinder);

// An image that keeps the aspect ratio of its sprite. Despite its name, it has no code for colour maps,
// because any UIImage can have a colour map.
class ColorMappedImage final : public Engine::UIImage {
  public:
    void OnCreated() override { SetKeepsAspect(true); }
};
AUTHORED(ColorMappedImage);

}  // namespace Tallow
