#include "client/combat/presentation/handlers/PuppetStateChangeController.h"

#include "client/combat/presentation/avatars/IPuppetAvatarView.h"

namespace Tallow {

void PuppetStateChangeController::Initialize(const SceneObject& object) {
    _visualEventHandlers = object.GetAll<IPuppetVisualEventHandler>();
    _audioEventHandlers = object.GetAll<IPuppetAudioEventHandler>();
}

void PuppetStateChangeController::TriggerVisualEvent(PuppetEvent event, bool isSelfDamage) const {
    for (IPuppetVisualEventHandler* handler : _visualEventHandlers)
        handler->TriggerVisualEvent(event, isSelfDamage);
}

void PuppetStateChangeController::TriggerAudioEvent(PuppetEvent event) const {
    for (IPuppetAudioEventHandler* handler : _audioEventHandlers)
        handler->TriggerAudioEvent(event);
}

void PuppetStateChangeController::StartAudio() const {
    for (IPuppetAudioEventHandler* handler : _audioEventHandlers)
        handler->StartAudio();
}

void PuppetStateChangeController::StopAudio() const {
    for (IPuppetAudioEventHandler* handler : _audioEventHandlers)
        handler->StopAudio();
}

void PuppetConfigUtils::PropogateDependenciesToChildren(const IPuppetAvatarView& puppet,
                                                        IVfxSystem& vfxSystem,
                                                        IPuppetAudioManager& audioManager) {
    for (auto* modifier : puppet.Object().GetAllBelow<IPuppetVisualModifier>())
        modifier->SetVfxSystem(vfxSystem);
    for (auto* handler : puppet.Object().GetAllBelow<IPuppetAudioHandler>())
        handler->SetAudioManager(audioManager, puppet);
}

}  // namespace Tallow
