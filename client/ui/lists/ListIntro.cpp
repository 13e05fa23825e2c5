#include "client/ui/lists/ListIntro.h"

#include "client/foundation/injection/Injector.h"
#include "client/ui/animation/AnimLink.h"
#include "client/ui/sequences/UISequence.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

void ListIntro::Play(std::span<const Engine::Ref<Engine::SceneObject>> rows) {
    if (!_isShown) return;
    Cancel();
    _sequence = std::make_shared<UIAutoClearingSequence>();
    for (int32_t priority = 0; Engine::SceneObject * row : rows) {
        AnimLink* link = row->Get<AnimLink>();
        if (!link) continue;
        link->Setup();
        _sequence->AddStep(link, priority++);
    }
    Larkhill::FindService<IDisparateUISequenceController>()->Enqueue(_sequenceConfig, _sequence,
                                                                     _isSequenced);
}

// Stops the intro. If its sequence is still waiting for its turn, removes the sequence, because the rows may
// show other items when it would start.
void ListIntro::Cancel() {
    const std::shared_ptr<UISequence> sequence = std::move(_sequence);
    auto* controller = sequence ? Larkhill::FindService<IDisparateUISequenceController>() : nullptr;
    if (controller) controller->Cancel(sequence.get());
}

}  // namespace Tallow
