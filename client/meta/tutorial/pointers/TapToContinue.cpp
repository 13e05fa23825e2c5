#include "client/meta/tutorial/pointers/TapToContinue.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/Injector.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/interaction/ITallowSelectable.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/Pointers.h"

namespace Tallow {

AUTHORED(TapToContinue);

void TapToContinue::OnCreated() {
    Subscribe<&TapToContinue::HandleTap>(Object().Get<ITallowSelectable>()->OnInteractSucceeded, this);
    if (auto* frames = Larkhill::FindService<IFrameEventNotifierSystem>())
        Subscribe<&TapToContinue::OnApplicationFocused>(frames->OnApplicationFocused, this);
}

// Ignores the click that brings the window to the front, because the player has not read the text yet.
void TapToContinue::OnApplicationFocused(bool hasFocus) {
    auto* gate = Larkhill::FindService<InputGate>();
    if (hasFocus && gate) gate->OnNews(Object(), InputGate::kTimeToLook);
}

void TapToContinue::SetOnContinueAction(Larkhill::Callback<> continueAction) {
    _continueAction = std::move(continueAction);
    Object().SetActive(static_cast<bool>(_continueAction));
    // The button now belongs to another text. Ignore a tap that began while the button belonged to the
    // earlier text.
    if (auto* gate = Larkhill::FindService<InputGate>()) gate->OnNews(Object(), 0);
    if (_continueAction) Engine::Pointers::Select(&Object());  // for the enter key
}

}  // namespace Tallow
