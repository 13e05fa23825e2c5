#include <algorithm>

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/interaction/InputGate.h"
#include "engine/controls/Selectable.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

namespace {

// Says how long an InputWait ignores taps and keys, and why. "When a tap counts" in client/ui/README.md tells
// how to choose a kind.
struct WaitKind {
    std::string_view name;      // the name of the kind in content files
    double inSight = 0;         // how long the object ignores input after it appears, in seconds
    bool isForControls = true;  // true: the object is pale while it waits; false for whole windows
    bool watchesTexts = false;  // true: the object waits again whenever one of its texts changes

    void ReadFrom(const Engine::AuthoredValue& value);
};

constexpr WaitKind kWaitKinds[] = {
    {.name = "popup", .inSight = 0.2, .isForControls = false},
    {.name = "messages", .inSight = 0.2, .isForControls = false, .watchesTexts = true},
    {.name = "announcement", .inSight = 0.8, .isForControls = false},
    // The player expects the buttons of "price" and "loss", so these two kinds wait less than a surprise.
    {.name = "price", .inSight = 0.5, .watchesTexts = true},
    {.name = "loss", .inSight = 0.6},
    {.name = "surprise", .inSight = 1.5},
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
        if (!_kind.isForControls) return;
        _canvasGroup = Object().Get<Engine::CanvasGroup>();
        if (!_canvasGroup) _canvasGroup = Object().Add<Engine::CanvasGroup>();
    }
    // Starts the wait at once. OnLateFrame would be too late if the back key is released in this frame.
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
        // If a control appears where the player has just tapped, it waits longer, so that a double tap doesn't
        // press it. Check this for a moment (kTimeToOpen), because the control moves while its window opens.
        constexpr double kTimeForSecondTap = 0.9, kTimeToOpen = 0.1;
        const double now = Engine::Time::Real();
        if (!wasInSight) _cameAt = now;
        if (_isInSight && now < _cameAt + kTimeToOpen && _kind.isForControls &&
            _inputGate->IsUnderLastTap(Object(), _cameAt))
            _inputGate->OnNews(Object(), _cameAt + kTimeForSecondTap - now);
        if (!_canvasGroup) return;
        // A disabled control is grey anyway. If it got pale, too, its grey would change for no reason.
        const float full = _inputGate->IsReady(Object()) || IsDisabledControl() ? 1 : 0.5f;
        // The control gets brighter gradually.
        _canvasGroup->Alpha = std::min(full, _canvasGroup->Alpha + 3 * Engine::Time::RealDelta());
    }

  private:
    bool IsDisabledControl() const {
        const auto* control = Object().Get<Engine::Selectable>();
        return control && !control->IsSwitchedInteractable();
    }

    bool HasNewTexts() {
        if (!_kind.watchesTexts) return false;
        // A button that can be paid now, for example after a gift of coins, is new to the player, too.
        std::string text = IsDisabledControl() ? "disabled" : "enabled";
        for (const auto* label : Object().GetAllBelow<Engine::Label>())
            text += label->Text();
        return std::exchange(_text, text) != text;
    }

    InputGate* _inputGate = nullptr;
    WaitKind _kind;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    std::string _text;
    bool _isInSight = false;
    double _cameAt = 0;  // when the object came in sight
};
AUTHORED(InputWait);

}  // namespace Tallow
