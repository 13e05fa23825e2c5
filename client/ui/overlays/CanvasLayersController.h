#pragma once

#include <vector>

#include "client/foundation/steps/IInitializable.h"
#include "client/ui/core/UIHold.h"
#include "client/ui/layers/UILayerType.h"
#include "client/ui/overlays/IdReferenceCounter.h"
#include "engine/core/Ref.h"

namespace Engine {
class Canvas;
}

namespace Tallow {

class IUILayerService;

// Operations on the holds that one id has on the layers. The layers are hidden while any id holds them, so
// DecrementVisibility adds a hold.
enum class SetCanvasLayerVisibilityType {
    IncrementVisbility,   // ends one hold
    DecrementVisibility,  // adds a hold
    ForceShow,            // ends all holds
};

// Hides the layers behind a cut scene or a loading screen, until all holds have ended. The objects of the
// layers stay active.
class CanvasLayersController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    UIHold HideLayersBelow(UILayerType uiLayerType, std::string_view id);
    void SetVisibilityForLayersBelow(UILayerType uiLayerType, SetCanvasLayerVisibilityType type,
                                     std::string_view id);

  private:
    struct UILayerTypeData {
        UILayerType type;
        Engine::Ref<Engine::Canvas> canvas;
        IdReferenceCounter hideReferences;
    };

    IUILayerService* _uiLayerService = nullptr;
    std::vector<UILayerTypeData> _uiLayerTypeData;  // sorted from back to front
};

}  // namespace Tallow
