#include "client/meta/tutorial/pointers/BouncingArrow.h"

#include <functional>

#include "client/foundation/injection/GameComponent.h"
#include "client/meta/tutorial/pointers/PointerDirection.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "engine/anim/Tweens.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

using Engine::Vector2;

// The arrow is drawn pointing right, with its tip at its pivot. Its bounce is a clip of the template.
class BouncingArrowView final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_arrow", &T::_arrow)("_dragEase", &T::_dragEase);
        f("_downTime", &T::_downTime)("_dragTime", &T::_dragTime)("_upTime", &T::_upTime);
        f("_resetTime", &T::_resetTime);
        f("_startObjectContainer", &T::_startObjectContainer)("_endObjectContainer", &T::_endObjectContainer);
    }

    // Puts the tip of the arrow at `position`, so that the arrow points in `direction`. An arrow that points
    // left is mirrored, so that its shading stays at the bottom.
    void PlaceArrow(Vector2 position, Vector2 direction) {
        StopLoop();
        _arrow->SetPosition({position, 0});
        _arrow->SetLocalRotation(TurnedTowards(direction));
        const Engine::Vector3 scale = _arrow->LocalScale();
        _arrow->SetLocalScale({scale.x, direction.x < 0 ? -1.0f : 1.0f, scale.z});
    }

    // Calls `getStart` and `getEnd` at each step, because both places move when the window changes its size.
    void StartDragAndDropLoop(std::function<Vector2()> getStart, std::function<Vector2()> getEnd) {
        constexpr float kPause = 0.1f;
        StopLoop();
        auto moveTo = [this, getStart, getEnd](float partOfWay) {
            const Vector2 start = getStart();
            _arrow->SetPosition({start + (getEnd() - start) * partOfWay, 0});
        };
        moveTo(0);
        _dragAndDropLoopTween =
            Engine::Sequence(this)
                .AppendCallback([=] { moveTo(0); })
                .AppendInterval(kPause)
                .AppendCallback([this] { _startObjectContainer->SetActive(true); })
                .AppendInterval(_downTime)
                .AppendCallback([this] { _startObjectContainer->SetActive(false); })
                .Append(Engine::Tweens::FromTo(this, 0.0f, 1.0f, _dragTime, moveTo).SetEase(_dragEase))
                .AppendInterval(kPause)
                .AppendCallback([this] { _endObjectContainer->SetActive(true); })
                .AppendInterval(_resetTime + _upTime)
                .AppendCallback([this] { _endObjectContainer->SetActive(false); })
                .SetLoops(Engine::Tween::kForever);
    }

    void OnDisabled() override { _dragAndDropLoopTween.Kill(); }

  private:
    void StopLoop() {
        _dragAndDropLoopTween.Kill();
        _startObjectContainer->SetActive(false);
        _endObjectContainer->SetActive(false);
    }

    Engine::Ref<Engine::SceneObject> _arrow, _startObjectContainer, _endObjectContainer;
    float _downTime = 0.5f, _dragTime = 1, _upTime = 0.5f, _resetTime = 0.5f;
    Engine::Ease _dragEase = Engine::Ease::Linear;
    Engine::Tween _dragAndDropLoopTween;
};
AUTHORED(BouncingArrowView);

INJECT_FIELDS(TutorialBouncingArrowManager, Larkhill::Object, _targets)

Vector2 TutorialBouncingArrowManager::ConvertCompassDirectionToAnchoredDirection(
    grovenova::CompassDirection direction) {
    constexpr Vector2 kFromEastByNorth[] = {{1, 0},  {1, 1},   {0, 1},  {-1, 1},
                                            {-1, 0}, {-1, -1}, {0, -1}, {1, -1}};
    const auto index = static_cast<size_t>(direction);
    return index < std::size(kFromEastByNorth) ? kFromEastByNorth[index] : Vector2();
}

void TutorialBouncingArrowManager::ShowBouncingArrow(const std::string& targetId,
                                                     grovenova::CompassDirection direction,
                                                     Larkhill::Callback<> onShowComplete) {
    const Vector2 way = ConvertCompassDirectionToAnchoredDirection(direction);
    auto configure = [this, targetId, way](Engine::SceneObject& instance) {
        const Vector2 toEdge = _targets->GetOffsetPosition(targetId, -way) * TutorialOverlay::CanvasScale();
        Engine::Ref(instance.Get<BouncingArrowView>())
            ->PlaceArrow(_targets->GetScreenPosition(targetId) + toEdge, way);
    };
    _overlay.Show(configure, std::move(onShowComplete));
}

void TutorialBouncingArrowManager::StartDragAndDropLoop(const std::string& startTargetId,
                                                        const std::string& endTargetId) {
    if (auto* view = _overlay.Instance() ? _overlay.Instance()->Get<BouncingArrowView>() : nullptr)
        view->StartDragAndDropLoop([=, this] { return _targets->GetScreenPosition(startTargetId); },
                                   [=, this] { return _targets->GetScreenPosition(endTargetId); });
}

}  // namespace Tallow
