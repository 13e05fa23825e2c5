#pragma once

#include <vector>

#include "client/ui/layers/HidableUIElement.h"
#include "client/ui/layers/UILayerType.h"
#include "engine/core/Ref.h"
#include "engine/pointer/PointerEvent.h"

namespace Tallow {

// The veil that a layer puts behind its content. Its graphic takes the touches that are meant for what lies
// behind it.
class UIScrim : public HidableUIElement, public Engine::IClickHandler {
  public:
    Listeners<UIScrim&> AnimateOutComplete;
    ScrimTypeId ScrimType = ScrimTypeId::None;  // the provider sets it

    void OnHideComplete() override;
    void OnPointerClick(const Engine::PointerEvent& event) override;  // only tells the console
};

// Makes the scrims of all layers, and keeps them between their uses.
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

    UIScrim* FetchScrim(ScrimTypeId type);  // none if there is no template for it
    void ReleaseScrim(UIScrim& scrim) { _availableScrims.emplace_back(scrim); }

  private:
    std::vector<ScrimPrefabPair> _scrimPrefabs;
    Engine::Ref<UIScrim> _defaultScrimPrefab;
    std::vector<Engine::Ref<UIScrim>> _availableScrims;
};

}  // namespace Tallow
