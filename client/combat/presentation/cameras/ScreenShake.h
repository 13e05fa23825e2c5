#pragma once

#include <vector>

#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

class GameEventManager;

// On the camera's own object: moves it about its place in the rig by the sum of all shakes.
class ScreenShakeController final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    void AddShake(const ScreenShakeConfig& config) { _currentShakers.push_back({config, 0}); }
    void OnUpdate(float deltaTime);  // by the running battle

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

// On an effect or a unit: asks for a shake. Nothing outside of a battle.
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
