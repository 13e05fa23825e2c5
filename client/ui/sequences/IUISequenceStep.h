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

// Whom a step tells that it has ended: nobody, or somebody who may be gone by then.
class SequenceEnd : public WeakRef<ISequenceEnd> {
  public:
    using WeakRef::WeakRef;

    void Report() {  // only the first counts
        if (ISequenceEnd* receiver = std::exchange(*this, nullptr)) receiver->SequenceEndCallback();
    }
};

// A short piece of a presentation: a fade, a clip, a count, a flying reward.
class IUISequenceStep {
  public:
    virtual ~IUISequenceStep() = default;

    // It keeps `onEnd`, and reports there when it has ended, also by Skip. IsRunning is false by then.
    virtual void Begin(SequenceEnd onEnd) = 0;
    virtual void Skip() = 0;  // to its end state, at once
    virtual bool IsRunning() const = 0;
};

// A step as a sequence holds it. One whose owner is destroyed counts as ended.
class SequenceStepRef {
  public:
    SequenceStepRef() = default;
    SequenceStepRef(std::nullptr_t) {}
    // A step of its own, which this keeps alive; `owner` is what it works on.
    template <std::derived_from<IUISequenceStep> T>
    SequenceStepRef(std::shared_ptr<T> step) : _step(step.get()), _kept(std::move(step)) {}
    SequenceStepRef(const Larkhill::Object* owner, std::shared_ptr<IUISequenceStep> step)
        : _step(step.get()), _kept(std::move(step)), _owner(owner->Handle()), _hasOwner(true) {}
    // A member of its owner.
    SequenceStepRef(const Larkhill::Object* owner, IUISequenceStep& step)
        : _step(&step), _owner(owner->Handle()), _hasOwner(true) {}
    // A component that is a step itself.
    template <std::derived_from<IUISequenceStep> T>
    requires std::derived_from<T, Larkhill::Object> SequenceStepRef(T* step) {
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

// In which named sequence a widget's step plays, and when.
struct SequenceEntryConfiguration {
    std::string SequenceName;
    int32_t SequencePriority = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("SequenceName", &T::SequenceName)("SequencePriority", &T::SequencePriority);
    }
};

// Lets widgets that know nothing of each other play in a fixed order.
class IDisparateUISequenceController {
  public:
    // An idle sequence begins in the late frame. A step that is not sequenced begins at once.
    virtual void Enqueue(const SequenceEntryConfiguration& configuration, SequenceStepRef sequenceStep,
                         bool isSequenced) = 0;
    virtual void Cancel(IUISequenceStep* sequenceStep) = 0;  // skips it, also where it still waits
};

}  // namespace Tallow
