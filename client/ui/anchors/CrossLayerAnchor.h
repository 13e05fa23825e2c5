#pragma once

#include <optional>
#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/Listeners.h"
#include "engine/math/Vector3.h"

namespace Tallow {

// A place on one layer that things on other layers follow. In each late frame it tells what has changed,
// measured against its own layer, since layers may differ in size, turn and scale.
class CrossLayerAnchorPoint : public Larkhill::GameComponent {
  public:
    // As a fraction of the layer with the depth as z, and its own pivot.
    Listeners<Engine::Vector3, Engine::Vector2> AnchorPointPositionUpdated;
    Listeners<Engine::Vector3> AnchorPointRotationUpdated, AnchorPointScaleUpdated;
    Listeners<Engine::Vector2> AnchorPointRectUpdated;
    Listeners<> AnchorPointEnabled, AnchorPointDisabled, AnchorPointDestroyed;

    void RequestRefresh(bool immediate);  // it tells all, changed or not

    void OnEnabled() override { AnchorPointEnabled(); }
    void OnDisabled() override { AnchorPointDisabled(); }
    void OnDestroyed() override { AnchorPointDestroyed(); }
    void OnLateFrame() override;

  private:
    void SendChanges();

    // What it has told last.
    std::optional<Engine::Vector3> _currentRelativePosition, _currentRelativeEulerAngles,
        _currentRelativeScale;
    std::optional<Engine::Vector2> _currentRectSize;
    bool _refreshRequested = false;
};

// Follows an anchor point on another layer.
class CrossLayerAnchor : public Larkhill::GameComponent {
  public:
    Listeners<CrossLayerAnchor&> AnchorPositionUpdated, AnchorRotationUpdated, AnchorScaleUpdated,
        AnchorRectUpdated;
    bool MatchTransform = true;
    bool AdjustScaleInsteadOfRect = false;
    bool MatchActive = true;  // ChildContent is switched with the point
    bool DestroyWhenAnchorPointIsDestroyed = true;
    Engine::Ref<Engine::SceneObject> ChildContent;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("MatchTransform", &T::MatchTransform)("AdjustScaleInsteadOfRect", &T::AdjustScaleInsteadOfRect);
        f("MatchActive", &T::MatchActive)("ChildContent", &T::ChildContent);
        f("DestroyWhenAnchorPointIsDestroyed", &T::DestroyWhenAnchorPointIsDestroyed);
    }

    CrossLayerAnchorPoint* AnchorPoint() const { return _anchorPoint; }
    void SetAnchorPoint(CrossLayerAnchorPoint* point);  // none lets go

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
