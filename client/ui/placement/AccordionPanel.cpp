#include "client/ui/placement/AccordionPanel.h"

#include "engine/anim/Tweens.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(AccordionPanel);

void AccordionPanel::OnPlay() {
    _accordionSequence.Kill();
    const Engine::Vector3 scale = _panel->LocalScale();
    _accordionSequence =
        Engine::Sequence(this)
            .Insert(0, Engine::Tweens::Scale(*_panel, {scale.x, 1, scale.z}, _expansionTime)
                           .SetEase(_expansionEaseType))
            .Insert(0, Engine::Tweens::Fade(*_canvasGroup, 1, _fadeInTime).SetEase(_fadeInEaseType))
            .OnComplete([this] { Skip(); });
}

void AccordionPanel::JumpTo(float expansion) {
    _accordionSequence.Kill();
    _canvasGroup->Alpha = expansion;
    _panel->SetLocalScale({1, expansion, 1});
}

}  // namespace Tallow
