/*
 * Places the debug labels and the hitbox of one unit. The hitbox objects are created at the first
 * `Show`, kept through `Hide` and destroyed by `Reset`.
 */
#include "client/debug/cheats/combat/views/PuppetDebugViews.h"

#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/text/Label.h"

namespace Tallow {

AUTHORED(PuppetDebugUiView);

void PuppetDebugUiView::Initialize() {
    for (const Engine::Label* label : {Health, Armor, Level, BaseScore, Name, Speed})
        label->Object().SetActive(false);
}

// Turns the offset with the camera, so an offset of (0, 1, 0) points up on the screen however the
// camera is tilted. Without a main camera, it follows the world's axes.
void PuppetDebugUiView::MoveTo(Vector3 position) {
    const Engine::Camera* camera = Engine::Camera::Main();
    Object().SetPosition(position + (camera ? camera->Object().Rotation() * OffsetFromUnit : OffsetFromUnit));
}

void UnitPuppetHitboxDebugView::Show(ICombatObjectLifeCycleManager& objectManager, Vector3 position,
                                     Vector3 size) {
    constexpr float kHitboxAlpha = 0.7f;
    // Both objects are created together, so testing one is enough. The random color is picked only
    // here, so a box keeps it from frame to frame.
    if (!_hitbox) {
        _hitbox = objectManager.Create(kBoxId);
        _unitOrigin = objectManager.Create(kOriginId);
        const auto share = [] { return Engine::Random::Range(0.0f, 1.0f); };
        _hitbox->Get<Engine::MeshRenderer>()->Color = {share(), share(), share(), kHitboxAlpha};
    }
    _hitbox->SetLocalScale(size);
    for (SceneObject* object : {_hitbox, _unitOrigin}) {
        object->SetActive(true);
        object->SetPosition(position);
    }
}

void UnitPuppetHitboxDebugView::Hide() {
    for (SceneObject* object : {_hitbox, _unitOrigin})
        if (object) object->SetActive(false);
}

// Clears the pointers after destroying the objects, so a later `Show` creates new ones.
void UnitPuppetHitboxDebugView::Reset(ICombatObjectLifeCycleManager& objectManager) {
    for (SceneObject* object : {_hitbox, _unitOrigin})
        if (object) objectManager.Destroy(*object);
    *this = {};
}

}  // namespace Tallow
