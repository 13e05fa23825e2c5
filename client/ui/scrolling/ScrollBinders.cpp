#include "client/ui/scrolling/ScrollBinders.h"

#include "client/ui/core/UIActionRegistry.h"
#include "client/ui/scrolling/ScrollRectExtensions.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Scalar.h"

namespace Tallow {

using Engine::Vector2;

AUTHORED(ScrollViewAction);
AUTHORED(ScrollViewBinder);
AUTHORED(RelativeListScrollRectFocusBinder);

INJECT_FIELDS(ScrollViewAction, GameComponent, _actionRegistry)

void ScrollViewAction::OnCreated() {
    Engine::Ref(Object().Get<Engine::ScrollRect>())->ValueChanged.Listen(*this, [this](Vector2 position) {
        if (_actionRegistry && !_actionName.empty())
            _actionRegistry->TriggerAction(_actionName, {Along(position, _scrollDirection)});
    });
}

void ScrollViewBinder::SetScrollPosition(float scrollPosition) {
    if (_isScrolling) return;
    Engine::Ref(Object().Get<Engine::ScrollRect>())->SetNormalizedPosition(_scrollDirection, scrollPosition);
}

void ScrollViewBinder::Refresh() {
    if (_dataAtEndOfFrame)
        StartRoutine(SetWhileItSettles());
    else
        SetScrollPosition(DataContext()->AsFloat());
}

Engine::Routine ScrollViewBinder::SetWhileItSettles() {
    for (int frame = 0; frame < ScrollRectExtensions::FramesForScrollStabilization; ++frame) {
        co_await Engine::EndOfFrame();
        if (DataContext()) SetScrollPosition(DataContext()->AsFloat());
    }
}

Engine::Routine RelativeListScrollRectFocusBinder::SmoothFocus(int index) {
    co_await ScrollRectExtensions::WaitForStabilization();
    Engine::Layout::Update();
    const Engine::SceneObject* row = _relativeListBinder->GetIndexedObjectTransform(index);
    if (!row) co_return;
    const Vector2 start = _scrollRect->Content->LocalPosition().XY();
    const Vector2 target =
        _focusOffset - (_scrollRect->Viewport().LocalPosition() + row->LocalPosition()).XY();
    if (Engine::Approximately(start.x, target.x) && Engine::Approximately(start.y, target.y)) co_return;

    for (float elapsed = 0; elapsed < _scrollTime;) {
        elapsed += Engine::Time::Delta();
        _scrollRect->Content->SetLocalPosition(
            Lerp(start, target, Engine::SmoothStep(0, 1, elapsed / _scrollTime)));
        co_await Engine::NextFrame();
    }
    _scrollRect->Content->SetLocalPosition(target);
}

}  // namespace Tallow
