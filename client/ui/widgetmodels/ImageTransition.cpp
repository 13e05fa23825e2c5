#include "client/ui/widgetmodels/ImageTransition.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Vantor::UI {

AUTHORED(ImageTransition);

void ImageTransition::TransitionToState(Engine::ControlState state, bool instant) {
    _transitionState = state;
    if (instant) SkipNextFade();
}

}  // namespace Vantor::UI
