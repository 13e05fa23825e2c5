#include "client/ui/sequences/UISequence.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Log.h"

namespace Tallow {

// Makes SequenceEndCallback do nothing while a step begins or is removed.
class UISequence::Processing {
  public:
    explicit Processing(UISequence& sequence) : _sequence(sequence) { ++_sequence._processingEntries; }
    ~Processing() { --_sequence._processingEntries; }

  private:
    UISequence& _sequence;
};

void UISequence::AddStep(SequenceStepRef step, int32_t priority) {
    const auto self = weak_from_this().lock();
    auto place = std::ranges::upper_bound(_allSequenceEntries, priority, {}, &UISequenceEntry::Priority);
    place = _allSequenceEntries.insert(place, {priority, std::move(step)});
    if (!_isRunning) return;
    BeginStep(*place);
    SequenceEndCallback();
}

void UISequence::RemoveStep(IUISequenceStep* step) {
    const auto self = weak_from_this().lock();
    auto entry = std::ranges::find(_allSequenceEntries, step, [](auto& each) { return each.Step.Get(); });
    if (!step || entry == _allSequenceEntries.end()) return;
    const SequenceStepRef removed = entry->Step;
    _allSequenceEntries.erase(entry);
    std::erase_if(_currentlyRunningSteps, [&](const SequenceStepRef& each) { return each.Get() == step; });
    {
        Processing processing(*this);
        removed.Skip();
    }
    SequenceEndCallback();
}

bool UISequence::ContainsStep(const IUISequenceStep* step) const {
    return std::ranges::any_of(_allSequenceEntries,
                               [&](auto& entry) { return step && entry.Step.Get() == step; });
}

void UISequence::Begin(SequenceEnd onEnd) {
    if (_isRunning) throw std::logic_error("Cannot Begin a sequence that is already running!");
    _endCallback = onEnd;
    _isRunning = true;
    for (UISequenceEntry& entry : _allSequenceEntries)
        entry.HasBegun = false;
    SequenceEndCallback();
}

void UISequence::Skip() {
    const auto self = weak_from_this().lock();
    for (const UISequenceEntry& entry : std::vector(_allSequenceEntries))
        entry.Step.Skip();
    SequenceEndCallback();
}

void UISequence::Stop() {
    _allSequenceEntries.clear();
    _currentlyRunningSteps.clear();
    SequenceEndCallback();
}

void UISequence::SequenceEndCallback() {
    const auto self = weak_from_this().lock();
    while (_isRunning && _processingEntries == 0) {
        std::erase_if(_currentlyRunningSteps, [](const SequenceStepRef& step) { return !step.IsRunning(); });
        if (!_currentlyRunningSteps.empty()) return;
        auto next = std::ranges::find(_allSequenceEntries, false, &UISequenceEntry::HasBegun);
        if (next == _allSequenceEntries.end()) return EndSequence();
        BeginLevel(next->Priority);
    }
}

void UISequence::BeginLevel(int32_t priority) {
    // Searches the whole list again after each step, because the step may have added or removed others.
    auto isDue = [&](const UISequenceEntry& entry) { return entry.Priority == priority && !entry.HasBegun; };
    while (true) {
        auto due = std::find_if(_allSequenceEntries.rbegin(), _allSequenceEntries.rend(), isDue);
        if (due == _allSequenceEntries.rend()) return;
        BeginStep(*due);
    }
}

void UISequence::BeginStep(UISequenceEntry& entry) {
    entry.HasBegun = true;
    const SequenceStepRef step = entry.Step;
    if (!step.Get()) return;
    Processing processing(*this);
    _currentlyRunningSteps.push_back(step);
    try {
        step.Get()->Begin(this);
    } catch (const std::exception& error) {  // the step counts as ended, so that later steps still play
        Engine::Log::Error(std::string("A step of a sequence failed to begin: ") + error.what());
        std::erase_if(_currentlyRunningSteps,
                      [&](const SequenceStepRef& each) { return each.Get() == step.Get(); });
    }
}

void UISequence::PassOverDestroyedSteps() {
    const auto self = weak_from_this().lock();
    for (size_t i = 0; i < _currentlyRunningSteps.size(); ++i)
        if (auto* nested = dynamic_cast<UISequence*>(_currentlyRunningSteps[i].Get()))
            nested->PassOverDestroyedSteps();
    if (!std::ranges::all_of(_currentlyRunningSteps, &SequenceStepRef::Get)) SequenceEndCallback();
}

void UISequence::EndSequence() {
    _isRunning = false;
    _endCallback.Report();
}

void UIAutoClearingSequence::EndSequence() {
    _allSequenceEntries.clear();
    UISequence::EndSequence();
}

void CallbackUISequenceStep::Begin(SequenceEnd onEnd) {
    onEnd.Report();
    _callback();
}

UISequenceBuilder::UISequenceBuilder(bool clearsOnComplete)
    : _ourSequence(clearsOnComplete ? std::make_shared<UIAutoClearingSequence>()
                                    : std::make_shared<UISequence>()) {}

UISequenceBuilder& UISequenceBuilder::AppendStep(SequenceStepRef step) {
    _ourSequence->AddStep(std::move(step), _currentEndPriority++);
    return *this;
}

UISequenceBuilder& UISequenceBuilder::AppendCallback(Larkhill::Action<> callback) {
    return AppendStep(std::make_shared<CallbackUISequenceStep>(std::move(callback)));
}

UISequenceBuilder& UISequenceBuilder::InsertStep(SequenceStepRef step, int32_t priority) {
    _ourSequence->AddStep(std::move(step), priority);
    _currentEndPriority = std::max(_currentEndPriority, priority);
    return *this;
}

}  // namespace Tallow
