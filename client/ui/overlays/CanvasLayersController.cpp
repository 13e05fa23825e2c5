#include "client/ui/overlays/CanvasLayersController.h"

#include "client/ui/layers/IUILayerService.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

INJECT_FIELDS(CanvasLayersController, Larkhill::Object, _uiLayerService)

void CanvasLayersController::Initialize(Larkhill::Callback<> onInitialized) {
    for (UILayerType type : Larkhill::EnumUtil::GetValuesArray<UILayerType>()) {
        UILayer* layer = _uiLayerService->GetLayer(type);
        if (auto* canvas = layer ? layer->Object().Get<Engine::Canvas>() : nullptr)
            _uiLayerTypeData.push_back({type, canvas});
    }
    onInitialized();
}

UIHold CanvasLayersController::HideLayersBelow(UILayerType uiLayerType, std::string_view id) {
    SetVisibilityForLayersBelow(uiLayerType, SetCanvasLayerVisibilityType::DecrementVisibility, id);
    return UIHold({this, [this, uiLayerType, id = std::string(id)] {
                       SetVisibilityForLayersBelow(uiLayerType,
                                                   SetCanvasLayerVisibilityType::IncrementVisbility, id);
                   }});
}

void CanvasLayersController::SetVisibilityForLayersBelow(UILayerType uiLayerType,
                                                         SetCanvasLayerVisibilityType type,
                                                         std::string_view id) {
    using enum SetCanvasLayerVisibilityType;
    for (UILayerTypeData& layer : _uiLayerTypeData) {
        if (layer.type == uiLayerType) return;
        if (type == DecrementVisibility) layer.hideReferences.IncrementReference(id);
        if (type == IncrementVisbility) layer.hideReferences.DecrementReference(id);
        if (type == ForceShow) layer.hideReferences.RemoveIfReferenced(id);
        if (layer.canvas) layer.canvas->SetEnabled(!layer.hideReferences.IsReferenced());
    }
}

}  // namespace Tallow
