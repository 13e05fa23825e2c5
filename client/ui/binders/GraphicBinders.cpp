// Binders that colour, fade, swap and fill graphics.

#include "client/foundation/log/TallowLog.h"
#include "client/ui/binders/ChoiceBinder.h"
#include "client/ui/models/ValueModels.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

struct ConditionalColorOptions : ChoiceBinderBaseOption {
    Engine::Color ActiveColor;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ChoiceBinderBaseOption::Fields(f);
        f("ActiveColor", &T::ActiveColor);
    }
};

class ColorChoiceBinder final : public ChoiceBinder<Engine::Graphic, ConditionalColorOptions> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ChoiceBinder::Fields(f);
        f("_defaultColor", &T::_defaultColor);
    }

  private:
    void SetTarget(Engine::Graphic& target, const ConditionalColorOptions& option) override {
        target.SetColor(option.ActiveColor);
    }
    void SetDefault(Engine::Graphic& target) override { target.SetColor(_defaultColor); }

    Engine::Color _defaultColor;
};
AUTHORED(ColorChoiceBinder);

struct CanvasAlphaChoiceOption : ChoiceBinderBaseOption {
    float Alpha = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ChoiceBinderBaseOption::Fields(f);
        f("Alpha", &T::Alpha);
    }
};

class CanvasAlphaChoiceBinder final : public ChoiceBinder<Engine::CanvasGroup, CanvasAlphaChoiceOption> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ChoiceBinder::Fields(f);
        f("_defaultAlpha", &T::_defaultAlpha);
    }

  private:
    void SetTarget(Engine::CanvasGroup& target, const CanvasAlphaChoiceOption& option) override {
        target.Alpha = option.Alpha;
    }
    void SetDefault(Engine::CanvasGroup& target) override { target.Alpha = _defaultAlpha; }

    float _defaultAlpha = 0;
};
AUTHORED(CanvasAlphaChoiceBinder);

// Shows the "On" graphics while its value is false, and the "Off" graphics while it is true. So the names say
// the opposite of what happens.
class SwapBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_graphicTargetsOn", &T::_graphicTargetsOn)("_graphicTargetsOff", &T::_graphicTargetsOff);
    }

  private:
    void Refresh() override {
        const bool value = DataContext()->AsBool();
        for (Engine::Graphic* graphic : _graphicTargetsOn)
            if (graphic) graphic->SetEnabled(!value);
        for (Engine::Graphic* graphic : _graphicTargetsOff)
            if (graphic) graphic->SetEnabled(value);
    }

    std::vector<Engine::Ref<Engine::Graphic>> _graphicTargetsOn, _graphicTargetsOff;
};
AUTHORED(SwapBinder);

class ImageFillerBinder final : public UIBinderBase<FloatModel> {
    void Refresh() override {
        if (auto* image = Object().Get<Engine::UIImage>()) image->SetFillAmount(DataContext()->AsFloat());
    }
};
AUTHORED(ImageFillerBinder);

class DirectColorBinder final : public UIBinderBase<ColorModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("GraphicsToChange", &T::GraphicsToChange);
    }

  private:
    void Refresh() override {
        for (Engine::Graphic* graphic : GraphicsToChange)
            if (graphic) graphic->SetColor(DataContext()->ColorValue());
    }

    std::vector<Engine::Ref<Engine::Graphic>> GraphicsToChange;
};
AUTHORED(DirectColorBinder);

// Shows the sprite that its model names. The atlas is loaded together with the template.
class AtlasReferenceImageBinder final : public UIBinderBase<StringModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_atlas", &T::_atlas)("_image", &T::_image);
    }

  private:
    void Refresh() override {
        if (!_image || !_atlas)
            return TallowLog::Error(LogCategory::Ui, "Missing references in AtlasReferenceImageBinder", this);
        _image->SetSprite(_atlas->Find(DataContext()->Value()));
    }

    std::shared_ptr<const Engine::SpriteAtlas> _atlas;
    Engine::Ref<Engine::UIImage> _image;
};
AUTHORED(AtlasReferenceImageBinder);

// Keeps atlases loaded while its object lives.
class AtlasReference final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_atlasReferences", &T::_atlasReferences);
    }

  private:
    std::vector<std::shared_ptr<const Engine::SpriteAtlas>> _atlasReferences;
};
AUTHORED(AtlasReference);

}  // namespace Tallow
