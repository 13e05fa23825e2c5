/*
 * Adapts the interaction sequence to the interface that cut scenes use, running one speech at a
 * time.
 */
#pragma once

#include "client/meta/tutorial/heads/TalkingHeadInteractionSequence.h"

namespace Tallow {

// Lets cut scenes use the tutorial's talking heads.
class CutSceneTalkingHeads final : public Larkhill::Object, public ICutSceneTalkingHeads {
    INJECTABLE();

  public:
    void ShowMessage(const CutSceneTalkingHead& speech, Larkhill::Callback<> onTapped) override;
    void ClearViews() override;

  private:
    // The sequence takes references, so it can only be built once both pointers are injected.
    void PostConstruct() override { _sequence.emplace(*_heads, *_inputBlocker); }

    TutorialTalkingHeadsManager* _heads = nullptr;
    InputBlockerController* _inputBlocker = nullptr;
    std::optional<TalkingHeadInteractionSequence> _sequence;
};

}  // namespace Tallow
