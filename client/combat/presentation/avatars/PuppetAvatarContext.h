#pragma once

#include "client/combat/presentation/audio/IPuppetAudioManager.h"
#include "client/combat/presentation/config/IGenericVisualConfig.h"
#include "client/combat/presentation/effects/IVfxSystem.h"

namespace Tallow {

// The services that an avatar gets. The defaults suit an avatar outside of a battle: no effects, no colours
// and no sound.
struct PuppetAvatarContext {
    const IGenericVisualConfig& Config = IGenericVisualConfig::Null();
    IVfxSystem& Vfx = IVfxSystem::Null();
    IPuppetAudioManager& Audio = IPuppetAudioManager::Null();

    static PuppetAvatarContext NullInstance() { return {}; }
};

}  // namespace Tallow
