#include "client/meta/tutorial/actions/TalkingHeadActions.h"

#include "client/meta/tutorial/heads/TalkingHeadViews.h"
#include "client/meta/tutorial/heads/TutorialTalkingHeadsManager.h"
#include "client/meta/tutorial/TutorialServices.h"

namespace Tallow {

TutorialActionShowTalkingHead::TutorialActionShowTalkingHead(TutorialServices& services,
                                                             TalkingHeadInitData speaker,
                                                             std::optional<TalkingHeadInitData> listener)
    : BasicWaitForCompleteTutorialAction(services),
      _speakerData(std::move(speaker)),
      _listenerData(std::move(listener)),
      _sequence(*services.Heads, *services.InputBlocker) {}

void TutorialActionShowTalkingHead::EnterAction() {
    if (_listenerData)
        _sequence.ShowConversation(_speakerData, *_listenerData, Completion());
    else
        _sequence.ShowMessage(_speakerData, Completion());
}

void TutorialActionShowTalkingHead::Kill() {
    _sequence.ClearViews();
    Exit();
}

void TutorialActionHideTalkingHead::EnterAction() {
    _talkingHead = _services.Heads->TryGetTalkingHeadByAlias(_alias);
    if (_talkingHead && _talkingHead->IsShown())
        _talkingHead->View()->Hide(Completion());
    else
        MarkCompleteAndWaitForExit();
}

// Removes the head, even if the action is exited before the head has left the screen.
void TutorialActionHideTalkingHead::ExitAction() {
    if (const auto head = std::exchange(_talkingHead, nullptr)) _services.Heads->RemoveTalkingHead(*head);
}

}  // namespace Tallow
