#include "client/combat/animation/BossDeathAnimationState.h"

#include "client/combat/animation/PuppetDirectionalAnimationState.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/core/SceneObject.h"

namespace Tallow {
namespace {

class BossWalkOffscreenAnimationState final : public PuppetAnimationState {
  public:
    BossWalkOffscreenAnimationState(AbstractState* walk, AnimationStateContext& context)
        : PuppetAnimationState("AnimBossWalkOffscreen", context) {
        if (walk)
            RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, AddChild(*walk));
        else
            TallowLog::Error(LogCategory::Gameplay,
                             "Boss with config " + context.Config->name + " has no walk animation");
    }

  private:
    void OnEnter() override {
        _context.CurrentDirection = _context.OverrideDirection = AnimationDirection::East;
        _walkTimer = 0;
    }

    void OnUpdate(float deltaTime) override {
        const BossAnimationConfig& boss = _context.Config->BossAnimationConfig;
        _walkTimer += deltaTime;
        if (_walkTimer > boss.WalkTimeInSeconds) return Complete();
        if (Engine::SceneObject* puppet = _context.SourceTransform)
            puppet->SetLocalPosition(puppet->LocalPosition() +
                                     Engine::Vector3{boss.DefeatWalkSpeed * deltaTime, 0});
    }

    float _walkTimer = 0;
};

}  // namespace

BossDeathAnimationState::BossDeathAnimationState(AbstractState* walk, AnimationStateContext& context)
    : PuppetAnimationState("AnimBossDie", context) {
    auto& death = MakeChild<PuppetDirectionalAnimationState>(PuppetAnimationType::Die);
    auto& walkOff = MakeChild<BossWalkOffscreenAnimationState>(walk);
    RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, death);
    RegisterTransitionFromChildOnCompleteToChild(death, walkOff);
    CompleteWith(walkOff);
}

}  // namespace Tallow
