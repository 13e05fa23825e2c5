/*
 * Forwards a cut scene's speeches, and its requests to remove them, to one interaction sequence.
 */
#include "client/meta/tutorial/heads/CutSceneTalkingHeads.h"

#include "client/meta/tutorial/heads/TutorialTalkingHeadsManager.h"
#include "client/ui/overlays/FullScreenOverlayController.h"

namespace Tallow {

INJECT_FIELDS(CutSceneTalkingHeads, Larkhill::Object, _heads, _inputBlocker)

void CutSceneTalkingHeads::ShowMessage(const CutSceneTalkingHead& speech, Larkhill::Callback<> onTapped) {
    _sequence->ShowMessage(speech, [this, onTapped = std::move(onTapped)]() mutable {
        _sequence->ResetState();
        onTapped();
    });
}

void CutSceneTalkingHeads::ClearViews() {
    // This comes first, because ResetState drops the speech, and ClearViews finds the heads
    // through the speech.
    _sequence->ClearViews();
    _sequence->ResetState();
}

}  // namespace Tallow
