#pragma once

#include "client/ui/animation/ProgrammaticAnimation.h"
#include "engine/anim/Tween.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// Unfolds a panel and fades it in. The panel stays open until Stop is called.
class AccordionPanel final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_panel", &T::_panel)("_expansionEaseType", &T::_expansionEaseType)("_expansionTime",
                                                                              &T::_expansionTime);
        f("_canvasGroup", &T::_canvasGroup)("_fadeInEaseType", &T::_fadeInEaseType)("_fadeInTime",
                                                                                    &T::_fadeInTime);
    }

  private:
    void OnPlay() override;
    void OnStop() override { JumpTo(0); }
    void OnSkip() override { JumpTo(1); }
    void OnPause() override { _accordionSequence.Pause(); }
    void OnResume() override { _accordionSequence.Play(); }
    void JumpTo(float expansion);

    Engine::Ref<Engine::SceneObject> _panel;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ease _expansionEaseType = Engine::Ease::Unset, _fadeInEaseType = Engine::Ease::Unset;
    float _expansionTime = 0, _fadeInTime = 0;
    Engine::Tween _accordionSequence;
};

}  // namespace Tallow
