#include "sim/core/abilities/ChainActionGenerator.h"

#include "sim/core/abilities/TimelineExtensions.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/payloads/PayloadPredictedTargetResolver.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/targeting/TagsUtility.h"
#include "sim/core/targeting/TargetDetector.h"
#include "sim/core/targeting/TargetIds.h"
#include "sim/core/targeting/TargetPatternDatabase.h"
#include "sim/core/targeting/TargetSetter.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Carries out one chain of hits, which jumps from target to target.
class Chain {
  public:
    Chain(GameContext& context, const GameEntity& ability, const AbilityTimelineDefinition& timeline,
          const ActionTypeDefinition::ChainAction& chain)
        : _context(context),
          _source(*ability.UnitEntity),
          _ability(*ability.AbilityDefinition),
          _timeline(timeline),
          _chain(chain) {}

    void StartAt(InstanceId targetId) {
        const EffectContext effectContext(_source);
        const int32_t maxHits = effectContext.Calculate(_chain.MaxHits());
        const int32_t percent = effectContext.Calculate(_chain.PercentChanceToChain());

        ChainActionGeneratedEventArgs hop = {
            .SourceInstanceId = _source.Id(),
            .FromInstanceId = _source.Id(),
            .ToInstanceId = targetId,
            .FromPosition = Position::FromComponent(_source.Get<PositionComponent>()) +
                            PayloadFactory::GetProjectileSpawnOffset(_context, _source, _ability.Id())};
        int32_t roll = 0;
        while (_visited.size() < maxHits && roll <= percent) {
            const GameEntity* target = _context.SimObjects.FindSimObject(hop.ToInstanceId);
            if (target == nullptr) return;
            Hit(*target);
            _context.Output.Dispatch(hop);

            hop.FromInstanceId = target->Id();
            hop.FromPosition = Position::FromComponent(target->Get<PositionComponent>());
            hop.ToInstanceId = ChooseNextTarget(*target);
            roll = _context.Rng.Next(101);  // drawn even after the last hit, because replays depend on it
        }
    }

  private:
    void Hit(const GameEntity& target) {
        GameEntity& payload = PayloadFactory::CreatePayload(_context, _source, _ability, _timeline);
        PayloadPredictedTargetResolver::ResolvePredictedTarget(_context, payload, target.Id());
        payload.Get<TargetsComponent>().MutableTargets()->Add(target.Id());
        payload.Set<DoActionComponent>();
        _visited.Add(target.Id());
    }

    InstanceId ChooseNextTarget(const GameEntity& last) {
        const TargetingDefinition& targeting =
            TimelineExtensions::GetTargetingDefinition(_timeline, _ability);
        TargetIds nearby;
        TargetDetector::AddOverlappingTargets(
            nearby, last, _context.TargetPatternDatabase.GetPattern(_chain.TargetPatternId()).TargetAreas(),
            UnitFinder::GetAllUnitsInTargetingGroup(_context, targeting.Targeting(), _source));
        const auto isVisited = [this](int32_t id) { return TagsUtility::Contains(_visited, id); };
        nearby.erase(std::remove_if(nearby.begin(), nearby.end(), isVisited), nearby.end());
        TargetSetter::RemoveUnactionableTargets(_context, nearby, _source, targeting);
        return nearby.empty() ? InstanceId::InvalidId : InstanceId(nearby[0]);
    }

    GameContext& _context;
    const GameEntity& _source;
    const AbilityDefinition& _ability;
    const AbilityTimelineDefinition& _timeline;
    const ActionTypeDefinition::ChainAction& _chain;
    TargetIds _visited;
};

}  // namespace

void ChainActionGenerator::Create(GameContext& context, GameEntity& ability,
                                  const AbilityTimelineDefinition& timeline,
                                  const ActionTypeDefinition::ChainAction& chain) {
    for (const InstanceId targetId : TargetSetter::ChooseTargets(context, ability, timeline))
        Chain(context, ability, timeline, chain).StartAt(targetId);
}

}  // namespace TallowSimCoreLib::Game
