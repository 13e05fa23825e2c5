#pragma once

// Small components and records that place, scale or show parts of screens.

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// Puts an image where it would stand without the safe area, and enlarges it as much. Once.
class SafeAreaAnchoredImage final : public Engine::Component {
  public:
    void OnEnabled() override;

  private:
    bool _hasFoundLayer = false;
};

// An offset for one edge that holds on some shapes of the screen.
struct OffsetByAspectRatio {
    enum class OffsetCondition {
        IsEqualTo,
        IsGreaterThan,
        IsGreaterThanOrEqualTo,
        IsLessThan,
        IsLessThanOrEqualTo
    };
    enum class OffsetEdge { Top, Bottom, Left, Right };

    OffsetCondition Condition = OffsetCondition::IsEqualTo;  // of the screen's height over its width
    float AspectRatioHeight = 0, AspectRatioWidth = 0;
    OffsetEdge Edge = OffsetEdge::Top;
    float OffsetValue = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Condition", &T::Condition)("AspectRatioHeight", &T::AspectRatioHeight);
        f("AspectRatioWidth", &T::AspectRatioWidth)("Edge", &T::Edge)("OffsetValue", &T::OffsetValue);
    }

    bool ShouldApplyOffset() const;
};

// Keeps the scale and place that an object was given, whatever the scale of those above it.
class GlobalScalePositionStorage {
  public:
    void StoreGlobalScaleAndPosition(const Engine::SceneObject& object);
    void ApplyStoredGlobalScaleAndPosition(Engine::SceneObject& object) const;  // nothing below a scale of 0

  private:
    Engine::Vector3 _configuredScale{1, 1, 1}, _configuredPosition;
};

// Slides its object between two others, as its model goes from 0 to 1.
class LinearRelativePositionBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("_startPosition", &T::_startPosition)("_endPosition", &T::_endPosition);
    }

  private:
    void Refresh() override;

    Engine::Ref<Engine::SceneObject> _startPosition, _endPosition;
};

// Lets a button fold a widget away, and out again.
class CollapsibleWidgetController final : public Engine::Component {
  public:
    enum class DefaultState { Inactive, Active, LastKnownState };

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_widgetObject", &T::_widgetObject)("_widgetDefaultState", &T::_widgetDefaultState);
        f("ToggleActive", &T::ToggleActive);
    }

    void ToggleActive() { _widgetObject->SetActive(!_widgetObject->IsSwitchedOn()); }
    void OnEnabled() override;

  private:
    Engine::Ref<Engine::SceneObject> _widgetObject;
    DefaultState _widgetDefaultState = DefaultState::Inactive;  // whenever this is enabled
};

// Sets one property of the LayoutElement on its object.
class LayoutElementPropertyBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    enum class Property { FlexibleWidth, FlexibleHeight, PreferredWidth, PreferredHeight, IgnoreLayout };
    static constexpr float FLEXIBLE_MULTIPLIER = 100000;

    Property PropertyToSet = Property::FlexibleWidth;
    bool InvertBoolValue = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("PropertyToSet", &T::PropertyToSet)("InvertBoolValue", &T::InvertBoolValue);
    }

  private:
    void Refresh() override;
};

}  // namespace Tallow
