#include "client/combat/hud/providers/TooltipPlantModel.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Shows the tooltip of the plant or tool that the player has selected or points at. The tooltip has a fixed
// position, because beside the pointer it would cover the lawn. It fades away if the plant can't be planted.
class CombatPlantToolTipBinder final : public UIBinderBase<TooltipPlantModel> {
    INJECTABLE(SmartBinderBase, _gameEvents, _allowDenyList);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_toolTipGroup", &T::_toolTipGroup)("_scalePop", &T::_scalePop)("_fadeOutLifetime",
                                                                          &T::_fadeOutLifetime);
    }

    void OnDisabled() override { Hide(); }

  private:
    void OnDataContextSet() override { Hide(); }

    void PropertyChanged(std::string_view) override {
        const TooltipState state = DataContext()->State();
        const bool hasPlant = state != TooltipState::None && state != TooltipState::NothingSelected;
        if (!hasPlant || !_allowDenyList->IsObjectAllowed(Object())) return Hide();
        // In the state UnplantablePlantSelected, the tooltip fades away. So show it again each time.
        if (std::exchange(_currentState, state) == state && state != TooltipState::UnplantablePlantSelected)
            return;

        _toolTipGroup->SetActive(true);
        _scalePop->Play();
        _fadeOutLifetime->Stop();
        _gameEvents->Unsubscribe(this);
        if (state == TooltipState::UnplantablePlantSelected)
            _fadeOutLifetime->PlayThen({this, &CombatPlantToolTipBinder::Clear});
        else if (state != TooltipState::PickupInHand)  // a pickup's tooltip stays until the input mode ends
            Subscribe<&CombatPlantToolTipBinder::OnBoardTapped>(_gameEvents, GameEvents::Combat::BoardTapped,
                                                                this);
    }

    // Hides the tooltip, unless it shows a note: the same tap may have opened the note, which fades by
    // itself.
    void OnBoardTapped(const Engine::Vector3&) {
        if (!IsBound() || !DataContext()->HasNote()) Clear();
    }

    void Clear() {
        if (IsBound()) DataContext()->UnsetValue();
        Hide();
    }

    void Hide() {
        _currentState = TooltipState::NothingSelected;
        if (_gameEvents) _gameEvents->Unsubscribe(this);
        if (_toolTipGroup) _toolTipGroup->SetActive(false);
    }

    GameEventManager* _gameEvents = nullptr;
    IUiAllowDenyListSystem* _allowDenyList = nullptr;

    Engine::Ref<Engine::SceneObject> _toolTipGroup;
    Engine::Ref<ProgrammaticAnimation> _scalePop, _fadeOutLifetime;
    TooltipState _currentState = TooltipState::None;
};
AUTHORED(CombatPlantToolTipBinder);

}  // namespace Tallow
