#include "client/combat/presentation/effects/VFXController.h"

#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(VFXController);

static void PlayEffectSound(const TallowAudioEvent& sound) {
    if (!sound.PlaySound) return;
    if (auto* soundManager = Larkhill::FindService<GameSoundManager>())
        soundManager->PlayTallowAudioEvent(sound.Id);
}

void VFXController::OnCreated() {
    _originalPosition = Object().LocalPosition();
    _particleSystems.Initialize(Object());
    _programmaticAnimations.Initialize(Object());
    for (const Engine::ParticleEmitter* part : _unitPartParticles)
        _unitPartStartSizeMultipliers.push_back(part ? part->StartSizeMultiplier : Vector3());
}

void VFXController::Initialize(const VFXSpawnParameters& parameters, Vector3 visualOffset) {
    Object().SetLocalRotation({});
    Object().SetLocalScale({1, 1, 1});
    SetScale(1);
    if (_selfDestructTime == 0) _selfDestructTime = _particleSystems.GetMaxDuration();
    _visualOffset = visualOffset;
    _totalRunningTime = 0;
    _triggeredAudio = false;
    _particleSystems.Resume();
    _programmaticAnimations.Play();
    _particleSystems.SetCustomDataPosition(parameters.SourceSceneObjectWorldPosition);

    _isNestedUnderSourceSceneObject = parameters.ParentTarget != nullptr;
    if (_isNestedUnderSourceSceneObject)
        Object().SetParent(parameters.ParentTarget, Engine::Keep::WorldPlacement);
    Place(parameters.SpawnRoot);
    ColorUnitParts(parameters.EmissionColor);
    for (const Ref<SceneObject>& part : _spawnPartsToHideWhenInitialized)
        part->SetActive(!parameters.HideSpawnParts);
}

void VFXController::ColorUnitParts(Engine::Color color) {
    for (Engine::ParticleEmitter* part : _unitPartParticles) {
        if (part)
            part->StartColor = color;
        else
            TallowLog::Error(LogCategory::Gameplay, "Null particle system reference on " + Object().Name());
    }
}

void VFXController::Destroy(ICombatObjectLifeCycleManager& lifeCycleManager) {
    AddToParticleSpawnDelay(-_additionalStartDelay);
    PlayEffectSound(_audioExitId);
    Object().SetLocalPosition(_originalPosition);
    lifeCycleManager.Destroy(Object());
}

void VFXController::UpdateFromGameTimer(float deltaTime) {
    _totalRunningTime += deltaTime;
    if (_triggeredAudio || _totalRunningTime < _audioTriggerDelay) return;
    _triggeredAudio = true;
    PlayEffectSound(_audioId);
}

void VFXController::Pause() {
    _particleSystems.Pause();
    _programmaticAnimations.Pause();
}

void VFXController::Resume() {
    _particleSystems.Resume();
    _programmaticAnimations.Resume();
}

void VFXController::SetGlobalSpeed(float speed) {
    _particleSystems.SetGlobalSpeed(speed);
    _programmaticAnimations.SetGlobalSpeed(speed);
}

void VFXController::SetSpeed(float speed) {
    _particleSystems.SetSpeed(speed);
    _programmaticAnimations.SetSpeed(speed);
}

void VFXController::SetScale(float scale) {
    if (!_scalePartsToUnitSize) return;
    for (size_t i = 0; i < _unitPartParticles.size(); ++i)
        if (_unitPartParticles[i])
            _unitPartParticles[i]->StartSizeMultiplier = _unitPartStartSizeMultipliers[i] * scale;
}

void VFXController::AddToParticleSpawnDelay(float delay) {
    _additionalStartDelay += delay;
    _particleSystems.AddToSpawnDelay(delay);
}

void VFXController::Place(Vector3 position) {
    if (_isNestedUnderSourceSceneObject)
        Object().SetLocalPosition(_visualOffset);
    else
        Object().SetPosition(position + _visualOffset);
}

void VFXController::MoveTo(Vector3 position) {
    Place(position);
    if (_shouldApplySubEmitterHackFix) _particleSystems.ApplySubEmitterHackFix();
    _particleSystems.SetCustomDataPosition(position);
}

void VFXController::AddResourceIds(std::set<std::string>& resourceIds) const {
    if (!_soundBank.value.empty()) resourceIds.insert(_soundBank.value);
}

}  // namespace Tallow
