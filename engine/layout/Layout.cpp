#include "engine/layout/Layout.h"

#include <algorithm>
#include <climits>
#include <vector>

#include "engine/core/Frame.h"
#include "engine/core/Lifecycle.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Graphic.h"

namespace Engine {

namespace {

// Trees can resize each other, so each update repeats the layout, but at most this often.
constexpr int kMostRounds = 8;

std::vector<LayoutController*>& enabledControllers = *new std::vector<LayoutController*>;
int layoutDepth = 0;
int64_t passCount = 0;

// Calls `visit` with each active LayoutController of the object. Loops by index, because hooks may add
// components meanwhile.
template <class Visit>
void ForEachController(const SceneObject& object, Visit visit) {
    for (size_t i = 0; i < object.Components().size(); ++i) {
        auto* controller = ComponentType::Cast<LayoutController>(object.Components()[i]);
        if (controller && controller->IsActive()) visit(*controller);
    }
}

bool HasGroup(const SceneObject& object) {
    bool hasGroup = false;
    ForEachController(object,
                      [&](LayoutController& controller) { hasGroup |= controller.ArrangesChildren(); });
    return hasGroup;
}

template <class Visit>
void ForEachInTree(const SceneObject& object, Visit visit) {
    ForEachController(object, [&](LayoutController& controller) {
        if (!controller.ArrangesChildren()) visit(controller);
    });
    if (!HasGroup(object)) return;
    ForEachController(object, [&](LayoutController& controller) {
        if (controller.ArrangesChildren()) visit(controller);
    });
    for (size_t i = 0; i < object.Children().size(); ++i)
        ForEachInTree(*object.Children()[i], visit);
}

SceneObject& RootOfTree(SceneObject& object) {
    return object.Parent() && HasGroup(*object.Parent()) ? RootOfTree(*object.Parent()) : object;
}

int DepthOf(const SceneObject* object) { return object ? 1 + DepthOf(object->Parent()) : 0; }

// A size for which the components of an object have asked. The highest priority counts and, among equal
// priorities, the largest value.
struct Bid {
    float value = -1;
    int priority = INT_MIN;

    void Offer(float offered, int offeredPriority) {
        if (offered < 0 || offeredPriority < priority) return;
        value = offeredPriority > priority ? offered : std::max(value, offered);
        priority = offeredPriority;
    }
};

[[maybe_unused]] const bool isLayoutStepSet = [] {
    SetFrameStep(FrameStep::Layout, Layout::Update);
    Graphic::SetPreferredSizeListener(Layout::MarkDirty);
    return true;
}();

}  // namespace

// One run of the layout. Objects that are destroyed during the run stay in memory until it ends.
class LayoutPass {
  public:
    LayoutPass() { ++layoutDepth; }
    ~LayoutPass() { --layoutDepth; }

    void DoDirtyTrees() {
        for (int round = 0; round < kMostRounds && FindDirty(); ++round)
            for (SceneObject* root : _roots)
                DoTree(*root);
        for (LayoutController* controller : _staged)
            if (controller->IsActive()) controller->OnAfterLayout();
    }

    void DoTree(SceneObject& root) {
        for (Axis axis : kAxes) {
            ++passCount;
            ForEachInTree(root, [=](LayoutController& controller) { controller.Arrange(axis); });
        }
        ForEachInTree(root, [&](LayoutController& controller) {
            // A controller that doesn't arrange children stays dirty until its OnBeforeLayout has been
            // called. The controllers in _staged have had that call.
            if (std::ranges::count(_staged, &controller) > 0 || controller.ArrangesChildren())
                controller._isDirty = false;
            controller.NoteState();
        });
    }

  private:
    bool FindDirty() {
        _roots.clear();
        for (size_t i = 0; i < enabledControllers.size(); ++i) {
            LayoutController* controller = enabledControllers[i];
            if (!controller->_isDirty && controller->IsAsNoted()) continue;
            SceneObject* root = &RootOfTree(controller->Object());
            if (std::ranges::count(_roots, root) == 0) _roots.push_back(root);
            if (controller->ArrangesChildren() || std::ranges::count(_staged, controller) > 0) continue;
            _staged.push_back(controller);
            controller->OnBeforeLayout();
        }
        if (_roots.empty()) return false;
        std::ranges::stable_sort(_roots, {}, DepthOf);
        return true;
    }

    Lifecycle::Scope _scope;
    std::vector<SceneObject*> _roots;
    std::vector<LayoutController*> _staged;
};

LayoutController::~LayoutController() { std::erase(enabledControllers, this); }

void LayoutController::OnEnabled() {
    enabledControllers.push_back(this);
    SetLayoutDirty();
}

void LayoutController::OnDisabled() {
    std::erase(enabledControllers, this);
    Layout::MarkDirty(Object());
}

bool LayoutController::IsAsNoted() const { return Object().Size() == _notedSize; }
void LayoutController::NoteState() { _notedSize = Object().Size(); }

LayoutSizes Layout::Measure(const SceneObject& object, Axis axis) {
    Bid min, preferred, flexible;
    const Graphic* graphic = nullptr;
    for (Component* component : object.Components()) {
        if (!component->Enabled()) continue;
        if (!graphic) graphic = ComponentType::Cast<Graphic>(component);
        const auto* element = ComponentType::Cast<ILayoutElement>(component);
        if (!element) continue;
        const LayoutSizes sizes = element->Measure(axis);
        min.Offer(sizes.min, element->LayoutPriority());
        preferred.Offer(sizes.preferred, element->LayoutPriority());
        flexible.Offer(sizes.flexible, element->LayoutPriority());
    }
    if (preferred.value < 0 && graphic)
        preferred.value = axis == Axis::Horizontal ? graphic->PreferredWidth() : graphic->PreferredHeight();
    // If the preferred size has a higher priority than the minimum, the minimum is lowered to it. Otherwise
    // the preferred size is raised to the minimum.
    if (preferred.priority > min.priority) min.value = std::min(min.value, preferred.value);
    min.value = std::max(min.value, 0.0f);
    return {min.value, std::max(min.value, preferred.value), flexible.value};
}

void Layout::MarkDirty(SceneObject& object) {
    ForEachController(object, [](LayoutController& controller) { controller.SetLayoutDirty(); });
    if (!object.Parent()) return;
    ForEachController(*object.Parent(), [](LayoutController& controller) {
        if (controller.ArrangesChildren()) controller.SetLayoutDirty();
    });
}

void Layout::Update() {
    if (!IsRunning()) LayoutPass().DoDirtyTrees();
}

void Layout::Rebuild(SceneObject& object) {
    LayoutPass().DoTree(object);
    if (&RootOfTree(object) != &object) MarkDirty(object);  // the tree around it must be laid out, too
}

bool Layout::IsRunning() { return layoutDepth > 0; }
int64_t Layout::PassCount() { return passCount; }

}  // namespace Engine
