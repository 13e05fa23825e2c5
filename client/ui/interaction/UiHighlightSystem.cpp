#include "client/ui/interaction/UiHighlightSystem.h"

#include <algorithm>

#include "client/ui/animation/AnimationTriggers.h"

namespace Tallow {

void UiHighlightSystem::RegisterObject(const std::string& id, AnimationTrigger& trigger) {
    UnregisterObject(id, trigger);
    _targets.push_back({id, trigger});
}

void UiHighlightSystem::UnregisterObject(const std::string& id, AnimationTrigger& trigger) {
    std::erase_if(_targets, [&](const Target& target) {
        return !target.trigger || (target.trigger == &trigger && target.id == id);
    });
}

bool UiHighlightSystem::HasAtLeastOneRegisteredObject(const std::string& tutorialId) const {
    return std::ranges::any_of(
        _targets, [&](const Target& target) { return target.trigger && target.id == tutorialId; });
}

void UiHighlightSystem::HighlightObject(const std::string& tutorialId, const std::string& animation) {
    for (const Target& target : std::vector(_targets))
        if (target.trigger && target.id == tutorialId) target.trigger->Play(animation);
}

void UiHighlightSystem::UnhighlightObject(const std::string& tutorialId) {
    for (const Target& target : std::vector(_targets))
        if (target.trigger && target.id == tutorialId) target.trigger->Stop(true);
}

void UiHighlightSystem::ClearHighlightedObjects() {
    for (const Target& target : std::vector(_targets))
        if (target.trigger) target.trigger->Stop(true);
}

}  // namespace Tallow
