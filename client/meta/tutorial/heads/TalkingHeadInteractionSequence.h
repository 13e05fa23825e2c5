#pragma once

#include <optional>

#include "client/meta/tutorial/heads/TalkingHead.h"
#include "client/ui/core/UIHold.h"

namespace Tallow {

class InputBlockerController;
class TutorialTalkingHeadsManager;

// Runs one speech: the heads appear, the player taps, and the heads leave again, unless they are to stay. If
// a head can't be loaded, the speech completes at once.
class TalkingHeadInteractionSequence final {
  public:
    TalkingHeadInteractionSequence(TutorialTalkingHeadsManager& heads, InputBlockerController& inputBlocker)
        : _heads(heads), _inputBlocker(inputBlocker) {}

    void ShowMessage(const TalkingHeadInitData& speakerData, Larkhill::Callback<> onSequenceComplete);
    void ShowConversation(const TalkingHeadInitData& speakerData, const TalkingHeadInitData& listenerData,
                          Larkhill::Callback<> onSequenceComplete);

    void ClearViews();  // removes the heads of the speech at once
    // Ends the speech without calling back. Heads that are on the screen stay.
    void ResetState();

  private:
    // Owns all callbacks of a speech. When this object is destroyed, the callbacks do nothing any more.
    struct Speech final : Larkhill::Object {
        TalkingHeadInitData SpeakerData;
        std::optional<TalkingHeadInitData> ListenerData;
        std::shared_ptr<TalkingHead> Speaker, Listener;
        Larkhill::Callback<> OnComplete;
        UIHold Block;
        bool IsLeaving = false;
    };

    void Begin(const TalkingHeadInitData& speakerData, std::optional<TalkingHeadInitData> listenerData,
               Larkhill::Callback<> onSequenceComplete);
    Larkhill::Callback<> Then(void (TalkingHeadInteractionSequence::*step)());
    void ObtainSpeaker();
    void ShowViews();
    void ListenForTap();
    void Continue();
    void RemoveHeadsThenComplete();

    TutorialTalkingHeadsManager& _heads;
    InputBlockerController& _inputBlocker;
    std::unique_ptr<Speech> _speech;
};

}  // namespace Tallow
