#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

// Sets the sorting order of the canvas on its object, relative to the canvas around it. Its model chooses one
// of two offsets.
class CanvasSortOrderBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_activeSortOrder", &T::_activeSortOrder)("_inactiveSortOrder", &T::_inactiveSortOrder);
    }

    void OnCreated() override {
        _canvas = Object().Get<Engine::Canvas>();
        _canvas->OverridesSorting = true;
    }

  private:
    void Refresh() override {
        const Engine::Canvas* above =
            Object().Parent() ? Object().Parent()->GetAbove<Engine::Canvas>() : nullptr;
        _canvas->SortingOrder = (above ? above->EffectiveSortingOrder() : 0) +
                                (DataContext()->AsBool() ? _activeSortOrder : _inactiveSortOrder);
    }

    Engine::Ref<Engine::Canvas> _canvas;
    int32_t _activeSortOrder = 0, _inactiveSortOrder = 0;
};

// Sets the sorting order of the canvas on its object, relative to the nearest canvas above it that overrides
// sorting.
class CanvasSortOrderOffsetter final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_sortOrderOffset", &T::_sortOrderOffset);
    }

    void OnEnabled() override {
        auto* own = Object().Get<Engine::Canvas>();
        for (const Engine::Canvas* above : Object().GetAllAbove<Engine::Canvas>()) {
            if (!own || above == own || !above->OverridesSorting) continue;
            own->OverridesSorting = true;
            own->SortingOrder = above->SortingOrder + _sortOrderOffset;
            return;
        }
    }

  private:
    int32_t _sortOrderOffset = 0;
};

AUTHORED(CanvasSortOrderBinder);
AUTHORED(CanvasSortOrderOffsetter);

}  // namespace Tallow
