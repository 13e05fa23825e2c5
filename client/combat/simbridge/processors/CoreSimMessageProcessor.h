#pragma once

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/effects/CombatSceneVisualEffects.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/PuppetLifecycleController.h"
#include "client/combat/presentation/puppets/SmallPuppets.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/combat/session/CombatSceneState.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/ScoreEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/messaging/WaveEvents.h"

namespace Tallow::Processors {

using namespace TallowSimCoreLib;
using BoardPositionUtils::SimToWorldPosition;

inline constexpr Vector3 kOffBoardPosition{-999, -999, -999};

// Base class of the processors, each of which shows one kind of event. A processor receives each event for
// which it has a method `void On(const ThatEventArgs&)`. It receives inputs in the same way, once the
// simulation has accepted them. Processors of the same event are called in the order of the list in
// MessageProcessorBinder.cpp.
class CoreSimMessageProcessor : public Subscriber {
  public:
    void Initialize(CombatSceneState& scene) { _scene = &scene; }

  protected:
    CombatSceneState& Scene() const { return *_scene; }
    CombatSceneStateContext& Context() const { return _scene->Context(); }
    CombatGuiModel& Model() const { return Context().CombatModel; }
    CombatSceneGuiData& GuiData() const { return *Context().GuiData; }
    CombatScenePuppets& Puppets() const { return *Context().Puppets; }
    PuppetLifecycleController& Lifecycle() const { return *Context().PuppetLifecycleController; }

    // These throw if the id has no puppet.
    UnitPuppet& Unit(InstanceId id) const { return Puppets().GetUnit(id); }
    IUnitPuppetAvatarView& Avatar(InstanceId id) const { return Unit(id).UnitAvatar(); }
    template <class Kind>
    Kind& Puppet(InstanceId id) const {
        return dynamic_cast<Kind&>(Puppets().GetPuppet(id));
    }

    void Play(TallowAudioEvent CombatSoundIds::* sound) const { Context().PlaySound(sound); }
    void SpawnVfx(const std::string& id, Vector3 position) const {
        if (!id.empty()) Context().VFXSystem->SpawnVfx({id, position});
    }

  private:
    CombatSceneState* _scene = nullptr;
};

}  // namespace Tallow::Processors
