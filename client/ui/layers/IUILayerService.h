#pragma once

#include "client/ui/layers/UILayer.h"

namespace Tallow {

// The layers of the screen by their ids, which are the names of the UILayerTypes.
class IUILayerService {
  public:
    Listeners<std::string_view> LayerUnregistered;

    // Adds the layer, unless another layer already has the same id.
    virtual void RegisterLayer(UILayer& layer, bool isDefaultLayer = false) = 0;
    virtual void UnregisterLayer(UILayer& layer) = 0;
    virtual void UnregisterAllLayers() = 0;
    virtual void SetScrimProvider(ScrimProvider* provider) = 0;

    virtual UILayer* GetLayer(std::string_view layerId) const = 0;  // null if there is no such layer
    UILayer* GetLayer(UILayerType layer) const { return GetLayer(LayerIdOf(layer)); }
    bool HasLayer(std::string_view layerId) const { return GetLayer(layerId); }

    // Moves the content onto the layer, in front of the layer's other content. Content that is on the layer
    // already keeps its position. Returns false if there is no such layer.
    virtual bool SetContentLayer(LayerContent& content, std::string_view layerId) = 0;
    virtual bool SetContentToDefaultLayer(LayerContent& content) = 0;

    // Offers the event to the contents of all layers, from front to back, until one handles it.
    virtual bool DispatchLayerEvent(int32_t eventId, ActionParams eventParameters = {}) = 0;
};

}  // namespace Tallow
