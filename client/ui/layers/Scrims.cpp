/*
 * Hands out scrims by type and takes them back for reuse. A scrim reports the end of its
 * animate-out through an event, which tells its user when it can go back to the provider.
 */
#include "client/ui/layers/Scrims.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(UIScrim);
AUTHORED(ScrimProvider);

void UIScrim::OnHideComplete() {
    if (CurrentAnimationState() != UIAnimationStateBasic::AnimatingOut) return;
    HidableUIElement::OnHideComplete();
    AnimateOutComplete(*this);
}

void UIScrim::OnPointerClick(const Engine::PointerEvent&) {
    Engine::Log::Info("UIScrim clicked. " + Object().Name());
}

UIScrim* ScrimProvider::FetchScrim(ScrimTypeId type) {
    // Entries can be null once their scrim is destroyed, so they are skipped.
    auto kept = std::ranges::find_if(_availableScrims,
                                     [&](UIScrim* scrim) { return scrim && scrim->ScrimType == type; });
    if (kept != _availableScrims.end()) {
        UIScrim* scrim = *kept;
        _availableScrims.erase(kept);
        return scrim;
    }
    auto pair = std::ranges::find(_scrimPrefabs, type, &ScrimPrefabPair::Type);
    const UIScrim* prefab = pair != _scrimPrefabs.end() ? pair->Prefab : _defaultScrimPrefab;
    if (!prefab) return nullptr;
    UIScrim* scrim = Engine::Instantiate(*prefab, &Object(), false);
    // The default prefab can serve several types, so the instance itself must carry the type for
    // later lookups.
    scrim->ScrimType = type;
    return scrim;
}

}  // namespace Tallow
