#pragma once

#include "client/combat/presentation/Names.h"

enum AbilityAnimationType : int;

namespace Tallow {

class IPuppetAvatarView;

// Plays the sounds of avatars. This base class is silent. An eventId of -1 means no sound.
class IPuppetAudioManager {
  public:
    static IPuppetAudioManager& Null();

    virtual ~IPuppetAudioManager() = default;

    virtual void PlayPuppetAudioEvent([[maybe_unused]] int32_t eventId, const IPuppetAvatarView&) {}
    virtual void Update(const IPuppetAvatarView&) {}  // call it when the avatar has moved
    virtual void SetUnitLevel([[maybe_unused]] int32_t level, const IPuppetAvatarView&) {}
    virtual void SetPromotedSwitch(const IPuppetAvatarView&) {}
    virtual void SetAttackTypeSwitch(const IPuppetAvatarView&, AbilityAnimationType) {}
    virtual void SetSwitch([[maybe_unused]] int32_t switchId, const IPuppetAvatarView&) {}
};

}  // namespace Tallow
