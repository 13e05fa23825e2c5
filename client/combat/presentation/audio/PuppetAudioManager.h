#pragma once

#include "client/combat/presentation/audio/IPuppetAudioManager.h"

namespace Tallow {

struct CombatSoundIds;
class GameSoundManager;

// Plays the sounds of the puppets in a battle. Pans each sound to where its puppet stands.
class PuppetAudioManager final : public IPuppetAudioManager {
  public:
    PuppetAudioManager(GameSoundManager& soundManager, const CombatSoundIds& soundIds)
        : _soundManager(soundManager), _soundIds(soundIds) {}

    void PlayAudioEvent(int32_t eventId, Vector3 position, SceneObject& emitter);
    float GetPanningLocationRtpcValue(Vector3 position) const;  // from 0 (left) to 100 (right)
    void SetMiniBossSwitch(const IPuppetAvatarView& puppet);

    void PlayPuppetAudioEvent(int32_t eventId, const IPuppetAvatarView& puppet) override;
    void Update(const IPuppetAvatarView& puppet) override;
    void SetUnitLevel(int32_t level, const IPuppetAvatarView& puppet) override;
    void SetPromotedSwitch(const IPuppetAvatarView& puppet) override;
    void SetAttackTypeSwitch(const IPuppetAvatarView& puppet, AbilityAnimationType attackType) override;
    void SetSwitch(int32_t switchId, const IPuppetAvatarView& puppet) override;

  private:
    GameSoundManager& _soundManager;
    const CombatSoundIds& _soundIds;
};

// Plays the sounds of avatars on screens. Unlike PuppetAudioManager, it does not pan them.
class SimplePuppetAudioManager final : public IPuppetAudioManager {
  public:
    explicit SimplePuppetAudioManager(GameSoundManager& soundManager) : _soundManager(soundManager) {}

    void PlayPuppetAudioEvent(int32_t eventId, const IPuppetAvatarView& puppet) override;

  private:
    GameSoundManager& _soundManager;
};

}  // namespace Tallow
