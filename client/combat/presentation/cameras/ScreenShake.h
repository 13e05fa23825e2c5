#pragma once

#include <vector>

#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

class GameEventManager;

// Shakes the battle's camera. Sits on the camera's own object, and shifts it within the rig by the sum of all
// running shakes.
class ScreenShakeController final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    void AddShake(const ScreenShakeConfig& config) { _currentShakers.push_back({config, 0}); }
    void OnUpdate(float deltaTime);  // called by the running battle

    void OnEnabled() override;
    void OnDisabled() override;

  private:
    struct Shaker {
        ScreenShakeConfig Config;
        float Elapsed;
    };

    GameEventManager* _gameEventManager = nullptr;
    std::vector<Shaker> _currentShakers;
};

// Sits on an effect or a unit, and starts a screen shake. Does nothing outside of a battle.
class ScreenShakeProgrammaticAnimation final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_level", &T::_level)("_delay", &T::_delay)("_playOnStart", &T::_playOnStart)("Play", &T::Play);
    }

    void Play();
    void OnEnabled() override;

  private:
    Engine::Routine PlayAfterDelay();

    ScreenShakeLevel _level = ScreenShakeLevel::Small;
    float _delay = 0;
    bool _playOnStart = false;
    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
