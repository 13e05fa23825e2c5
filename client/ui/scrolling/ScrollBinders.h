#pragma once

// Components that connect a scroll position with models and actions.

#include "client/ui/lists/RelativeListBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/controls/ScrollRect.h"

namespace Tallow {

class IUIActionRegistry;

// Whenever the scroll rect on the same object is scrolled, sends an action with the new scroll position.
class ScrollViewAction final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_actionName", &T::_actionName)("_scrollDirection", &T::_scrollDirection);
    }

    void OnCreated() override;

  private:
    std::string _actionName;
    Engine::Axis _scrollDirection = Engine::Axis::Horizontal;
    IUIActionRegistry* _actionRegistry = nullptr;
};

// Sets the position of the scroll rect on its object, unless the player is dragging the scroll rect.
class ScrollViewBinder final : public UIBinderBase<FloatModel>, public Engine::IDragWatcher {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("_scrollDirection", &T::_scrollDirection)("_dataAtEndOfFrame", &T::_dataAtEndOfFrame);
    }

    void SetScrollPosition(float scrollPosition);

    void OnBeginDrag(const Engine::PointerEvent&) override { _isScrolling = true; }
    void OnEndDrag(const Engine::PointerEvent&) override { _isScrolling = false; }

  private:
    void Refresh() override;
    Engine::Routine SetWhileItSettles();

    Engine::Axis _scrollDirection = Engine::Axis::Horizontal;
    bool _dataAtEndOfFrame = false;
    bool _isScrolling = false;
};

// Glides to a row of a RelativeListBinder. The model holds the index of the row.
class RelativeListScrollRectFocusBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("_scrollRect", &T::_scrollRect)("_relativeListBinder", &T::_relativeListBinder);
        f("_scrollTime", &T::_scrollTime)("_focusOffset", &T::_focusOffset);
    }

  private:
    void Refresh() override { StartRoutine(SmoothFocus(DataContext()->AsInt())); }
    Engine::Routine SmoothFocus(int index);

    Engine::Ref<Engine::ScrollRect> _scrollRect;
    Engine::Ref<RelativeListBinder> _relativeListBinder;
    float _scrollTime = 0;
    Engine::Vector2 _focusOffset;
};

}  // namespace Tallow
