#pragma once

#include <memory>
#include <span>

#include "client/ui/sequences/IUISequenceStep.h"
#include "engine/core/Ref.h"

namespace Engine {
class SceneObject;
}

namespace Tallow {

class UISequence;

// The animation with which the rows of a list appear, one after the other. It plays the AnimLink of each row.
class ListIntro {
  public:
    template <class Fields>
    static void FieldsWithin(Fields f) {
        f("_showIntroAnimation", &ListIntro::_isShown)("_isIntroAnimSequenced", &ListIntro::_isSequenced);
        f("_introAnimSequenceConfig", &ListIntro::_sequenceConfig);
    }

    bool IsShown() const { return _isShown; }
    void Play(std::span<const Engine::Ref<Engine::SceneObject>> rows);  // skips rows without an AnimLink
    void Cancel();

  private:
    bool _isShown = false, _isSequenced = false;
    SequenceEntryConfiguration _sequenceConfig;
    std::shared_ptr<UISequence> _sequence;
};

}  // namespace Tallow
