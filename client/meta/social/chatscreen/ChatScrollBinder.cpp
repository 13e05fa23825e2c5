#include "client/ui/binding/SmartBinder.h"
#include "client/ui/lists/flexible/FlexibleScrollRect.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/scrolling/ScrollRectExtensions.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Takes the flexible list on its object to its newest row, whenever one of its keys changes: the scroll
// position and the count of rows. Such a list knows the place of only those rows that are near its view.
class ChatScrollBinder final : public UIBinderBase<PrimitiveModel> {
    void Refresh() override { StartRoutine(ScrollWhileItSettles()); }

    Engine::Routine ScrollWhileItSettles() {
        for (int frame = 0; frame < ScrollRectExtensions::FramesForScrollStabilization; ++frame) {
            co_await Engine::EndOfFrame();
            if (IsBound()) Scroll();
        }
    }

    void Scroll() {
        constexpr int32_t kRowsWithinReach = 3;
        auto& list = *Object().Get<FlexibleScrollRect>();
        if (DataContext(1)->AsInt() - 1 - list.LastItemDataIndex() > kRowsWithinReach)
            list.Repopulate(FlexibleScrollRect::ListPosition::End);
        else
            list.SetNormalizedPosition(Engine::Axis::Vertical, DataContext(0)->AsFloat());
    }
};
AUTHORED(ChatScrollBinder);

}  // namespace Tallow
