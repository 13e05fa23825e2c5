#include "client/combat/session/CombatAudio.h"

#include "client/combat/presentation/audio/PuppetAudioManager.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/combat/session/CombatSceneStateContext.h"
#include "client/content/audio/GameSoundManager.h"
#include "sim/logging/EnumText.h"

namespace Tallow {

CombatImpactSoundManager::~CombatImpactSoundManager() {
    if (_boardEdgeObject) Engine::Destroy(*_boardEdgeObject);
}

void CombatImpactSoundManager::SetMaterialSwitch(SceneObject& object, UnitMaterialType material) const {
    _context.SoundManager.SetSwitchByAuralName(_context.SoundIds().MaterialSwitchGroup,
                                               Sim::EnumText(material), &object);
}

int32_t CombatImpactSoundManager::GetImpactEventId(ImpactType type) const {
    const auto& events = _context.SoundManager.CombatImpactTypeToAuralEventIdMap();
    const auto found = events.find(type);
    return found == events.end() ? TallowAudioEvent::kNoSound : found->second;
}

void CombatImpactSoundManager::PlayImpactEvent(ImpactType type, const IPuppetAvatarView& puppet) const {
    _context.PuppetAudioManager->PlayPuppetAudioEvent(GetImpactEventId(type), puppet);
}

void CombatImpactSoundManager::PlayBoardEdgeImpactEvent(ImpactType type, Vector3 position) {
    if (!_boardEdgeObject) {
        _boardEdgeObject = SceneObject::Create("BoardEdge");
        _context.SoundManager.RegisterSceneObject(*_boardEdgeObject);
        SetMaterialSwitch(*_boardEdgeObject, MATERIAL_BOARD_EDGE);
    }
    _context.PuppetAudioManager->PlayAudioEvent(GetImpactEventId(type), position, *_boardEdgeObject);
}

void CombatUnitAudioTracker::Count(const UnitPuppet& unit, int32_t change) {
    if (unit.UnitType == UNIT_TYPE_UNIT && unit.Faction == ZOMBIES) SetCount(_zombieCount + change);
}

void CombatUnitAudioTracker::SetCount(int32_t count) {
    _zombieCount = count;
    _soundManager.SetRtpc(AudioRTPCList::COMBAT_ZOMBIE_COUNT, static_cast<float>(count));
}

}  // namespace Tallow
