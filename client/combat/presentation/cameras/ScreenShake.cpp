#include "client/combat/presentation/cameras/ScreenShake.h"

#include "client/combat/presentation/Names.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Random.h"

namespace Tallow {

AUTHORED(ScreenShakeController);
AUTHORED(ScreenShakeProgrammaticAnimation);
INJECT_FIELDS(ScreenShakeController, Larkhill::GameComponent, _gameEventManager)
INJECT_FIELDS(ScreenShakeProgrammaticAnimation, Larkhill::GameComponent, _gameEventManager)

void ScreenShakeController::OnEnabled() {
    if (_gameEventManager)
        Subscribe<&ScreenShakeController::AddShake>(_gameEventManager, GameEvents::Combat::ShakeStarted,
                                                    this);
}

void ScreenShakeController::OnDisabled() {
    Object().SetLocalPosition({});
    if (_gameEventManager) _gameEventManager->Unsubscribe(this);
}

void ScreenShakeController::OnUpdate(float deltaTime) {
    for (Shaker& shaker : _currentShakers)
        shaker.Elapsed += deltaTime;
    std::erase_if(_currentShakers, [](const Shaker& shaker) {
        return shaker.Config.LengthInSeconds <= 0 || shaker.Elapsed > shaker.Config.LengthInSeconds;
    });

    Vector3 sum;
    for (const auto& [config, elapsed] : _currentShakers)
        sum += Engine::Random::InsideUnitSphere() * (config.MaxIntensity * config.IntensityCurve.At(elapsed));
    Object().SetLocalPosition(sum);
}

void ScreenShakeProgrammaticAnimation::OnEnabled() {
    if (_playOnStart) StartRoutine(PlayAfterDelay());
}

Engine::Routine ScreenShakeProgrammaticAnimation::PlayAfterDelay() {
    co_await Engine::Seconds(_delay);
    Play();
}

void ScreenShakeProgrammaticAnimation::Play() {
    if (!_gameEventManager || !Engine::Assets::IsLoaded(GenericVisualConfig::Address)) return;
    const auto config = Engine::Assets::Load<GenericVisualConfig>(GenericVisualConfig::Address);
    if (const ScreenShakeConfig* shake = config->GetScreenShakeConfigByLevel(_level))
        _gameEventManager->Broadcast(GameEvents::Combat::ShakeStarted, *shake);
}

}  // namespace Tallow
