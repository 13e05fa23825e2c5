#include "client/combat/presentation/audio/PuppetAudioManager.h"

#include <algorithm>

#include "client/combat/audio/CombatAudioIds.h"
#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/presentation/avatars/IPuppetAvatarView.h"
#include "client/content/audio/GameSoundManager.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"

namespace Tallow {

IPuppetAudioManager& IPuppetAudioManager::Null() {
    static IPuppetAudioManager instance;
    return instance;
}

float PuppetAudioManager::GetPanningLocationRtpcValue(Vector3 position) const {
    const float left =
        BoardPositionUtils::BoardBottomLeftWorldPosition.x - _soundIds.MinPanningOffsetFromLeftSideOfBoard;
    const float right =
        BoardPositionUtils::BoardTopRightWorldPosition.x + _soundIds.MaxPanningOffsetFromRightSideOfBoard;
    return std::clamp((position.x - left) / (right - left), 0.0f, 1.0f) * 100;
}

void PuppetAudioManager::PlayAudioEvent(int32_t eventId, Vector3 position, SceneObject& emitter) {
    _soundManager.SetRtpc(AudioRTPCList::COMBAT_PANNING_LOCATION, GetPanningLocationRtpcValue(position),
                          &emitter);
    _soundManager.PlayOptionalTallowAudioEvent(eventId, &emitter);
}

void PuppetAudioManager::PlayPuppetAudioEvent(int32_t eventId, const IPuppetAvatarView& puppet) {
    PlayAudioEvent(eventId, puppet.GetPosition(), puppet.GetSceneNode());
}

void PuppetAudioManager::Update(const IPuppetAvatarView& puppet) {
    PlayPuppetAudioEvent(TallowAudioEvent::kNoSound, puppet);
}

void PuppetAudioManager::SetUnitLevel(int32_t level, const IPuppetAvatarView& puppet) {
    _soundManager.SetRtpc(AudioRTPCList::COMBAT_PLANT_LEVEL, static_cast<float>(level),
                          &puppet.GetSceneNode());
}

void PuppetAudioManager::SetMiniBossSwitch(const IPuppetAvatarView& puppet) {
    SetSwitch(_soundIds.MiniBossSwitch.EngineIdOrDefault(), puppet);
}

void PuppetAudioManager::SetPromotedSwitch(const IPuppetAvatarView& puppet) {
    SetSwitch(_soundIds.PromotedSwitch.EngineIdOrDefault(), puppet);
}

void PuppetAudioManager::SetAttackTypeSwitch(const IPuppetAvatarView& puppet,
                                             AbilityAnimationType attackType) {
    const bool isFed = attackType == PLANT_FOOD_ABILITY || attackType == PROMOTED_PLANT_FOOD_ABILITY;
    SetSwitch((isFed ? _soundIds.PlantFoodAttackSwitch : _soundIds.DefaultAttackSwitch).EngineIdOrDefault(),
              puppet);
}

void PuppetAudioManager::SetSwitch(int32_t switchId, const IPuppetAvatarView& puppet) {
    _soundManager.SetSwitchByEngineId(switchId, &puppet.GetSceneNode());
}

void SimplePuppetAudioManager::PlayPuppetAudioEvent(int32_t eventId, const IPuppetAvatarView& puppet) {
    _soundManager.PlayOptionalTallowAudioEvent(eventId, &puppet.GetSceneNode());
}

}  // namespace Tallow
