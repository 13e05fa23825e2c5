/*
 * Turns the game's ids of sounds into the mixer's ids and passes events, switches, states and
 * parameters to the sound engine. SetDataOnAssetLoaded must run before Initialize, which creates
 * the engine, applies the stored settings and requests the sound banks. OnLateFrame then drives
 * the engine and writes changed settings after a short delay. The engine is absent before
 * Initialize and after a reset, so the methods that use it test for it first.
 */
#include "client/content/audio/GameSoundManager.h"

#include "client/content/audio/AuralRuntimeData.h"
#include "client/content/audio/GameSoundSettingsDataPersister.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/audio/SoundEngine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace Tallow {

using Engine::SceneObject;
using Engine::Audio::SoundEngine;

namespace {

constexpr float kSaveDelay = 0.25f;  // in seconds, so that dragging a slider doesn't save in each frame
// These are ids in the mixer. SetPuppetEditorOn passes them straight to SetState, without a search
// in the tables.
constexpr uint32_t kPuppetEditorGroup = 1574102113, kPuppetEditorOn = 1651971902,
                   kPuppetEditorOff = 930712164;

void LogAudioError(const std::string& message) { TallowLog::Error(LogCategory::Audio, message); }

}  // namespace

INJECT_FIELDS(GameSoundManager, Larkhill::GameComponent, _assetManager, _gameSoundSettingsPersister, _frames)

GameSoundManager::GameSoundManager() = default;
GameSoundManager::~GameSoundManager() = default;

// ---- Beginning and end

void GameSoundManager::SetDataOnAssetLoaded(std::shared_ptr<const AuralRuntimeData> data) {
    // The maps below hold pointers into this data's ItemMap, so the manager has to keep the data
    // for as long as it uses them. New data makes the old pointers invalid, hence the clearing.
    _runtimeData = std::move(data);
    _engineIdToAuralIdMap.clear();
    _groupEngineIdToGroupAuralIdMap.clear();
    // Creates an empty list for each known group, so that MembersOf doesn't report a group without
    // members as missing.
    for (const auto& [name, group] : _runtimeData->GroupMap)
        _groupEngineIdToGroupAuralIdMap[group];
    for (const auto& [name, item] : _runtimeData->ItemMap) {
        _engineIdToAuralIdMap[item.EngineId] = &item;
        // Events have no group and are found only by their own id. Switches and states are entered
        // in both maps.
        if (item.GroupAuralId != 0) _groupEngineIdToGroupAuralIdMap[item.GroupEngineId].push_back(&item);
    }
    // The values are engine ids, the kind that PlayTallowAudioEvent takes, and not ids in the
    // mixer.
    _combatImpactTypeToAuralEventIdMap = {_runtimeData->CombatImpactMap.begin(),
                                          _runtimeData->CombatImpactMap.end()};
}

void GameSoundManager::Initialize(Larkhill::Callback<> onInitialized) {
    // onInitialized isn't called in this case, so whatever waits for it doesn't continue.
    if (!_runtimeData) return LogAudioError("Missing runtime data map, can't function without this");

    // The engine must exist before ApplySettings, which does nothing without it.
    _soundEngine = std::make_unique<SoundEngine>();
    const auto settings = _gameSoundSettingsPersister->LoadOrCreate();
    _isMuted = settings.Muted();
    _musicVolume = settings.MusicVolume();
    _sfxVolume = settings.SFXVolume();
    ApplySettings();
    Larkhill::Subscribe<&GameSoundManager::OnApplicationPaused>(_frames->OnApplicationPaused, this);
    Larkhill::Subscribe<&GameSoundManager::WritePendingSettings>(_frames->OnApplicationExit, this);

    // Loads the master bus bank, and then the global bank. Both stay loaded until the asset manager is reset.
    _assetManager->GetAsset(MasterBusSoundBank, {this, [this](ResourceHandle) {
                                                     // The global bank is requested only when the master
                                                     // bank has arrived.
                                                     _assetManager->GetAssets(AssetSet::GlobalAudioBank, {});
                                                 }});
    // Doesn't wait for the banks, so the boot can go on while they are still loading.
    onInitialized();
}

void GameSoundManager::OnLateFrame() {
    // Runs even without an engine, because saving needs only the values that the manager holds.
    if (_saveTime && Engine::Time::Real() >= *_saveTime) WritePendingSettings();
    if (_soundEngine) _soundEngine->RenderUpdate(Engine::Time::RealDelta());
}

void GameSoundManager::OnApplicationPaused(bool isPaused) {
    // A change from the last quarter of a second may still be unwritten, and late frames may not
    // come while the application is paused.
    if (isPaused) WritePendingSettings();
    if (_soundEngine) _soundEngine->SetSuspended(isPaused);
}

void GameSoundManager::KillSoundEngine() { _soundEngine.reset(); }

void GameSoundManager::OnAppReset() {
    // A second call, as when OnDestroyed follows a reset, does nothing: no save is pending and the
    // engine is already gone.
    WritePendingSettings();
    KillSoundEngine();
}

void GameSoundManager::OnDestroyed() { OnAppReset(); }

// ---- Events, switches, states and parameters

int32_t GameSoundManager::EmitterOf(SceneObject* object) const { return (object ? *object : Object()).Id(); }

// Without an engine, the call is silent if the injector is gone too, and an error if it still
// exists. An unknown id is logged and nothing is played.
void GameSoundManager::PlayTallowAudioEvent(int32_t id, SceneObject* object) {
    // During a reset, objects are hidden, and some of them play a sound then. That is no error.
    if (!_soundEngine && !Larkhill::Injector::Instance()) return;
    if (!_soundEngine) return LogAudioError("SoundEngine is not initialized");
    const auto found = _engineIdToAuralIdMap.find(id);
    if (found == _engineIdToAuralIdMap.end())
        return LogAudioError("Tried to play tallow audio event with id " + std::to_string(id) +
                             ", which doesn't exist in our AudioEvents dictionary. This shouldn't happen.");
    const AuralRuntimeDataStruct& item = *found->second;
    // EmitterOf replaces a null object with a default Object and uses that one's id.
    _soundEngine->PostEvent(item.AuralId, EmitterOf(object), item.Alias);
}

void GameSoundManager::PlayOptionalTallowAudioEvent(int32_t id, SceneObject* object) {
    if (id != TallowAudioEvent::kNoSound) PlayTallowAudioEvent(id, object);
}

const GameSoundManager::Members& GameSoundManager::MembersOf(int32_t group) const {
    // The function returns a reference, so the empty list for an unknown group has to outlive the
    // call.
    static const Members none;
    const auto found = _groupEngineIdToGroupAuralIdMap.find(group);
    if (found != _groupEngineIdToGroupAuralIdMap.end()) return found->second;
    LogAudioError("Group not found: \"" + std::to_string(group) + "\"");
    return none;
}

GameSoundManager::Members GameSoundManager::MembersCalled(int32_t group, std::string_view alias,
                                                          const char* kind) const {
    if (alias.empty()) {
        LogAudioError(std::string("Trying to set null or empty ") + kind + " alias: \"\"");
        return {};
    }
    // Filters a copy, because the list in the map must stay whole. The comparison respects the
    // letter case, and if no member has the alias, the result is empty without a log entry.
    Members members = MembersOf(group);
    std::erase_if(members, [&](const auto* member) { return member->Alias != alias; });
    return members;
}

void GameSoundManager::SetSwitchByAuralId(uint32_t group, uint32_t value, SceneObject* object) {
    // A value of 0 means that there is no switch to set.
    if (_soundEngine && value != 0) _soundEngine->SetSwitch(group, value, EmitterOf(object));
}

void GameSoundManager::SetSwitchByAuralName(std::string_view group, std::string_view name,
                                            SceneObject* object) {
    // The ids are computed from the names without a look at the tables, so a misspelled name isn't
    // logged here.
    if (!name.empty()) SetSwitchByAuralId(Engine::Audio::IdOf(group), Engine::Audio::IdOf(name), object);
}

void GameSoundManager::SetSwitchByGroupIdAndAlias(int32_t group, std::string_view alias,
                                                  SceneObject* object) {
    for (const auto* member : MembersCalled(group, alias, "switch"))
        SetSwitchByAuralId(member->GroupAuralId, member->AuralId, object);
}

void GameSoundManager::SetSwitchByEngineId(int32_t id, SceneObject* object) {
    // 0 stands for no switch and is no error, unlike an id that the table lacks.
    if (id == 0) return;
    const auto found = _engineIdToAuralIdMap.find(id);
    if (found == _engineIdToAuralIdMap.end())
        return LogAudioError("Switch not found: \"" + std::to_string(id) + "\"");
    SetSwitchByAuralId(found->second->GroupAuralId, found->second->AuralId, object);
}

void GameSoundManager::SetState(uint32_t group, uint32_t state) {
    // A state is a switch that is set on the global emitter instead of on one object.
    if (_soundEngine) _soundEngine->SetSwitch(group, state, SoundEngine::kGlobal);
}

void GameSoundManager::SetStateByTallowAlias(int32_t group, std::string_view alias) {
    for (const auto* member : MembersCalled(group, alias, "state"))
        SetState(member->GroupAuralId, member->AuralId);
}

void GameSoundManager::SetStateByEngineId(int32_t group, int32_t id) {
    // An unknown group is logged by MembersOf, but an id that isn't in the group is ignored
    // silently.
    for (const auto* member : MembersOf(group))
        if (member->EngineId == id) SetState(member->GroupAuralId, member->AuralId);
}

void GameSoundManager::SetRtpc(AudioRTPC parameter, float value, SceneObject* object) {
    if (_soundEngine) _soundEngine->SetParameter(parameter.ID, value, EmitterOf(object));
}

void GameSoundManager::SetPuppetEditorOn(bool isOn) {
    SetState(kPuppetEditorGroup, isOn ? kPuppetEditorOn : kPuppetEditorOff);
}

// ---- Emitters (all objects). Both functions reset the object's settings, because object ids are reused.

void GameSoundManager::RegisterSceneObject(SceneObject& object) { UnregisterSceneObject(object); }

void GameSoundManager::UnregisterSceneObject(SceneObject& object) {
    if (_soundEngine) _soundEngine->ResetEmitter(object.Id());
}

void GameSoundManager::UnregisterAllGameObjects() {
    if (_soundEngine) _soundEngine->ResetEmitters();
}

// ---- The player's settings

void GameSoundManager::SetMuted(bool isMuted) {
    _isMuted = isMuted;
    SaveSettings();
}

void GameSoundManager::SetMusicVolume(float volume) {
    _musicVolume = volume;
    SaveSettings();
}

void GameSoundManager::SetSfxVolume(float volume) {
    _sfxVolume = volume;
    SaveSettings();
}

// Sends the three settings to the global emitter. Initialize calls this for the stored values, and
// SaveSettings calls it for each change, so a change is heard before it is written.
void GameSoundManager::ApplySettings() {
    if (!_soundEngine) return;
    SetState(SoundEngine::kMuteGroup, _isMuted ? SoundEngine::kMuted : SoundEngine::kUnmuted);
    _soundEngine->SetParameter(AudioRTPCList::OPTIONS_VOLUME_MUSIC.ID, _musicVolume, SoundEngine::kGlobal);
    _soundEngine->SetParameter(AudioRTPCList::OPTIONS_VOLUME_SFX.ID, _sfxVolume, SoundEngine::kGlobal);
}

void GameSoundManager::SaveSettings() {
    ApplySettings();
    // Later changes don't move the time. A change at 10.00 sets it to 10.25, and one at 10.20 is
    // saved with it. A change at 10.30 then starts a new delay up to 10.55, so a long drag is
    // saved at intervals and not only at its end.
    if (!_saveTime)
        _saveTime = Engine::Time::Real() + kSaveDelay;  // not game time, which a paused battle stops
}

void GameSoundManager::WritePendingSettings() {
    // Tests and clears the pending save in one step, so calls from a pause, an exit and a reset in
    // a row write only once.
    if (!std::exchange(_saveTime, std::nullopt)) return;
    // The values are taken now and not when the delay began, so the latest ones are written.
    UserAudioSettings settings;
    settings.SetMuted(_isMuted);
    settings.SetMusicVolume(_musicVolume);
    settings.SetSFXVolume(_sfxVolume);
    _gameSoundSettingsPersister->Write(settings);
}

}  // namespace Tallow
