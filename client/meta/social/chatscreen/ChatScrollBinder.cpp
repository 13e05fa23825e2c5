#include "client/foundation/injection/Injector.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/lists/flexible/FlexibleScrollRect.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/scrolling/ScrollRectExtensions.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Scrolls the FlexibleScrollRect on the same object to the newest row, whenever one of the binder's two
// models changes: the scroll position, or the number of rows.
class ChatScrollBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    // Continues the scroll to the newest row, which stops while this page is closed.
    void OnEnabled() override {
        UIBinderBase::OnEnabled();
        if (!_isSettled) Refresh();
    }

    // Scrolls to the newest row again when the list has been resized, for example with the window.
    void OnFrame(float) override {
        if (std::exchange(_size, Object().Size()) != Object().Size() && IsBound()) Refresh();
    }

  private:
    void Refresh() override {
        _isSettled = false;
        if (auto* gate = Larkhill::FindService<InputGate>()) gate->OnRowsMoved(Object());
        StartRoutine(ScrollWhileItSettles());
    }

    // Scrolls for several frames, until the list has settled. It takes some frames to create a row, and a row
    // is created only when the end of the row before it is near the view.
    Engine::Routine ScrollWhileItSettles() {
        constexpr int kMostFrames = 60;
        for (int frame = 0, settled = 0;
             frame < kMostFrames && settled < ScrollRectExtensions::FramesForScrollStabilization; ++frame) {
            co_await Engine::EndOfFrame();
            if (!IsBound()) co_return;
            Scroll();
            settled = RowsToCome() > 0 ? 0 : settled + 1;
        }
        _isSettled = true;
    }

    int32_t RowsToCome() const {
        return DataContext(1)->AsInt() - 1 - Object().Get<FlexibleScrollRect>()->LastItemDataIndex();
    }

    // Refills the list only if very many rows have arrived, because a refilled list is empty for a moment.
    void Scroll() {
        constexpr int32_t kRowsWithinReach = 20;
        auto& list = *Object().Get<FlexibleScrollRect>();
        if (RowsToCome() > kRowsWithinReach)
            list.Repopulate(FlexibleScrollRect::ListPosition::End);
        else
            list.SetNormalizedPosition(Engine::Axis::Vertical, DataContext(0)->AsFloat());
    }

    Engine::Vector2 _size;
    bool _isSettled = true;
};
AUTHORED(ChatScrollBinder);

}  // namespace Tallow
