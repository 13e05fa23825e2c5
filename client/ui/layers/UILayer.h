#pragma once

#include <map>

#include "client/ui/core/ActionParams.h"
#include "client/ui/core/UIHold.h"
#include "client/ui/layers/HidableUIElement.h"
#include "client/ui/layers/SafeArea.h"
#include "client/ui/layers/UILayerType.h"

namespace Tallow {

class ScrimProvider;
class UILayer;
class UIScrim;

namespace LayerEventId {
constexpr int32_t BackButtonPressed = 0;
}

// An element that is shown directly on a layer, and to which the layer offers its events.
class LayerContent : public HidableUIElement {
  public:
    UILayer* ContainingLayer() const { return _containingLayer; }
    void SetContainingLayer(UILayer* layer);

    virtual bool CanHandleLayerEvent() const { return IsShownOrAnimatingIn(); }
    virtual bool HandleLayerEvent([[maybe_unused]] int32_t eventId,
                                  [[maybe_unused]] ActionParams eventParameters) {
        return false;
    }

    void OnHideComplete() override;

  protected:
    void PreAnimateIn() override;

  private:
    Engine::Ref<UILayer> _containingLayer;
    UIHold _registration;  // makes the layer count this element as active content while it is shown
};

// A rectangle over the whole screen for one kind of content, and for the scrims behind this content.
class UILayer final : public Larkhill::GameComponent {
  public:
    bool ConstrainToSafeArea = true;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ConstrainToSafeArea", &T::ConstrainToSafeArea);
    }

    const std::string& GetStringId() const;  // the name of its object
    int ActiveContentCount() const { return _activeContentCount; }
    UIHold RegisterActiveContent();

    // Offers the event to the layer's content, from front to back, until one element handles it.
    bool HandleLayerEvent(int32_t eventId, ActionParams eventParameters);

    // Shows a scrim until the hold ends. All holds of one type share one scrim. If outroTime isn't above 0,
    // the scrim disappears without a transition.
    UIHold HoldScrim(ScrimTypeId type, float outroTime);
    void SetScrimProvider(ScrimProvider* provider);

    // Fits the layer into the safe area. Does nothing if ConstrainToSafeArea is false, or if the layer didn't
    // fill its parent when it was created.
    void RefreshSafeArea(const SafeAreaOffsets& offsets);
    void OnCreated() override;

  private:
    struct ScrimUsageTracker {
        Engine::Ref<UIScrim> Scrim;
        int ActiveRequesterCount = 0;
    };

    void ShowScrim(ScrimTypeId type, ScrimUsageTracker& tracker);
    void UnregisterForScrim(ScrimTypeId type, float outroTime);
    void OnScrimAnimateOutComplete(UIScrim& scrim);

    std::map<ScrimTypeId, ScrimUsageTracker> _scrimTrackers;
    Engine::Ref<ScrimProvider> _scrimProvider;
    int _activeContentCount = 0;
    bool _isStretchedRect = false;
};

}  // namespace Tallow
