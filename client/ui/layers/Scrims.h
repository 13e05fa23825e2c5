#pragma once

#include <vector>

#include "client/ui/layers/HidableUIElement.h"
#include "client/ui/layers/UILayerType.h"
#include "engine/core/Ref.h"
#include "engine/pointer/PointerEvent.h"

namespace Tallow {

// The surface, mostly a dark one, that a layer puts behind its content. Its graphic catches the touches
// there, so that nothing behind it can be used.
class UIScrim : public HidableUIElement, public Engine::IClickHandler {
  public:
    Listeners<UIScrim&> AnimateOutComplete;
    ScrimTypeId ScrimType = ScrimTypeId::None;  // set by the ScrimProvider

    void OnHideComplete() override;
    void OnPointerClick(const Engine::PointerEvent& event) override;  // only writes a log line
};

// Creates the scrims of all layers, and keeps unused ones for later.
class ScrimProvider final : public Larkhill::GameComponent {
  public:
    struct ScrimPrefabPair {
        ScrimTypeId Type = ScrimTypeId::None;
        Engine::Ref<UIScrim> Prefab;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("Type", &T::Type)("Prefab", &T::Prefab);
        }
    };

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_scrimPrefabs", &T::_scrimPrefabs)("_defaultScrimPrefab", &T::_defaultScrimPrefab);
    }

    UIScrim* FetchScrim(ScrimTypeId type);  // null if there is no template for this type, and no default
    void ReleaseScrim(UIScrim& scrim) { _availableScrims.emplace_back(scrim); }

  private:
    std::vector<ScrimPrefabPair> _scrimPrefabs;
    Engine::Ref<UIScrim> _defaultScrimPrefab;
    std::vector<Engine::Ref<UIScrim>> _availableScrims;
};

}  // namespace Tallow
