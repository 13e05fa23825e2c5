#pragma once

// Small components and records that place, scale or show parts of screens.

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

// Moves and enlarges an image as if its layer filled the whole screen, and not only the safe area. Does so
// only once.
class SafeAreaAnchoredImage final : public Engine::Component {
  public:
    void OnEnabled() override;

  private:
    bool _hasFoundLayer = false;
};

// An offset for one edge, which applies only on screens with certain aspect ratios.
struct OffsetByAspectRatio {
    enum class OffsetCondition {
        IsEqualTo,
        IsGreaterThan,
        IsGreaterThanOrEqualTo,
        IsLessThan,
        IsLessThanOrEqualTo
    };
    enum class OffsetEdge { Top, Bottom, Left, Right };

    // The offset applies only if the screen's height / width compares with AspectRatioHeight /
    // AspectRatioWidth as Condition says, for example if it is less.
    OffsetCondition Condition = OffsetCondition::IsEqualTo;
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

// Stores an object's local scale and position, and applies them as if all its parents had a scale of 1.
class GlobalScalePositionStorage {
  public:
    void StoreGlobalScaleAndPosition(const Engine::SceneObject& object);
    // Gives `object` the stored scale and position. Does nothing if a parent has a scale of 0.
    void ApplyStoredGlobalScaleAndPosition(Engine::SceneObject& object) const;

  private:
    Engine::Vector3 _configuredScale{1, 1, 1}, _configuredPosition;
};

// Places its object between two others: at the first if its model is 0, at the second if it is 1.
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

// Shows or hides a widget whenever a button calls ToggleActive.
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
    DefaultState _widgetDefaultState = DefaultState::Inactive;  // applied whenever this component is enabled
};

// Sets one property of the LayoutElement on its object. With a flexible size, the preferred size becomes 0.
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
