#pragma once

#include "client/meta/tutorial/actions/TutorialAction.h"
#include "client/meta/tutorial/heads/TalkingHeadInteractionSequence.h"

namespace Tallow {

// Shows a head that speaks, and optionally one that listens, until the player taps. Then waits until the
// heads have left, unless they are to stay.
class TutorialActionShowTalkingHead final : public BasicWaitForCompleteTutorialAction {
  public:
    TutorialActionShowTalkingHead(TutorialServices& services, TalkingHeadInitData speaker,
                                  std::optional<TalkingHeadInitData> listener);

    void Kill() override;

  private:
    void EnterAction() override;
    void ExitAction() override { _sequence.ResetState(); }

    const TalkingHeadInitData _speakerData;
    const std::optional<TalkingHeadInitData> _listenerData;
    TalkingHeadInteractionSequence _sequence;
};

// Hides a talking head that an earlier action has left on the screen.
class TutorialActionHideTalkingHead final : public BasicWaitForCompleteTutorialAction {
  public:
    TutorialActionHideTalkingHead(TutorialServices& services, std::string alias)
        : BasicWaitForCompleteTutorialAction(services), _alias(std::move(alias)) {}

  private:
    void EnterAction() override;
    void ExitAction() override;

    const std::string _alias;
    std::shared_ptr<TalkingHead> _talkingHead;
};

}  // namespace Tallow
