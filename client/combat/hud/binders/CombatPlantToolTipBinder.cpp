#include "client/combat/hud/providers/TooltipPlantModel.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Shows the tooltip of a plant: that of a packet at its own place, that of a plant on the board over the
// plant. It follows the finger, unless the plant can't be planted: then it fades away.
class CombatPlantToolTipBinder final : public UIBinderBase<TooltipPlantModel> {
    INJECTABLE(SmartBinderBase, _gameEvents, _allowDenyList);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_toolTipGroup", &T::_toolTipGroup)("_yOffset", &T::_yOffset);
        f("_scalePop", &T::_scalePop)("_fadeOutLifetime", &T::_fadeOutLifetime);
    }

    void OnCreated() override { _startPosition = _toolTipGroup->AnchoredPosition(); }
    void OnDisabled() override { Hide(); }

  private:
    void OnDataContextSet() override { Hide(); }

    void PropertyChanged(std::string_view) override {
        const TooltipState state = DataContext()->State();
        const bool hasPlant = state != TooltipState::None && state != TooltipState::NothingSelected;
        if (!hasPlant || !_allowDenyList->IsObjectAllowed(Object())) return Hide();
        if (std::exchange(_currentState, state) == state) return;

        _toolTipGroup->SetActive(true);
        _toolTipGroup->SetAnchoredPosition(_startPosition);
        MoveAbove(state == TooltipState::PlantOnBoardSelected
                      ? DataContext()->ScreenPositionOfSelectedPlantOnBoard()
                      : _toolTipGroup->Position());
        _scalePop->Play();
        _fadeOutLifetime->Stop();
        _gameEvents->Unsubscribe(this);
        if (state == TooltipState::UnplantablePlantSelected)
            return _fadeOutLifetime->PlayThen({this, &CombatPlantToolTipBinder::Clear});

        Subscribe<&CombatPlantToolTipBinder::MoveAbove>(_gameEvents, GameEvents::Combat::UiDragged, this);
        Subscribe<&CombatPlantToolTipBinder::MoveAbove>(_gameEvents, GameEvents::Combat::BoardDragBegin,
                                                        this);
        Subscribe<&CombatPlantToolTipBinder::OnBoardTapped>(_gameEvents, GameEvents::Combat::BoardTapped,
                                                            this);
    }

    // The offset is in the canvas' units, so that it suits every screen.
    void MoveAbove(const Engine::Vector3& screenPosition) {
        _toolTipGroup->SetPosition(screenPosition);
        _toolTipGroup->SetAnchoredPosition(_toolTipGroup->AnchoredPosition() + Engine::Vector2{0, _yOffset});
    }

    void OnBoardTapped(const Engine::Vector3&) { Clear(); }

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
    float _yOffset = 0;

    Engine::Vector2 _startPosition;
    TooltipState _currentState = TooltipState::None;
};
AUTHORED(CombatPlantToolTipBinder);

}  // namespace Tallow
