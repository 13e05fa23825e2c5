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

// A hold is a request to hide the layers, made under an id. The layers are hidden while there is any hold.
enum class SetCanvasLayerVisibilityType {
    IncrementVisbility,   // ends one hold of the id
    DecrementVisibility,  // adds a hold, which hides the layers
    ForceShow,            // ends all holds of the id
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
