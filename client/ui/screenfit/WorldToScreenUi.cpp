#include "client/ui/screenfit/WorldToScreenUi.h"

#include "client/ui/binders/LabelBinder.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {
namespace {

// worldTargets holds the enabled targets by their id. worldTargetGroups holds the enabled targets that have a
// group, by the id of the group and then by their own id.
std::map<std::string, std::vector<WorldToScreenUiTarget*>> worldTargets;
std::map<std::string, WorldToScreenUiBase::TargetGroup> worldTargetGroups;

}  // namespace

WorldToScreenUiTarget* WorldToScreenUiBase::GetTarget(const std::string& id) {
    const auto found = worldTargets.find(id);
    return found == worldTargets.end() ? nullptr : found->second.back();
}

const WorldToScreenUiBase::TargetGroup* WorldToScreenUiBase::GetTargetGroup(const std::string& groupId) {
    const auto found = worldTargetGroups.find(groupId);
    return found == worldTargetGroups.end() ? nullptr : &found->second;
}

AUTHORED(WorldToScreenUiTarget);

void WorldToScreenUiTarget::OnEnabled() {
    if (Id().empty()) return;
    worldTargets[Id()].push_back(this);
    if (!_groupId.empty()) worldTargetGroups[_groupId].try_emplace(Id(), this);
}

void WorldToScreenUiTarget::OnDisabled() {
    const auto found = worldTargets.find(Id());
    if (found == worldTargets.end()) return;
    std::erase(found->second, this);
    if (found->second.empty()) worldTargets.erase(found);
    if (const auto group = worldTargetGroups.find(_groupId); group != worldTargetGroups.end())
        group->second.erase(Id());
}

void WorldToScreenUiTarget::OverrideId(const std::string& id) {
    if (id == Id()) return;
    if (IsActive()) OnDisabled();
    WorldToScreenUiBase::OverrideId(id);
    if (IsActive()) OnEnabled();
}

AUTHORED(WorldToScreenUiController);

void WorldToScreenUiController::OverrideId(const std::string& id) {
    if (id == Id()) return;
    WorldToScreenUiBase::OverrideId(id);
    Follow();
}

void WorldToScreenUiController::Follow() {
    if (!_camera || !_camera->IsActive()) _camera = Engine::Camera::Main();
    const WorldToScreenUiTarget* target = GetTarget(Id());
    if (target && _camera) Object().SetPosition(CalculateScreenPosition(target->Object()));
}

Engine::Vector3 WorldToScreenUiController::CalculateScreenPosition(const Engine::SceneObject& target) {
    const Engine::Canvas* canvas = Engine::Canvas::RootOf(Object());
    return {_camera->WorldToScreen(target.Position()).XY() -
                Object().Size() * (canvas ? canvas->ScaleFactor() : 1) / 2,
            0};
}

// A range of positions, as fractions of the screen's height.
struct MinMaxRange {
    float min = 0, max = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("min", &T::min)("max", &T::max);
    }
};

// Keeps its object at the left or right edge of the screen if its target is beyond that edge. Of the two
// tails of a speech bubble, it shows the one for that side.
class WorldToScreenUiForceOnscreenController final : public WorldToScreenUiController {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        WorldToScreenUiController::Fields(f);
        f("leftRange", &T::leftRange)("rightRange", &T::rightRange)("showWhenAlreadyOnScreen",
                                                                    &T::showWhenAlreadyOnScreen);
        f("leftTailRectTransform", &T::leftTail)("rightTailRectTransform", &T::rightTail);
    }

  private:
    void Follow() override {
        WorldToScreenUiController::Follow();
        if (auto* group = Object().Get<Engine::CanvasGroup>()) group->Alpha = _isShowing;
        if (leftTail) leftTail->SetActive(_isLeftSide);
        if (rightTail) rightTail->SetActive(!_isLeftSide);
    }

    Engine::Vector3 CalculateScreenPosition(const Engine::SceneObject& target) override {
        const Engine::Vector2 place = WorldToScreenUiController::CalculateScreenPosition(target).XY();
        const float width = Engine::Screen::Width(), height = Engine::Screen::Height();
        const bool isOnScreen = 0 <= place.x && place.x <= width;
        _isLeftSide = place.x < 0;
        _isShowing = !isOnScreen || showWhenAlreadyOnScreen;
        if (isOnScreen) return {place, 0};
        const MinMaxRange& band = _isLeftSide ? leftRange : rightRange;
        const Engine::Vector2 half = Object().Size() / 2;
        return {Max(Min(place, Engine::Vector2{width, band.max * height} - half),
                    Engine::Vector2{0, band.min * height} + half),
                0};
    }

    MinMaxRange leftRange, rightRange;
    bool showWhenAlreadyOnScreen = false;
    Engine::Ref<Engine::SceneObject> leftTail, rightTail;
    bool _isShowing = false, _isLeftSide = false;
};
AUTHORED(WorldToScreenUiForceOnscreenController);

// Sets the id of the WorldToScreenUi target or controller on the same object. The id is built from the
// model's value.
class WorldToScreenUiIdBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_format", &T::_format);
    }

    void OnCreated() override {
        if (_format.empty()) _format = "{0}";
        _half = Object().Get<WorldToScreenUiBase>();
        if (_half) _originalId = _half->Id();
    }

  private:
    void Refresh() override {
        if (!_half) return;
        _half->OverrideId(DataContext() ? LabelBinderUtils::Format(_format, {DataContext()->AsString()})
                                        : _originalId);
    }

    Engine::Ref<WorldToScreenUiBase> _half;
    std::string _format, _originalId;
};
AUTHORED(WorldToScreenUiIdBinder);

}  // namespace Tallow
