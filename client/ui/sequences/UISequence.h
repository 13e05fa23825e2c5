#pragma once

#include <vector>

#include "client/foundation/events/Action.h"
#include "client/ui/sequences/IUISequenceStep.h"

namespace Tallow {

// Plays steps by ascending priority. Steps of the same priority play together; the one that was added last
// begins first. The next priority follows when they have all ended. Keep the sequence in a shared_ptr if one
// of its own steps may drop it.
class UISequence : public Larkhill::Object,
                   public IUISequenceStep,
                   public ISequenceEnd,
                   public std::enable_shared_from_this<UISequence> {
  public:
    // If the sequence is running, the step begins at once, whatever its priority.
    void AddStep(SequenceStepRef step, int32_t priority);
    void RemoveStep(IUISequenceStep* step);  // also calls Skip on the step
    bool ContainsStep(const IUISequenceStep* step) const;
    bool IsEmpty() const { return _allSequenceEntries.empty(); }

    void Begin(SequenceEnd onEnd) override;  // throws if it is running
    void Skip() override;
    bool IsRunning() const override { return _isRunning; }
    // Removes all steps without skipping them, and ends the sequence.
    void Stop();

    void SequenceEndCallback() override;
    // Removes destroyed steps, also in nested sequences, and lets the next steps begin. Otherwise the
    // sequence would wait for ever, because destroyed steps don't report their end.
    void PassOverDestroyedSteps();

  protected:
    struct UISequenceEntry {
        int32_t Priority;
        SequenceStepRef Step;
        bool HasBegun = false;
    };

    virtual void EndSequence();

    std::vector<UISequenceEntry> _allSequenceEntries;  // sorted by priority

  private:
    class Processing;

    void BeginStep(UISequenceEntry& entry);
    void BeginLevel(int32_t priority);

    std::vector<SequenceStepRef> _currentlyRunningSteps;
    SequenceEnd _endCallback;
    // Above 0 while a step begins or is removed. Steps that end meanwhile are handled later.
    int _processingEntries = 0;
    bool _isRunning = false;
};

// A sequence that removes its steps when it ends.
class UIAutoClearingSequence final : public UISequence {
  protected:
    void EndSequence() override;
};

// Calls an action, and ends at once.
class CallbackUISequenceStep final : public IUISequenceStep {
  public:
    explicit CallbackUISequenceStep(Larkhill::Action<> callback) : _callback(std::move(callback)) {}

    void Begin(SequenceEnd onEnd) override;
    void Skip() override {}
    bool IsRunning() const override { return false; }

  private:
    Larkhill::Action<> _callback;
};

class UISequenceBuilder {
  public:
    explicit UISequenceBuilder(bool clearsOnComplete = false);

    UISequenceBuilder& AppendStep(SequenceStepRef step);  // plays after the steps before it
    UISequenceBuilder& AppendCallback(Larkhill::Action<> callback);
    // Adds a step with this priority. Steps with the same priority play together. If this priority is higher
    // than all before, the next appended step gets the same one.
    UISequenceBuilder& InsertStep(SequenceStepRef step, int32_t priority);
    std::shared_ptr<UISequence> Build() const { return _ourSequence; }

  private:
    std::shared_ptr<UISequence> _ourSequence;
    int32_t _currentEndPriority = 0;
};

}  // namespace Tallow
