#pragma once

#include "client/ui/layers/IUILayerService.h"
#include "engine/platform/Screen.h"

namespace Tallow {

class UILayerManager : public Larkhill::Object, public IUILayerService {
  public:
    explicit UILayerManager(SafeAreaTracking safeAreaTracking = SafeAreaTracking::None);

    void RegisterLayer(UILayer& layer, bool isDefaultLayer = false) override;
    void UnregisterLayer(UILayer& layer) override;
    void UnregisterAllLayers() override;
    void SetScrimProvider(ScrimProvider* provider) override;
    using IUILayerService::GetLayer;
    UILayer* GetLayer(std::string_view layerId) const override;
    bool SetContentLayer(LayerContent& content, std::string_view layerId) override;
    bool SetContentToDefaultLayer(LayerContent& content) override {
        return SetContentLayer(content, _defaultLayerId);
    }
    bool DispatchLayerEvent(int32_t eventId, ActionParams eventParameters = {}) override;

    // Adapts the layers to the safe area when the screen has been turned. If the manager was created with a
    // SafeAreaTracking other than None, its owner must call this in each frame.
    void Update();
    void RefreshSafeArea();

  private:
    std::vector<Engine::Ref<UILayer>> _layers;
    std::string _defaultLayerId;
    Engine::Ref<ScrimProvider> _scrimProvider;
    const SafeAreaTracking _safeAreaTracking;
    Engine::Screen::Orientation _screenOrientation;
};

}  // namespace Tallow
