#pragma once

#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "client/content/audio/TallowAudioEvent.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"

namespace Engine::Audio {
class SoundEngine;
}

namespace Tallow {

struct AuralRuntimeData;
struct AuralRuntimeDataStruct;
class GameSoundSettingsDataPersister;
class IAssetManager;
class IFrameEventNotifierSystem;

// Plays all sounds of the game, and keeps the player's audio settings:
//
//     _sound->PlayTallowAudioEvent(AudioId("ui_tap"));
//     _sound->PlayOptionalTallowAudioEvent(_clickSound.IdOrDefault());
//
// An event can only be heard while its bank, an asset named "aural.bnk_...", is loaded. A switch or parameter
// is set for one object, or for the manager's own object if none is given.
class GameSoundManager final : public Larkhill::GameComponent,
                               public IInitializable,
                               public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    static constexpr const char* MasterBusSoundBank = "aural.bnk_init";

    GameSoundManager();
    ~GameSoundManager() override;

    void PlayTallowAudioEvent(int32_t id, Engine::SceneObject* object = nullptr);
    void PlayOptionalTallowAudioEvent(int32_t id, Engine::SceneObject* object = nullptr);  // -1 plays nothing

    void SetSwitchByAuralId(uint32_t group, uint32_t value, Engine::SceneObject* object = nullptr);
    void SetSwitchByAuralName(std::string_view group, std::string_view name,
                              Engine::SceneObject* object = nullptr);
    void SetSwitchByGroupIdAndAlias(int32_t group, std::string_view alias,
                                    Engine::SceneObject* object = nullptr);
    void SetSwitchByEngineId(int32_t id, Engine::SceneObject* object = nullptr);  // 0 does nothing
    void SetState(uint32_t group, uint32_t state);
    void SetStateByTallowAlias(int32_t group, std::string_view alias);
    void SetStateByEngineId(int32_t group, int32_t id);
    void SetRtpc(AudioRTPC parameter, float value, Engine::SceneObject* object = nullptr);
    void SetPuppetEditorOn(bool isOn);

    // The volumes go from 0 to 100.
    bool GetMuted() const { return _isMuted; }
    float GetMusicVolume() const { return _musicVolume; }
    float GetSfxVolume() const { return _sfxVolume; }
    void SetMuted(bool isMuted);
    void SetMusicVolume(float volume);
    void SetSfxVolume(float volume);

    // When an object is unregistered, its switches and parameters are reset, but its sounds play to their
    // end.
    void RegisterSceneObject(Engine::SceneObject& object);
    void UnregisterSceneObject(Engine::SceneObject& object);
    void UnregisterAllGameObjects();  // also resets the switches and parameters of the manager's own object
    Engine::SceneObject* DefaultEventObject() const { return &Object(); }

    // Maps the number of an ImpactType to the engine id of its sound.
    const std::unordered_map<int32_t, int32_t>& CombatImpactTypeToAuralEventIdMap() const {
        return _combatImpactTypeToAuralEventIdMap;
    }

    void SetDataOnAssetLoaded(std::shared_ptr<const AuralRuntimeData> data);
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void KillSoundEngine();

    void OnLateFrame() override;
    void OnDestroyed() override;
    void OnAppReset() override;

  private:
    using Members = std::vector<const AuralRuntimeDataStruct*>;

    const Members& MembersOf(int32_t group) const;
    Members MembersCalled(int32_t group, std::string_view alias, const char* kind) const;
    int32_t EmitterOf(Engine::SceneObject* object) const;
    void OnApplicationPaused(bool isPaused);
    void SaveSettings();
    void ApplySettings();
    void WritePendingSettings();

    IAssetManager* _assetManager = nullptr;
    GameSoundSettingsDataPersister* _gameSoundSettingsPersister = nullptr;
    IFrameEventNotifierSystem* _frames = nullptr;

    std::shared_ptr<const AuralRuntimeData> _runtimeData;
    std::unordered_map<int32_t, const AuralRuntimeDataStruct*> _engineIdToAuralIdMap;
    std::unordered_map<int32_t, Members> _groupEngineIdToGroupAuralIdMap;
    std::unordered_map<int32_t, int32_t> _combatImpactTypeToAuralEventIdMap;

    // Null before Initialize and after KillSoundEngine.
    std::unique_ptr<Engine::Audio::SoundEngine> _soundEngine;
    bool _isMuted = false;
    float _musicVolume = 100, _sfxVolume = 100;
    std::optional<double> _saveTime;  // when to save the last change; empty if all is saved
};

}  // namespace Tallow
