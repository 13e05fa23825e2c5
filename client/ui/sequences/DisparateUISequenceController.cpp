#include "client/ui/sequences/DisparateUISequenceController.h"

#include <algorithm>

#include "client/foundation/frame/IFrameEventNotifierSystem.h"

namespace Tallow {

INJECT_FIELDS(DisparateUISequenceController, Larkhill::Object, _frameEvents)

void DisparateUISequenceController::PostConstruct() {
    Larkhill::Subscribe<&DisparateUISequenceController::ProcessQueues>(_frameEvents->OnLateUpdate, this);
}

void DisparateUISequenceController::Enqueue(const SequenceEntryConfiguration& configuration,
                                            SequenceStepRef sequenceStep, bool isSequenced) {
    if (!sequenceStep.Get()) return;
    if (!isSequenced) {
        _unsequencedSteps.push_back(sequenceStep);
        return sequenceStep.Get()->Begin(nullptr);
    }
    auto named = std::ranges::find(_uiSequences, configuration.SequenceName, &NamedSequence::name);
    if (named == _uiSequences.end())
        named = _uiSequences.insert(named,
                                    {configuration.SequenceName, std::make_shared<UIAutoClearingSequence>()});
    named->sequence->AddStep(std::move(sequenceStep), configuration.SequencePriority);
}

void DisparateUISequenceController::Cancel(IUISequenceStep* sequenceStep) {
    if (!sequenceStep) return;
    for (const NamedSequence& named : _uiSequences)
        if (named.sequence->ContainsStep(sequenceStep)) return named.sequence->RemoveStep(sequenceStep);
    sequenceStep->Skip();
}

// Begins the sequences that have new steps. Loops by index, because a step may enqueue another step, and this
// may add a sequence.
void DisparateUISequenceController::ProcessQueues() {
    for (size_t i = 0; i < _uiSequences.size(); ++i) {
        UISequence& sequence = *_uiSequences[i].sequence;
        if (sequence.IsRunning())
            sequence.PassOverDestroyedSteps();
        else if (!sequence.IsEmpty())
            sequence.Begin(nullptr);
    }
    for (size_t i = 0; i < _unsequencedSteps.size(); ++i)
        if (auto* sequence = dynamic_cast<UISequence*>(_unsequencedSteps[i].Get()))
            sequence->PassOverDestroyedSteps();
    std::erase_if(_unsequencedSteps, [](const SequenceStepRef& step) { return !step.IsRunning(); });
}

}  // namespace Tallow
