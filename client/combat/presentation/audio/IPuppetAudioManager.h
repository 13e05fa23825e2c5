#pragma once

#include "client/combat/presentation/Names.h"

enum AbilityAnimationType : int;

namespace Tallow {

class IPuppetAvatarView;

// Makes the sounds of avatars. By itself it is silent. An event of -1 is none.
class IPuppetAudioManager {
  public:
    static IPuppetAudioManager& Null();

    virtual ~IPuppetAudioManager() = default;

    virtual void PlayPuppetAudioEvent([[maybe_unused]] int32_t eventId, const IPuppetAvatarView&) {}
    virtual void Update(const IPuppetAvatarView&) {}  // it has moved
    virtual void SetUnitLevel([[maybe_unused]] int32_t level, const IPuppetAvatarView&) {}
    virtual void SetPromotedSwitch(const IPuppetAvatarView&) {}
    virtual void SetAttackTypeSwitch(const IPuppetAvatarView&, AbilityAnimationType) {}
    virtual void SetSwitch([[maybe_unused]] int32_t switchId, const IPuppetAvatarView&) {}
};

}  // namespace Tallow
