#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Shows a tooltip for as long as a drag on the board lasts, unless the model's value was true when the drag
// began.
class DraggingTooltipInTacoTimeDetectionBinder final : public UIBinderBase<PrimitiveModel> {
    INJECTABLE(SmartBinderBase, _gameEvents);
    using Self = DraggingTooltipInTacoTimeDetectionBinder;

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_bonusTooltip", &T::_bonusTooltip);
    }

    void OnEnabled() override {
        UIBinderBase::OnEnabled();
        Show(false);
        if (!_gameEvents) return;
        Subscribe<&Self::OnDragBegin>(_gameEvents, GameEvents::Combat::BoardDragBegin, this);
        Subscribe<&Self::OnDragEnd>(_gameEvents, GameEvents::Combat::BoardDragEnd, this);
    }

    void OnDisabled() override {
        if (_gameEvents) _gameEvents->Unsubscribe(this);
        Show(false);
    }

  private:
    void OnDragBegin(const Engine::Vector3&) { Show(IsBound() && !DataContext()->AsBool()); }
    void OnDragEnd(const Engine::Vector3&) { Show(false); }

    void Show(bool isShown) {
        if (_bonusTooltip) _bonusTooltip->SetActive(isShown);
    }

    GameEventManager* _gameEvents = nullptr;
    Engine::Ref<Engine::SceneObject> _bonusTooltip;
};
AUTHORED(DraggingTooltipInTacoTimeDetectionBinder);

}  // namespace Tallow
