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
// An event sounds only while somebody holds its bank ("aural.bnk_...") from the asset manager. Switches and
// parameters belong to the object that they are set on; no object means the manager's own.
class GameSoundManager final : public Larkhill::GameComponent,
                               public IInitializable,
                               public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    static constexpr const char* MasterBusSoundBank = "aural.bnk_init";

    GameSoundManager();
    ~GameSoundManager() override;

    void PlayTallowAudioEvent(int32_t id, Engine::SceneObject* object = nullptr);
    void PlayOptionalTallowAudioEvent(int32_t id, Engine::SceneObject* object = nullptr);  // -1 is none

    void SetSwitchByAuralId(uint32_t group, uint32_t value, Engine::SceneObject* object = nullptr);
    void SetSwitchByAuralName(std::string_view group, std::string_view name,
                              Engine::SceneObject* object = nullptr);
    void SetSwitchByGroupIdAndAlias(int32_t group, std::string_view alias,
                                    Engine::SceneObject* object = nullptr);
    void SetSwitchByEngineId(int32_t id, Engine::SceneObject* object = nullptr);  // 0 is none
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

    // To unregister an object forgets its switches and parameters; its sounds play on to their end.
    void RegisterSceneObject(Engine::SceneObject& object);
    void UnregisterSceneObject(Engine::SceneObject& object);
    void UnregisterAllGameObjects();  // the manager's own needs no registering, before or after
    Engine::SceneObject* DefaultEventObject() const { return &Object(); }

    // From the number of an ImpactType to the engine id of its sound.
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

    std::unique_ptr<Engine::Audio::SoundEngine> _soundEngine;  // none before Initialize and after the kill
    bool _isMuted = false;
    float _musicVolume = 100, _sfxVolume = 100;
    std::optional<double> _saveTime;  // while a change is not written
};

}  // namespace Tallow
