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

    using Place = std::function<Vector2()>;

    // Puts the tip of the arrow at `tip`, so that the arrow points in `direction`. An arrow that points left is
    // mirrored, so that its shading stays at the bottom.
    void PlaceArrow(Place tip, Vector2 direction) {
        StopLoop();
        _start = _end = std::move(tip);
        _arrow->SetLocalRotation(TurnedTowards(direction));
        const Engine::Vector3 scale = _arrow->LocalScale();
        _arrow->SetLocalScale({scale.x, direction.x < 0 ? -1.0f : 1.0f, scale.z});
    }

    void StartDragAndDropLoop(Place start, Place end) {
        constexpr float kPause = 0.1f;
        StopLoop();
        _start = std::move(start);
        _end = std::move(end);
        auto moveTo = [this](float partOfWay) { _partOfWay = partOfWay; };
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

    // Calls _start and _end in each frame, because both positions move when the window changes its size.
    void OnLateFrame() override {
        const Vector2 start = _start();
        _arrow->SetPosition({start + (_end() - start) * _partOfWay, 0});
    }

    void OnDisabled() override { _dragAndDropLoopTween.Kill(); }

  private:
    void StopLoop() {
        _dragAndDropLoopTween.Kill();
        _partOfWay = 0;
        _startObjectContainer->SetActive(false);
        _endObjectContainer->SetActive(false);
    }

    Engine::Ref<Engine::SceneObject> _arrow, _startObjectContainer, _endObjectContainer;
    float _downTime = 0.5f, _dragTime = 1, _upTime = 0.5f, _resetTime = 0.5f;
    Engine::Ease _dragEase = Engine::Ease::Linear;
    Engine::Tween _dragAndDropLoopTween;
    Place _start, _end;    // return positions on the screen; both are the same unless the arrow moves
    float _partOfWay = 0;  // how far the arrow is on its way from _start (0) to _end (1)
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
    auto edge = [this, targetId, way] {
        return _targets->GetScreenPosition(targetId) +
               _targets->GetOffsetPosition(targetId, -way) * TutorialOverlay::CanvasScale();
    };
    auto configure = [edge, way](Engine::SceneObject& instance) {
        Engine::Ref(instance.Get<BouncingArrowView>())->PlaceArrow(edge, way);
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
