#include "client/combat/presentation/looks/UnitColorizer.h"

#include "client/combat/presentation/effects/VFXController.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Renderer.h"

namespace Tallow {

AUTHORED(UnitColorizer);

void UnitColorizer::SetColor(Engine::Color color) {
    if (_parts.empty()) {
        for (auto* renderer : Object().GetAllBelow<Engine::Renderer>(Engine::Include::Inactive)) {
            // Skip an effect that is attached to the unit: another unit will use it later.
            if (renderer->Object().GetAbove<VFXController>(Engine::Include::Inactive)) continue;
            const bool isSprite = dynamic_cast<Engine::SpriteRenderer*>(renderer);
            _parts.push_back({renderer, isSprite, renderer->Color, renderer->Emission});
        }
    }
    for (const Part& part : _parts) {
        if (!part.Renderer) continue;
        part.Renderer->Emission = color;
        if (part.IsSprite) part.Renderer->Color = color;
    }
}

void UnitColorizer::SetDefaultColor() {
    for (const Part& part : _parts) {
        if (!part.Renderer) continue;
        part.Renderer->Emission = part.Emission;
        part.Renderer->Color = part.Tint;
    }
}

}  // namespace Tallow
