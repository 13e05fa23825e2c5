/*
 * Keeps a cutout centred on its target late in the frame, while a tween brings its size from the
 * start size to the final one.
 */
#include "client/ui/layers/ScrimCutoutView.h"

#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

AUTHORED(ScrimCutoutView);

void ScrimCutoutView::ShowAnimation(Engine::Vector2 finalSize) {
    // Otherwise an earlier tween could go on writing the size.
    _tween.Kill();
    _cutoutRoot->SetSizeDelta(_startSize);
    _tween =
        Engine::Tweens::Size(*_cutoutRoot, finalSize, _cutoutAnimationTime).SetEase(_cutoutAnimationEase);
}

// The target moves when the window changes its size.
void ScrimCutoutView::OnLateFrame() {
    if (_target) Object().SetPosition({Engine::Canvas::ScreenRectOf(*_target).Center(), 0});
}

}  // namespace Tallow
