#pragma once

#include <memory>
#include <string>
#include <utility>

#include "client/ui/core/WeakRef.h"

namespace Engine {
template <class T>
class FieldList;
}

namespace Tallow {

class ISequenceEnd {
  public:
    virtual void SequenceEndCallback() = 0;
};

// The receiver to which a step reports its end. It may be null, and may be destroyed before the step ends.
class SequenceEnd : public WeakRef<ISequenceEnd> {
  public:
    using WeakRef::WeakRef;

    void Report() {  // only the first call counts
        if (ISequenceEnd* receiver = std::exchange(*this, nullptr)) receiver->SequenceEndCallback();
    }
};

// A step of a sequence: a short piece of a presentation, such as a fade, a clip, a number that counts up, or
// a reward that flies.
class IUISequenceStep {
  public:
    virtual ~IUISequenceStep() = default;

    // The step must call onEnd.Report() when it has ended, also after Skip. IsRunning must be false by then.
    virtual void Begin(SequenceEnd onEnd) = 0;
    virtual void Skip() = 0;  // jumps to the end state at once
    virtual bool IsRunning() const = 0;
};

// A sequence's reference to a step. If the step's owner is destroyed, the step counts as ended.
class SequenceStepRef {
  public:
    SequenceStepRef() = default;
    SequenceStepRef(std::nullptr_t) {}
    // Refers to a step, and keeps it alive. `owner` is the object on which the step works.
    template <std::derived_from<IUISequenceStep> T>
    SequenceStepRef(std::shared_ptr<T> step) : _step(step.get()), _kept(std::move(step)) {}
    SequenceStepRef(const Larkhill::Object* owner, std::shared_ptr<IUISequenceStep> step)
        : _step(step.get()), _kept(std::move(step)), _owner(owner->Handle()), _hasOwner(true) {}
    // Refers to a step that is a member of `owner`.
    SequenceStepRef(const Larkhill::Object* owner, IUISequenceStep& step)
        : _step(&step), _owner(owner->Handle()), _hasOwner(true) {}
    // Refers to a component that is a step itself.
    template <std::derived_from<IUISequenceStep> T>
        requires std::derived_from<T, Larkhill::Object>
    SequenceStepRef(T* step) {
        if (step) *this = SequenceStepRef(step, *step);
    }

    IUISequenceStep* Get() const { return !_hasOwner || _owner.Get() ? _step : nullptr; }
    bool IsRunning() const { return Get() && Get()->IsRunning(); }
    void Skip() const {
        if (IUISequenceStep* step = Get()) step->Skip();
    }

  private:
    IUISequenceStep* _step = nullptr;
    std::shared_ptr<IUISequenceStep> _kept;
    Larkhill::ObjectHandle _owner;
    bool _hasOwner = false;
};

// Says in which named sequence a widget's step plays, and at which priority.
struct SequenceEntryConfiguration {
    std::string SequenceName;
    int32_t SequencePriority = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("SequenceName", &T::SequenceName)("SequencePriority", &T::SequencePriority);
    }
};

// Lets widgets that know nothing of each other play their steps in a fixed order.
class IDisparateUISequenceController {
  public:
    // Adds the step to the sequence that `configuration` names. If this sequence isn't running yet, it begins
    // in the next late update, when other widgets have added their steps, too. If isSequenced is false, the
    // step begins at once, and belongs to no sequence.
    virtual void Enqueue(const SequenceEntryConfiguration& configuration, SequenceStepRef sequenceStep,
                         bool isSequenced) = 0;
    virtual void Cancel(IUISequenceStep* sequenceStep) = 0;  // skips the step, even if it hasn't begun
};

}  // namespace Tallow
