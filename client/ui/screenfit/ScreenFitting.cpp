// Components that fit single objects to the shape of the screen, and binders that place objects.

#include <numbers>

#include "client/ui/models/ValueModels.h"
#include "client/ui/panels/PanelBase.h"
#include "client/ui/placement/Placement.h"
#include "client/ui/screenfit/PositionAligner.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Scalar.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

AUTHORED(PositionAligner);

// Stretches its object, such as a background, beyond the panel around it, so that it also covers the strips
// above and below the safe area.
class SafeAreaBackground final : public Engine::Component {
  public:
    void OnFrame(float) override {
        if (!_uiPanel) _uiPanel = Object().GetAbove<PanelBase>();
        if (!_uiPanel) return;
        const Engine::Vector2 min{Object().OffsetMin().x, -std::abs(_uiPanel->Object().OffsetMin().y)};
        const Engine::Vector2 max{Object().OffsetMax().x, std::abs(_uiPanel->Object().OffsetMax().y)};
        if (min != Object().OffsetMin() || max != Object().OffsetMax()) Object().SetOffsets(min, max);
    }

  private:
    Engine::Ref<PanelBase> _uiPanel;
};
AUTHORED(SafeAreaBackground);

// Keeps a rectangle at its parent's pivot, but pushes it back if it would leave the screen. If it is too
// large for the screen, its left and lower edges stay visible.
class ScreenAnchorRect final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_rectTransform", &T::_rectTransform);
    }

    void OnFrame(float) override {
        Engine::SceneObject& object = _rectTransform ? *_rectTransform : Object();
        const Engine::Canvas* canvas = Engine::Canvas::RootOf(object);
        if (!canvas) return;
        object.SetAnchoredPosition({});
        const Engine::Rect rect = Engine::Canvas::ScreenRectOf(object);
        auto correction = [&](float low, float high, float screen) {
            return (low < 0 ? -low : std::min(screen - high, 0.0f)) / canvas->ScaleFactor();
        };
        object.SetLocalPosition({correction(rect.x, rect.Max().x, Engine::Screen::Width()),
                                 correction(rect.y, rect.Max().y, Engine::Screen::Height()), 0});
    }

  private:
    Engine::Ref<Engine::SceneObject> _rectTransform;
};
AUTHORED(ScreenAnchorRect);

// Keeps its camera's view as wide as it is on a screen with the intended aspect ratio.
class SetFovFromAspectRatio final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_applyFovChange", &T::_applyFovChange)("_intendedAspectRatio", &T::_intendedAspectRatio);
    }

    void OnCreated() override {
        _camera = Object().Get<Engine::Camera>();
        if (_camera)
            _halfWidth = std::tan(_camera->FieldOfView * kHalfDegree) * _intendedAspectRatio.x /
                         _intendedAspectRatio.y;
    }
    void OnFrame(float) override {
        if (!_camera || Engine::Approximately(_camera->Aspect(), _currentAspect)) return;
        _currentAspect = _camera->Aspect();
        if (_applyFovChange) _camera->FieldOfView = std::atan(_halfWidth / _currentAspect) / kHalfDegree;
    }

  private:
    static constexpr float kHalfDegree = std::numbers::pi_v<float> / 360;

    bool _applyFovChange = true;
    Engine::Vector2 _intendedAspectRatio{9, 16};
    Engine::Ref<Engine::Camera> _camera;
    float _halfWidth = 0;  // half the width of the view at a distance of one unit
    float _currentAspect = -1;
};
AUTHORED(SetFovFromAspectRatio);

// Sets edges of its object's rectangle, depending on the screen's aspect ratio. If several rules set the same
// edge, the last one counts. An edge for which no rule applies gets its authored offset.
class SetOffsetForAspectRatio final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_offsets", &T::_offsets);
    }

    void OnCreated() override { _authored = {Object().OffsetMin(), Object().OffsetMax()}; }
    void OnEnabled() override { OnFrame(0); }
    void OnFrame(float) override {
        const float aspect = static_cast<float>(Engine::Screen::Width()) / Engine::Screen::Height();
        if (std::exchange(_aspect, aspect) == aspect) return;
        Offsets offsets{Object().OffsetMin(), Object().OffsetMax()};
        for (const OffsetByAspectRatio& rule : _offsets)
            offsets.At(rule.Edge) = _authored.At(rule.Edge);
        for (const OffsetByAspectRatio& rule : _offsets)
            if (rule.ShouldApplyOffset()) offsets.At(rule.Edge) = rule.OffsetValue;
        Object().SetOffsets(offsets.min, offsets.max);
    }

  private:
    struct Offsets {
        Engine::Vector2 min, max;

        float& At(OffsetByAspectRatio::OffsetEdge edge) {
            using Edge = OffsetByAspectRatio::OffsetEdge;
            return edge == Edge::Top      ? max.y
                   : edge == Edge::Bottom ? min.y
                   : edge == Edge::Left   ? min.x
                                          : max.x;
        }
    };

    std::vector<OffsetByAspectRatio> _offsets;
    Offsets _authored;
    float _aspect = 0;  // of the screen when the edges were set
};
AUTHORED(SetOffsetForAspectRatio);

// Places its object at a fraction of another object's width.
class HorizontalRectRelativePositionBinder final : public UIBinderBase<FloatModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("ParentTransform", &T::ParentTransform);
    }

  private:
    void Refresh() override {
        const Engine::Vector3 place = Object().LocalPosition();
        if (ParentTransform)
            Object().SetLocalPosition(
                {ParentTransform->Size().x * DataContext()->AsFloat(), place.y, place.z});
    }

    Engine::Ref<Engine::SceneObject> ParentTransform;
};
AUTHORED(HorizontalRectRelativePositionBinder);

class ObjectPositionBinder final : public UIBinderBase<Vector3Model> {
    void Refresh() override { Object().SetPosition(DataContext()->Vector3Value()); }
};
AUTHORED(ObjectPositionBinder);

}  // namespace Tallow
