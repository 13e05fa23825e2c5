#include <cmath>

#include "client/foundation/log/TallowLog.h"
#include "client/ui/binders/KeyCount.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Scalar.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// A progress bar: an image that covers a part of its container's width. Its data keys name the models of the
// value, the maximum (default 1) and the minimum (default 0).
class SimpleProgressBarBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_containerRectTransform", &T::_containerRectTransform)("_fillImage", &T::_fillImage);
    }

    void OnCreated() override {
        if (!_fillImage)
            TallowLog::Error(LogCategory::Gameplay,
                             "SimpleProgressBarBinder needs a fill image, but none was supplied.", this);
        if (!_fillImage || !CheckKeyCount(*this, 1, 3)) SetEnabled(false);
    }

    // Draws the bar again whenever the container's width has changed: when the layout is calculated, which
    // happens after binding, and when the window is resized.
    void OnLateFrame() override {
        if (IsBound() && ContainerWidth() != _shownWidth) Refresh();
    }

  private:
    float ContainerWidth() const {
        return (_containerRectTransform ? *_containerRectTransform : Object()).Size().x;
    }

    void Refresh() override {
        if (!_fillImage || !DataContext()) return;
        const float max = DataContext(1) ? DataContext(1)->AsFloat() : 1;
        const float min = DataContext(2) ? DataContext(2)->AsFloat() : 0;
        const float fraction = Engine::Approximately(max - min, 0) || std::isnan(DataContext()->AsFloat())
                                   ? 0
                                   : std::clamp((DataContext()->AsFloat() - min) / (max - min), 0.f, 1.f);
        _shownWidth = ContainerWidth();
        _fillImage->Object().SetSize({fraction * _shownWidth, _fillImage->Object().Size().y});
    }

    Engine::Ref<Engine::SceneObject> _containerRectTransform;
    Engine::Ref<Engine::UIImage> _fillImage;
    float _shownWidth = 0;
};
AUTHORED(SimpleProgressBarBinder);

}  // namespace Tallow
