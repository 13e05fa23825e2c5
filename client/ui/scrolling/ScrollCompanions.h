#pragma once

// Small components that belong on a scroll rect's object, or on an object near it.

#include "client/ui/scrolling/TallowScrollRect.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

class IUIDataProvidingService;

// Keeps the visible part of the content in place when the content grows or shrinks at its lower or left end.
// Exception: a scroll rect that is scrolled to `_lockNormalizedPosition`, such as the end of a list, stays
// scrolled to there.
class ScrollRectLock final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_lockNormalizedPosition", &T::_lockNormalizedPosition)("_lockAbsoluteTolerance",
                                                                  &T::_lockAbsoluteTolerance);
    }

    void OnCreated() override;
    void OnFrame(float) override;

  private:
    float PositionAfterResize(Engine::Axis axis) const;

    Engine::Vector2 _lockNormalizedPosition, _lockAbsoluteTolerance;
    Engine::Ref<Engine::ScrollRect> _scrollRect;
    Engine::Vector2 _lastAbsoluteSize, _lastNormalizedPosition;
};

// Forwards drags that start on this object to a scroll rect.
class ScrollEventPropagation final : public Engine::Component, public Engine::IDragHandler {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_target", &T::_target);
    }

    void OnInitializePotentialDrag(const Engine::PointerEvent& event) override {
        _target->OnInitializePotentialDrag(event);
    }
    void OnBeginDrag(const Engine::PointerEvent& event) override { _target->OnBeginDrag(event); }
    void OnDrag(const Engine::PointerEvent& event) override { _target->OnDrag(event); }
    void OnEndDrag(const Engine::PointerEvent& event) override { _target->OnEndDrag(event); }

  private:
    Engine::Ref<Engine::ScrollRect> _target;
};

// Moves its object between two positions as the position of a scroll rect goes from 0 to 1.
class ScrollControlledTransform final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_toTrack", &T::_toTrack)("_minPosition", &T::_minPosition)("_maxPosition", &T::_maxPosition);
    }

    void OnFrame(float) override;

  private:
    Engine::Ref<Engine::ScrollRect> _toTrack;
    Engine::Vector3 _minPosition, _maxPosition;
};

// Whenever it is enabled, sends the data action "ReportScrollPosition" to the model of `_binder`. The
// parameter tells where this component's object is: 0 at `_targetTrackBegin`, 1 at `_targetTrackEnd`.
class ScrollPositionReporter final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    static constexpr std::string_view ReportScrollPositionAction = "ReportScrollPosition";

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_binder", &T::_binder)("_targetTrackBegin", &T::_targetTrackBegin)("_targetTrackEnd",
                                                                              &T::_targetTrackEnd);
    }

    void OnEnabled() override;

  private:
    Engine::Ref<Engine::Component> _binder;
    Engine::Ref<Engine::SceneObject> _targetTrackBegin, _targetTrackEnd;
    IUIDataProvidingService* _dataProvidingService = nullptr;
};

// Whenever its object appears and isn't wholly in view, makes the scroll rect around it scroll to the object.
class GlideIntoView final : public Engine::Component {
  public:
    void OnEnabled() override { StartRoutine(Glide()); }

  private:
    Engine::Routine Glide();
};

// Makes a tiled image drift diagonally, by one tile in each `_scrollTime`.
class ScrollingBackground final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_tileImage", &T::_tileImage)("_scrollTime", &T::_scrollTime);
    }

    void OnFrame(float) override;

  private:
    Engine::Ref<Engine::RawImage> _tileImage;
    float _scrollTime = 0;
};

// Hides a scroll rect until its layout has settled. Then scrolls it to the top, and fades it in.
class ProtoScrollPositionSetter final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_canvasGroup", &T::_canvasGroup)("_scrollRect", &T::_scrollRect);
    }

    void OnEnabled() override;
    void OnDisabled() override;

  private:
    Engine::Routine SetScrollPosition();

    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<TallowScrollRect> _scrollRect;
    Engine::Tween _fade;
};

}  // namespace Tallow
