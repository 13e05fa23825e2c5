#pragma once

#include <span>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/layout/LayoutGroup.h"

namespace Tallow {

class LoomLayoutGroup;

// The base of elements that a LoomLayoutGroup places. An element reports its changes only to the last group
// to which it was added.
class LoomLayoutElementBase : public Engine::Component {
  public:
    virtual float Size(Engine::Axis axis) const { return RectSize(axis); }
    virtual Engine::LayoutSizes Sizes(Engine::Axis axis) const = 0;  // a size below 0 means "not set"
    virtual void SetSize(Engine::Axis axis, float Engine::LayoutSizes::* size, float value) = 0;

    void OnEnabled() override { ReportActivity(); }
    void OnDisabled() override { ReportActivity(); }
    void OnDestroyed() override;

  protected:
    float RectSize(Engine::Axis axis) const { return Along(Object().Size(), axis); }
    // Stores the value and reports the change, unless the old value is nearly the same.
    bool SetLayoutProperty(float& property, float value, Engine::Axis axis);
    void ReportSizeChanged(Engine::Axis axis);

  private:
    friend class LoomLayoutGroup;

    void ReportActivity();

    Engine::Ref<LoomLayoutGroup> _changeHandler;
};

// Places its elements in the late frame, but only if something has changed. This is cheaper than the engine's
// layout, for which the whole group is just one element.
class LoomLayoutGroup : public LoomLayoutElementBase, public Engine::ILayoutElement {
  public:
    using Element = LoomLayoutElementBase;

    // If true, the list of elements is updated when the children change. If false, code adds and removes the
    // elements.
    bool AutomaticallyDetectChildElements = false;
    // Elements that are added first, such as a header. RemoveDynamicElements keeps them.
    std::vector<Engine::Ref<Element>> StaticElements;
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
    // Insert adds an element at this index. InsertOrReposition also moves an element that is already in the
    // group. Both do nothing if the index is out of range.
    void Insert(int index, Element& element);
    void InsertOrReposition(int index, Element& element);
    bool Remove(Element& element);
    void RemoveRange(std::span<Element* const> elements);
    // Removes all elements from this index on. Unlike Remove, it doesn't make the layout dirty.
    void RemoveFromIndex(int index);
    void RemoveDynamicElements();
    void RemoveAllElements();
    bool IsStaticElement(const Element& element) const;

    void SetDirty() { _isLayoutDirty = true; }
    void RefreshLayoutImmediately();  // does nothing unless the layout is dirty

    // If no preferred size is set, this returns the present size in its place.
    Engine::LayoutSizes Sizes(Engine::Axis axis) const final;
    void SetSize(Engine::Axis axis, float Engine::LayoutSizes::* size, float value) final;
    Engine::LayoutSizes Measure(Engine::Axis axis) const final { return Sizes(axis); }

    void OnCreated() override;
    void OnLateFrame() override;
    void OnChildrenChanged() override { _areChildrenDirty = true; }
    void OnRectChanged() override;

  protected:
    virtual void RefreshLayout() = 0;
    // True if the layout must be refreshed when an element's size changes on this axis.
    virtual bool FollowsElementSize(Engine::Axis axis) const = 0;

    const std::vector<Engine::Ref<Element>>& Elements() const { return _managedElements; }
    // `size` chooses the minimum, preferred or flexible size. Total returns its sum over all active elements,
    // plus the spacing between them. Largest returns its maximum.
    float Total(Engine::Axis axis, float Engine::LayoutSizes::* size, float spacing) const;
    float Largest(Engine::Axis axis, float Engine::LayoutSizes::* size) const;

    void FitTo(Engine::Axis axis, float contentSize);
    Engine::Rect PaddedRect() const;
    // Returns the rectangle for content of this size. ChildAlignment says where it lies in the PaddedRect.
    Engine::Rect AlignedRect(Engine::Vector2 contentSize) const;
    // Moves the child so that the point `itemPivot` of its rectangle lies at `position`.
    static void SetChildPosition(Engine::SceneObject& child, Engine::Vector2 itemPivot,
                                 Engine::Vector2 position);
    // Places the active elements one after the other. `length` is the length of the whole line. `sizes` has
    // one entry for each element of the list, even if it is inactive.
    void LineUp(Engine::Axis axis, std::span<const float> sizes, float length, float spacing) const;

  private:
    friend class LoomLayoutElementBase;

    void DetectChildElements();
    void StopWatching(Element* element);

    std::vector<Engine::Ref<Element>> _managedElements;
    Engine::LayoutSizes _layoutProperties[2];  // indexed by axis
    Engine::Vector2 _cachedRectSize;
    bool _isLayoutDirty = false;
    bool _areChildrenDirty = true;
};

}  // namespace Tallow
