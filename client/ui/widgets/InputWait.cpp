#include <algorithm>

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/interaction/InputGate.h"
#include "engine/controls/Selectable.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/Pointers.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

namespace {

// Says how long an InputWait ignores taps and keys, and why. "When a tap counts" in client/ui/README.md tells
// how to choose a kind.
struct WaitKind {
    std::string_view name;  // the name of the kind in content files
    double inSight = 0;     // how long the object must have been in sight, in seconds
    // After a tap during the wait, the object waits for at least this many more seconds. Taps that another
    // button accepts don't count.
    double rest = 0;
    bool isForControls = true;  // true: the object is pale while it waits; false for whole windows
    bool watchesTexts = false;  // true: the object waits again whenever one of its texts changes

    void ReadFrom(const Engine::AuthoredValue& value);
};

constexpr WaitKind kWaitKinds[] = {
    {.name = "popup", .inSight = 0.2, .isForControls = false},
    {.name = "messages", .inSight = 0.2, .isForControls = false, .watchesTexts = true},
    {.name = "announcement", .inSight = 0.8, .isForControls = false},
    {.name = "upgrade", .inSight = 0.5, .watchesTexts = true},
    // For these kinds, `rest` is longer than a second, even if a frame comes late. So a player who taps once
    // a second without looking never presses the control: each tap makes it wait again.
    {.name = "surprise", .inSight = 2, .rest = 1.25},
    {.name = "price", .inSight = 1, .rest = 1.25, .watchesTexts = true},
    {.name = "loss", .inSight = 1, .rest = 1.25},
};

void WaitKind::ReadFrom(const Engine::AuthoredValue& value) {
    const auto* kind = std::ranges::find(kWaitKinds, value.Text(), &WaitKind::name);
    if (kind == std::end(kWaitKinds)) value.Fail(value.Text() + " is no kind of InputWait");
    *this = *kind;
}

}  // namespace

// Makes its object ignore taps and keys until the player can have seen it.
class InputWait final : public Larkhill::GameComponent {
    INJECTABLE(GameComponent, _inputGate);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("kind", &T::_kind);
    }

    void OnCreated() override {
        if (_kind.isForControls) {
            _canvasGroup = Object().Get<Engine::CanvasGroup>();
            if (!_canvasGroup) _canvasGroup = Object().Add<Engine::CanvasGroup>();
        }
        if (_kind.rest == 0) return;
        Engine::Pointers::AnyPress().Listen(*this, [this](Engine::Vector2 position) {
            if (IsActive() && !_inputGate->HasBeenSeen(Object()) && !IsForAnotherButton(position))
                _inputGate->OnNews(Object(), _kind.rest);
        });
    }
    // Calls OnNews here already, and not only in OnLateFrame, because the back key may be released before
    // that in the same frame.
    void OnEnabled() override {
        _isInSight = false;
        _inputGate->OnNews(Object(), _kind.inSight);
    }
    void OnDisabled() override {
        if (_canvasGroup) _canvasGroup->Alpha = 1;
    }
    void OnLateFrame() override {
        const bool wasInSight = std::exchange(_isInSight, Engine::CanvasGroup::AlphaOf(Object()) > 0);
        if (HasNewTexts() || !wasInSight) _inputGate->OnNews(Object(), _kind.inSight);
        if (!_canvasGroup) return;
        const float full = _inputGate->HasBeenSeen(Object()) ? 1 : 0.5f;
        // The control gets brighter gradually.
        _canvasGroup->Alpha = std::min(full, _canvasGroup->Alpha + 3 * Engine::Time::RealDelta());
    }

  private:
    // True if another button accepts a press at this position. Such a press doesn't prolong the wait, because
    // it shows that the player has looked at the screen.
    bool IsForAnotherButton(Engine::Vector2 position) const {
        const Engine::SceneObject* button =
            Engine::Pointers::FindHandler<Engine::ISubmitHandler>(Engine::Pointers::FindHit(position));
        return button && button != &Object() && _inputGate->WouldTakeTap(*button, position);
    }
    bool HasNewTexts() {
        if (!_kind.watchesTexts) return false;
        // A button that can be paid now, for example after a gift of coins, is new to the player, too.
        const auto* button = Object().Get<Engine::Selectable>();
        std::string text = button && button->IsSwitchedInteractable() ? "enabled" : "disabled";
        for (const auto* label : Object().GetAllBelow<Engine::Label>())
            text += label->Text();
        return std::exchange(_text, text) != text;
    }

    InputGate* _inputGate = nullptr;
    WaitKind _kind;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    std::string _text;
    bool _isInSight = false;
};
AUTHORED(InputWait);

}  // namespace Tallow
