#pragma once

#include <vector>

#include "client/ui/sequences/UISequence.h"

namespace Tallow {

class IFrameEventNotifierSystem;

class DisparateUISequenceController final : public Larkhill::Object, public IDisparateUISequenceController {
    INJECTABLE();

  public:
    void Enqueue(const SequenceEntryConfiguration& configuration, SequenceStepRef sequenceStep,
                 bool isSequenced) override;
    void Cancel(IUISequenceStep* sequenceStep) override;

  private:
    struct NamedSequence {
        std::string name;
        std::shared_ptr<UISequence> sequence;
    };

    void PostConstruct() override;
    void ProcessQueues();

    IFrameEventNotifierSystem* _frameEvents = nullptr;
    std::vector<NamedSequence> _uiSequences;         // in the order of their first use; never removed
    std::vector<SequenceStepRef> _unsequencedSteps;  // kept alive while they run
};

}  // namespace Tallow
