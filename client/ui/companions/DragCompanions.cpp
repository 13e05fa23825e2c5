// Components that belong beside a DraggableUI.

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/dragging/DraggableUI.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/screenfit/PositionAligner.h"
#include "engine/controls/Button.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Makes a DraggableUI interactable while the value is true.
class DragInteractivityBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_inverse", &T::_inverse)("_draggable", &T::_draggable);
    }

  private:
    void Refresh() override {
        if (auto* draggable = _draggable ? _draggable.Get() : Object().Get<DraggableUI>())
            draggable->Interactable = DataContext()->AsBool() != _inverse;
    }

    bool _inverse = false;
    Engine::Ref<DraggableUI> _draggable;
};
AUTHORED(DragInteractivityBinder);

// Broadcasts _takeUp when a drag of its object begins, unless the bound model is true: then a tap has already
// picked up the object.
class DragTakesUpBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_takeUp", &T::_takeUp);
    }

    void OnCreated() override {
        auto* draggable = Object().Get<DraggableUI>();
        if (!draggable) return;
        draggable->IsButton = true;
        Subscribe<&DragTakesUpBinder::OnBeginDrag>(draggable->OnBeginDragEvent, this);
    }

  private:
    void OnBeginDrag(const Engine::PointerEvent& event) {
        if (!IsBound() || !DataContext()->AsBool())
            _takeUp.Broadcast(Larkhill::Service<GameEventManager>(), event.pressPosition);
    }

    PointerGameEvent _takeUp;
};
AUTHORED(DragTakesUpBinder);

enum class ToggleBehaviour { None, On, Off };

// Switches a toggle when a drag begins or ends, or at a click.
class ToggleStateSetter final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_draggableUI", &T::_draggableUI)("_toggle", &T::_toggle)("_onClickState", &T::_onClickState);
        f("_onBeginDragState", &T::_onBeginDragState)("_onEndDragState", &T::_onEndDragState);
    }

    void OnCreated() override {
        if (!_toggle) _toggle = Object().Get<Engine::Toggle>();
        if (!_draggableUI) _draggableUI = Object().Get<DraggableUI>();
        if (!_draggableUI) return;
        Subscribe<&ToggleStateSetter::OnBeginDrag>(_draggableUI->OnBeginDragEvent, this);
        Subscribe<&ToggleStateSetter::OnEndDrag>(_draggableUI->OnEndDragEvent, this);
        Subscribe<&ToggleStateSetter::OnClick>(_draggableUI->OnClickEvent, this);
    }

  private:
    void OnBeginDrag() { Apply(_onBeginDragState); }
    void OnEndDrag() { Apply(_onEndDragState); }
    void OnClick() { Apply(_onClickState); }
    void Apply(ToggleBehaviour state) {
        if (_toggle && state != ToggleBehaviour::None) _toggle->SetIsOn(state == ToggleBehaviour::On);
    }

    Engine::Ref<DraggableUI> _draggableUI;
    Engine::Ref<Engine::Toggle> _toggle;
    ToggleBehaviour _onBeginDragState{}, _onEndDragState{}, _onClickState{};
};
AUTHORED(ToggleStateSetter);

// Aligns a tooltip with its target position when a drag begins, or at a click.
class DraggableTooltipBinding final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_draggable", &T::_draggable)("_tooltipAligner", &T::_tooltipAligner);
    }

    void OnCreated() override {
        if (!_draggable) return TallowLog::Error(LogCategory::Ui, "Missing draggable binding", this);
        if (!_tooltipAligner) return TallowLog::Error(LogCategory::Ui, "Missing tooltip aligner", this);
        Subscribe<&DraggableTooltipBinding::Align>(_draggable->OnBeginDragEvent, this);
        Subscribe<&DraggableTooltipBinding::Align>(_draggable->OnClickEvent, this);
    }

  private:
    void Align() {
        if (_tooltipAligner) _tooltipAligner->AlignObjectToPosition();
    }

    Engine::Ref<DraggableUI> _draggable;
    Engine::Ref<PositionAligner> _tooltipAligner;
};
AUTHORED(DraggableTooltipBinding);

}  // namespace Tallow
