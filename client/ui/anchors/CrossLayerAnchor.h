#pragma once

#include <optional>
#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/Listeners.h"
#include "engine/math/Vector3.h"

namespace Tallow {

// A point on one layer that objects on other layers can follow. In each late frame it reports what has
// changed. All values but the size are relative to the point's own layer.
class CrossLayerAnchorPoint : public Larkhill::GameComponent {
  public:
    // Passes the position and the pivot. The position is a fraction of the layer's size, with the depth as z.
    Listeners<Engine::Vector3, Engine::Vector2> AnchorPointPositionUpdated;
    Listeners<Engine::Vector3> AnchorPointRotationUpdated, AnchorPointScaleUpdated;
    Listeners<Engine::Vector2> AnchorPointRectUpdated;
    Listeners<> AnchorPointEnabled, AnchorPointDisabled, AnchorPointDestroyed;

    // Reports all values again, even unchanged ones: at once if `immediate` is true, otherwise in the next
    // OnLateFrame.
    void RequestRefresh(bool immediate);

    void OnEnabled() override { AnchorPointEnabled(); }
    void OnDisabled() override { AnchorPointDisabled(); }
    void OnDestroyed() override { AnchorPointDestroyed(); }
    void OnLateFrame() override;

  private:
    void SendChanges();

    // The values that were reported last.
    std::optional<Engine::Vector3> _currentRelativePosition, _currentRelativeEulerAngles,
        _currentRelativeScale;
    std::optional<Engine::Vector2> _currentRectSize;
    bool _refreshRequested = false;
};

// Makes its object follow an anchor point on another layer.
class CrossLayerAnchor : public Larkhill::GameComponent {
  public:
    Listeners<CrossLayerAnchor&> AnchorPositionUpdated, AnchorRotationUpdated, AnchorScaleUpdated,
        AnchorRectUpdated;
    bool MatchTransform = true;
    bool AdjustScaleInsteadOfRect = false;
    bool MatchActive = true;  // ChildContent is active only while the point is enabled
    bool DestroyWhenAnchorPointIsDestroyed = true;
    Engine::Ref<Engine::SceneObject> ChildContent;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("MatchTransform", &T::MatchTransform)("AdjustScaleInsteadOfRect", &T::AdjustScaleInsteadOfRect);
        f("MatchActive", &T::MatchActive)("ChildContent", &T::ChildContent);
        f("DestroyWhenAnchorPointIsDestroyed", &T::DestroyWhenAnchorPointIsDestroyed);
    }

    CrossLayerAnchorPoint* AnchorPoint() const { return _anchorPoint; }
    void SetAnchorPoint(CrossLayerAnchorPoint* point);  // null: stops following

  private:
    struct Emitter {
        Engine::Ref<Engine::SceneObject> object;
        Engine::Vector3 localScale;
    };

    void RememberOriginalSizes();
    void OnPosition(Engine::Vector3 normalized, Engine::Vector2 pivot);
    void OnRotation(Engine::Vector3 relativeAngles);
    void OnScale(Engine::Vector3 relativeScale);
    void OnRect(Engine::Vector2 size);
    template <bool isActive>
    void OnPointSwitched();
    void OnPointDestroyed();
    void ApplyScale();
    Engine::SceneObject* LayerToMatchOn() const;

    Engine::Ref<CrossLayerAnchorPoint> _anchorPoint;
    std::optional<Engine::Vector2> _originalRectSize;
    std::vector<Emitter> _particleSystemTransforms;
    Engine::Vector3 _baseScale{1, 1, 1};
    float _scaleAdjustmentDueToRect = 1;
};

}  // namespace Tallow
