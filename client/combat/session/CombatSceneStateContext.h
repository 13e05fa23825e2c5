#pragma once

#include <memory>

#include "client/combat/audio/CombatAudioIds.h"
#include "client/combat/board/BoardView.h"
#include "client/combat/hud/model/CombatRuntimeMetricsData.h"

namespace Tallow {

class CombatCameraUtils;
struct CombatDefinitionData;
class CombatGuiModel;
class CombatImpactSoundManager;
class CombatMusicController;
class CombatSceneGuiData;
class CombatScenePuppets;
class CombatSceneTextEffects;
class CombatSceneVisualEffects;
class CombatScoreData;
class CombatUnitAudioTracker;
class DamageTypePreviewController;
class EstablishingShotsController;
class GameEventManager;
class GameSoundManager;
struct GenericVisualConfig;
class INavigationService;
class PuppetAudioManager;
struct PuppetAvatarContext;
class PuppetFactory;
class PuppetLifecycleController;
class TargetPatternViewer;
class TerrainMap;
class VisualOnlyPuppets;
class ZombiePreview;
class ZombieSpawnDamageTypePreviewController;

// The objects that show one battle. The battle's states, processors and input share them. The members are
// created in the order in which they are declared.
class CombatSceneStateContext {
  public:
    CombatSceneStateContext(CombatDefinitionData& definitionData,
                            const GenericVisualConfig& presentationConfig,
                            ICombatObjectLifeCycleManager& objectManager, CombatCameraUtils& cameraUtils,
                            ZombiePreview& zombiePreview);
    ~CombatSceneStateContext();

    void UpdateVisualSystems(float deltaTime);
    void PauseVisualSystems();
    void ResumeVisualSystems();
    void ClearStage();  // removes everything that the simulation has put on the board
    void Reload();      // call this after the definition was filled for the next stage

    PuppetAvatarContext AvatarContext() const;  // returns the context for an avatar without a puppet
    const CombatSoundIds& SoundIds() const;
    // For example PlaySound(&CombatSoundIds::ReclaimUnit). Silent if the configuration names no such sound.
    void PlaySound(TallowAudioEvent CombatSoundIds::* sound) const;

    CombatDefinitionData& DefinitionData;
    const GenericVisualConfig& PresentationConfig;
    ICombatObjectLifeCycleManager& ObjectManager;
    CombatCameraUtils& CameraUtils;
    GameSoundManager& SoundManager;
    CombatGuiModel& CombatModel;
    GameEventManager& EventBus;
    INavigationService& Navigation;
    BoardInclineMap InclineMap;
    Tallow::BoardView BoardView;
    CombatRuntimeMetricsData MetricsData;

    std::unique_ptr<Tallow::CombatScoreData> CombatScoreData;
    std::unique_ptr<CombatMusicController> MusicController;
    std::unique_ptr<CombatScenePuppets> Puppets;
    std::unique_ptr<Tallow::TargetPatternViewer> TargetPatternViewer;
    std::unique_ptr<CombatSceneVisualEffects> VFXSystem;
    std::unique_ptr<Tallow::PuppetAudioManager> PuppetAudioManager;
    std::unique_ptr<Tallow::PuppetFactory> PuppetFactory;
    std::unique_ptr<CombatSceneTextEffects> TextEffectSystem;
    std::unique_ptr<CombatImpactSoundManager> ImpactSoundManager;
    std::unique_ptr<Tallow::CombatUnitAudioTracker> CombatUnitAudioTracker;
    std::unique_ptr<Tallow::PuppetLifecycleController> PuppetLifecycleController;
    std::unique_ptr<Tallow::EstablishingShotsController> EstablishingShotsController;
    std::shared_ptr<CombatSceneGuiData> GuiData;  // shared with the HUD
    std::unique_ptr<Tallow::ZombieSpawnDamageTypePreviewController> ZombieSpawnDamageTypePreviewController;
    std::unique_ptr<Tallow::VisualOnlyPuppets> VisualOnlyPuppets;
    std::unique_ptr<DamageTypePreviewController> DamageTypePreviewer;
    std::unique_ptr<Tallow::TerrainMap> TerrainMap;
};

}  // namespace Tallow
