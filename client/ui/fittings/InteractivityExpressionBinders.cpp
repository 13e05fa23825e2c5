#include "client/ui/binding/ExpressionBinder.h"
#include "client/ui/dragging/DraggableUI.h"
#include "engine/controls/Selectable.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Makes the control on its object interactable while the expression is true.
class InteractivityExpressionBinder final : public ExpressionBinder {
    void OnExpressionUpdated(const ExpressionResult& result) override {
        if (auto* selectable = Object().Get<Engine::Selectable>())
            selectable->SetInteractable(result.AsBool());
    }
};

// Makes a DraggableUI interactable while the expression is true.
class DragInteractivityExpressionBinder final : public ExpressionBinder {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ExpressionBinder::Fields(f);
        f("_draggable", &T::_draggable);
    }

  private:
    void OnExpressionUpdated(const ExpressionResult& result) override {
        if (!_draggable) _draggable = Object().Get<DraggableUI>();
        if (_draggable) _draggable->Interactable = result.AsBool();
    }

    Engine::Ref<DraggableUI> _draggable;  // null: the DraggableUI on this component's object
};

AUTHORED(InteractivityExpressionBinder);
AUTHORED(DragInteractivityExpressionBinder);

}  // namespace Tallow
