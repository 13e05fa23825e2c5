#include "client/combat/presentation/avatars/ProjectileAnimationController.h"

#include "client/combat/animation/PuppetAvatarAnimator.h"
#include "client/combat/animation/PuppetDirectionalAnimationState.h"
#include "engine/anim/ClipPlayer.h"

namespace Tallow {
namespace {

class ProjectileAnimationController final : public IProjectileAnimationController {
  public:
    explicit ProjectileAnimationController(SceneObject& object)
        : _player(object.GetBelow<Engine::ClipPlayer>()) {}

    void SetSpeed(float speed) override {
        _currentSpeed = speed;
        UpdateSpeed();
    }
    void SetPaused(bool isPaused) override {
        _isPaused = isPaused;
        UpdateSpeed();
    }

  private:
    void UpdateSpeed() {
        if (_player) _player->Speed = _isPaused ? 0 : _currentSpeed;
    }

    Ref<Engine::ClipPlayer> _player;
    float _currentSpeed = 1;
    bool _isPaused = false;
};

class ConfigurableProjectileAnimationController final : public IProjectileAnimationController,
                                                        public EmptyGameState {
  public:
    ConfigurableProjectileAnimationController(SceneObject& model,
                                              std::shared_ptr<const PuppetAnimationConfig> config)
        : EmptyGameState("ProjectileAnimationRoot"),
          _context(PuppetAvatarAnimatorUtil::SetupAnimator(model), std::move(config)),
          _flight(PuppetAnimationType::Projectile, _context) {
        Subscribe<&ConfigurableProjectileAnimationController::UpdateSpeed>(
            _context.SpeedModifiers.SpeedChanged, this);
        RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, AddChild(_flight));
    }

    void Start(AttackCycleDuration flightTime) override {
        _context.SimTotalTimeInMs = flightTime.TotalTimeInMs;
        _context.SimLoopTimeInMs = flightTime.LoopTimeInMs;
        _context.SetDefaultDirections();
        Enter();
    }
    void Stop() override {
        _context.ResetVisuals();
        if (IsActive()) Exit();
    }
    void SetSpeed(float speed) override { _context.SpeedModifiers.SetGlobalSpeed(speed); }
    void SetPaused(bool isPaused) override {
        _context.IsPaused = isPaused;
        UpdateSpeed();
    }

  private:
    void UpdateSpeed() {
        _context.Player.Speed = _context.IsPaused ? 0 : _context.SpeedModifiers.GetCurrentSpeed();
    }

    AnimationStateContext _context;
    PuppetDirectionalAnimationState _flight;
};

}  // namespace

std::unique_ptr<IProjectileAnimationController> IProjectileAnimationController::Create(
    std::shared_ptr<const PuppetAnimationConfig> config, SceneObject* model, SceneObject& object) {
    if (config && model && config->HasAnimation(PuppetAnimationType::Projectile))
        return std::make_unique<ConfigurableProjectileAnimationController>(*model, std::move(config));
    return std::make_unique<ProjectileAnimationController>(object);
}

}  // namespace Tallow
