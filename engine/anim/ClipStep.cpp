/*
 * Keeps one list of components for each type: Join fills the lists, Run steps them and then drops
 * the inactive entries, and the flag _isListed prevents a second entry.
 */
#include "engine/anim/ClipStep.h"

#include "engine/anim/Animator.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"

namespace Engine {
namespace {

template <class T>
std::vector<Ref<T>> stepped;

[[maybe_unused]] const bool areClipsStepped = (SetFrameStep(FrameStep::Clips, ClipStep::Run), true);

}  // namespace

template <class T>
void ClipStep::Add(T& component) {
    if (!std::exchange(component._isListed, true)) stepped<T>.push_back(component);
}

template <class T>
void ClipStep::StepAll() {
    // The count is fixed beforehand, so a component that joins this list during the walk waits for
    // the next frame. Access goes by index, because push_back may move the elements.
    for (size_t i = 0, count = stepped<T>.size(); i < count; ++i) {
        T* component = stepped<T>[i];
        try {
            if (component && component->IsActive()) component->Step(Time::Delta());
        } catch (...) {
            Log::CurrentException("Clips");
        }
    }
    // Clearing the flag lets a dropped component join again.
    std::erase_if(stepped<T>, [](T* component) {
        if (component) component->_isListed = component->IsActive();
        return !component || !component->_isListed;
    });
}

void ClipStep::Join(ClipPlayer& player) { Add(player); }
void ClipStep::Join(Animator& animator) { Add(animator); }

void ClipStep::Run() {
    StepAll<ClipPlayer>();
    StepAll<Animator>();
}

}  // namespace Engine
