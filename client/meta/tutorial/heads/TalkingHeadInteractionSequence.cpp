/*
 * Takes a speech through its steps: get the listener, if there is one, then the speaker, show
 * them, wait for the tap, hide the heads and report the end. The steps are chained by callbacks
 * from Then, which belong to the current Speech. Begin replaces that Speech, so late callbacks of
 * the previous one do nothing. Input is held back from Begin until ShowViews.
 */
#include "client/meta/tutorial/heads/TalkingHeadInteractionSequence.h"

#include "client/meta/tutorial/heads/TalkingHeadViews.h"
#include "client/meta/tutorial/heads/TutorialTalkingHeadsManager.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

void TalkingHeadInteractionSequence::ShowMessage(const TalkingHeadInitData& speakerData,
                                                 Larkhill::Callback<> onSequenceComplete) {
    Begin(speakerData, std::nullopt, std::move(onSequenceComplete));
    ObtainSpeaker();
}

void TalkingHeadInteractionSequence::ShowConversation(const TalkingHeadInitData& speakerData,
                                                      const TalkingHeadInitData& listenerData,
                                                      Larkhill::Callback<> onSequenceComplete) {
    Begin(speakerData, listenerData, std::move(onSequenceComplete));
    const auto listener = _speech->Listener =
        _heads.ObtainTalkingHead(listenerData.Alias, listenerData.VisualType, listenerData.Position);
    listener->WhenLoaded(Then(&TalkingHeadInteractionSequence::ObtainSpeaker));
}

void TalkingHeadInteractionSequence::Begin(const TalkingHeadInitData& speakerData,
                                           std::optional<TalkingHeadInitData> listenerData,
                                           Larkhill::Callback<> onSequenceComplete) {
    ResetState();
    _speech = std::make_unique<Speech>();
    _speech->SpeakerData = speakerData;
    _speech->ListenerData = std::move(listenerData);
    _speech->OnComplete = std::move(onSequenceComplete);
    _speech->Block = _inputBlocker.Hold("TalkingHeadWaitForPopup");
}

Larkhill::Callback<> TalkingHeadInteractionSequence::Then(void (TalkingHeadInteractionSequence::*step)()) {
    // Because the Speech owns the callback, a step that runs through it can use _speech without a
    // null check.
    return {_speech.get(), [this, step] { (this->*step)(); }};
}

void TalkingHeadInteractionSequence::ObtainSpeaker() {
    const TalkingHeadInitData& data = _speech->SpeakerData;
    // The local pointer keeps the head alive: if it is loaded already, WhenLoaded runs ShowViews
    // at once, and that can end the speech.
    const auto speaker = _speech->Speaker =
        _heads.ObtainTalkingHead(data.Alias, data.VisualType, data.Position);
    speaker->WhenLoaded(Then(&TalkingHeadInteractionSequence::ShowViews));
}

void TalkingHeadInteractionSequence::ShowViews() {
    Speech& speech = *_speech;
    // Released before the check, so that input comes back even if a head couldn't be loaded.
    speech.Block.Release();
    if (!speech.Speaker->View() || (speech.Listener && !speech.Listener->View()))
        return RemoveHeadsThenComplete();

    speech.Speaker->View()->Object().MoveToLast();  // so that its speech bubble covers the other head
    speech.Speaker->View()->SetIsAlone(_heads.Count() == 1);
    speech.Speaker->Show(speech.SpeakerData.Message, speech.SpeakerData.Mood,
                         Then(&TalkingHeadInteractionSequence::ListenForTap));
    // If the speaker is also the listener, the head must keep its bubble and its button.
    if (!speech.Listener || speech.Listener == speech.Speaker) return;
    speech.Listener->Show("", speech.ListenerData->Mood, nullptr);
    speech.Listener->View()->SetOnContinueAction(nullptr);
}

void TalkingHeadInteractionSequence::ListenForTap() {
    if (BaseTalkingHeadView* view = _speech->Speaker->View())
        view->SetOnContinueAction(Then(&TalkingHeadInteractionSequence::Continue));
}

void TalkingHeadInteractionSequence::Continue() {
    Speech& speech = *_speech;
    if (speech.SpeakerData.LeaveOnScreen) return speech.OnComplete();
    // If the speech is reset while the heads are hiding, this makes ResetState remove them,
    // although they still count as shown.
    speech.IsLeaving = true;
    if (speech.Listener && speech.Listener->View()) speech.Listener->View()->Hide(nullptr);
    speech.Speaker->View()->Hide(Then(&TalkingHeadInteractionSequence::RemoveHeadsThenComplete));
}

void TalkingHeadInteractionSequence::RemoveHeadsThenComplete() {
    // ClearViews needs the current speech, which OnComplete may end or replace, so the heads go
    // first.
    ClearViews();
    _speech->OnComplete();
}

// Leaves _speech in place, so that RemoveHeadsThenComplete can still reach OnComplete.
void TalkingHeadInteractionSequence::ClearViews() {
    if (!_speech) return;
    for (const auto& head : {_speech->Speaker, _speech->Listener})
        if (head) _heads.RemoveTalkingHead(*head);
}

// Removes the heads that are not shown yet or are leaving, because nothing else would remove them. The other
// heads stay on the screen, but no longer react to a tap.
void TalkingHeadInteractionSequence::ResetState() {
    // Taken out of the member first, so the sequence has no current speech while the heads are
    // removed. The speech's callbacks stop working when it is destroyed at the end of this
    // function.
    const std::unique_ptr<Speech> speech = std::move(_speech);
    if (!speech) return;
    for (const auto& head : {speech->Speaker, speech->Listener}) {
        if (!head) continue;
        // A head that is still loading has no view, so IsShown returns false and the head is
        // removed.
        if (head->IsShown() && !speech->IsLeaving)
            head->View()->SetOnContinueAction(nullptr);
        else
            _heads.RemoveTalkingHead(*head);
    }
}

}  // namespace Tallow
