#pragma once

#include <span>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/layout/LayoutGroup.h"

namespace Tallow {

class LoomLayoutGroup;

// What a LoomLayoutGroup places. It tells the one group that watches it of its changes.
class LoomLayoutElementBase : public Engine::Component {
  public:
    virtual float Size(Engine::Axis axis) const { return RectSize(axis); }
    virtual Engine::LayoutSizes Sizes(Engine::Axis axis) const = 0;  // below 0 where they are not set
    virtual void SetSize(Engine::Axis axis, float Engine::LayoutSizes::*size, float value) = 0;

    void OnEnabled() override { ReportActivity(); }
    void OnDisabled() override { ReportActivity(); }
    void OnDestroyed() override;

  protected:
    float RectSize(Engine::Axis axis) const { return Along(Object().Size(), axis); }
    // Stores the value and reports it, unless it is about the same.
    bool SetLayoutProperty(float& property, float value, Engine::Axis axis);
    void ReportSizeChanged(Engine::Axis axis);

  private:
    friend class LoomLayoutGroup;

    void ReportActivity();

    Engine::Ref<LoomLayoutGroup> _changeHandler;
};

// Places a list of elements in its own late frame, and only when something has changed: cheaper than the
// engine's layout, in which it takes no part but for telling its sizes.
class LoomLayoutGroup : public LoomLayoutElementBase, public Engine::ILayoutElement {
  public:
    using Element = LoomLayoutElementBase;

    // The list then follows the children. Without it, code keeps the list.
    bool AutomaticallyDetectChildElements = false;
    std::vector<Engine::Ref<Element>> StaticElements;  // first in the list, such as a header
    Engine::Padding Padding;
    Engine::Alignment ChildAlignment = Engine::Alignment::UpperLeft;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("AutomaticallyDetectChildElements", &T::AutomaticallyDetectChildElements);
        f("StaticElements", &T::StaticElements)("Padding", &T::Padding)("ChildAlignment", &T::ChildAlignment);
    }

    int Count() const { return static_cast<int>(_managedElements.size()); }
    void Add(Element& element) { Insert(Count(), element); }
    void AddRange(std::span<Element* const> elements);
    // Indexes that don't fit change nothing.
    void Insert(int index, Element& element);
    void InsertOrReposition(int index, Element& element);
    bool Remove(Element& element);
    void RemoveRange(std::span<Element* const> elements);
    void RemoveFromIndex(int index);  // makes no new layout
    void RemoveDynamicElements();
    void RemoveAllElements();
    bool IsStaticElement(const Element& element) const;

    void SetDirty() { _isLayoutDirty = true; }
    void RefreshLayoutImmediately();  // if it is dirty

    // Its present size stands in for a preferred size that is not set.
    Engine::LayoutSizes Sizes(Engine::Axis axis) const final;
    void SetSize(Engine::Axis axis, float Engine::LayoutSizes::*size, float value) final;
    Engine::LayoutSizes Measure(Engine::Axis axis) const final { return Sizes(axis); }

    void OnCreated() override;
    void OnLateFrame() override;
    void OnChildrenChanged() override { _areChildrenDirty = true; }
    void OnRectChanged() override;

  protected:
    virtual void RefreshLayout() = 0;
    // Whether it matters that an element's size changes on this axis.
    virtual bool FollowsElementSize(Engine::Axis axis) const = 0;

    const std::vector<Engine::Ref<Element>>& Elements() const { return _managedElements; }
    // Of the active elements: with the spacing between them, and the largest.
    float Total(Engine::Axis axis, float Engine::LayoutSizes::*size, float spacing) const;
    float Largest(Engine::Axis axis, float Engine::LayoutSizes::*size) const;

    void FitTo(Engine::Axis axis, float contentSize);
    Engine::Rect PaddedRect() const;
    // Where a content of this size lies in that, by the alignment.
    Engine::Rect AlignedRect(Engine::Vector2 contentSize) const;
    // Puts the point of the child's rectangle that `itemPivot` names on the position.
    static void SetChildPosition(Engine::SceneObject& child, Engine::Vector2 itemPivot,
                                 Engine::Vector2 position);
    // The active elements one after the other, within a content of this length. There is a size for each of
    // the list.
    void LineUp(Engine::Axis axis, std::span<const float> sizes, float length, float spacing) const;

  private:
    friend class LoomLayoutElementBase;

    void DetectChildElements();
    void StopWatching(Element* element);

    std::vector<Engine::Ref<Element>> _managedElements;
    Engine::LayoutSizes _layoutProperties[2];  // by axis
    Engine::Vector2 _cachedRectSize;
    bool _isLayoutDirty = false;
    bool _areChildrenDirty = true;
};

}  // namespace Tallow
