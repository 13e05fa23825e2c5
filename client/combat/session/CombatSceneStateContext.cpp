#include "client/combat/session/CombatSceneStateContext.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/model/CombatScoreData.h"
#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/audio/PuppetAudioManager.h"
#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/cameras/EstablishingShotsController.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/effects/CombatSceneVisualEffects.h"
#include "client/combat/presentation/puppets/PuppetFactory.h"
#include "client/combat/presentation/puppets/PuppetLifecycleController.h"
#include "client/combat/presentation/puppets/VisualOnlyPuppets.h"
#include "client/combat/presentation/puppets/ZombieSpawnDamageTypePreviewController.h"
#include "client/combat/presentation/text/CombatSceneTextEffects.h"
#include "client/combat/session/CombatAudio.h"
#include "client/combat/session/CombatMusicController.h"
#include "client/combat/session/TargetPatternViewer.h"
#include "client/combat/session/TerrainMap.h"
#include "client/combat/session/UnitPreviews.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/stately/INavigationService.h"
#include "combat/schemas/shared/BoardConfig.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/values/UnitState.h"

namespace Tallow {

namespace {

template <class System, class... Arguments>
void MakeSystem(std::unique_ptr<System>& system, Arguments&&... arguments) {
    system = std::make_unique<System>(std::forward<Arguments>(arguments)...);
}

}  // namespace

CombatSceneStateContext::CombatSceneStateContext(CombatDefinitionData& definitionData,
                                                 const GenericVisualConfig& presentationConfig,
                                                 ICombatObjectLifeCycleManager& objectManager,
                                                 CombatCameraUtils& cameraUtils, ZombiePreview& zombiePreview)
    : DefinitionData(definitionData),
      PresentationConfig(presentationConfig),
      ObjectManager(objectManager),
      CameraUtils(cameraUtils),
      SoundManager(Larkhill::Service<GameSoundManager>()),
      CombatModel(Larkhill::Service<CombatGuiModel>()),
      EventBus(Larkhill::Service<GameEventManager>()),
      Navigation(Larkhill::Service<INavigationService>()),
      BoardView(objectManager, definitionData, InclineMap),
      MetricsData(definitionData.InitState().Metrics()) {
    if (const BattleElementaryDefinition* battle =
            definitionData.BattleProperties->BattleElementaryDefinition) {
        const int32_t step =
            definitionData.GameDefinition->GlobalParameters().Board().HeightPerElevationInCentigrids();
        InclineMap.SetElevationData(battle->BoardInclinesByColumn(),
                                    step * Sim::BoardUtil::WorldUnitsPerCentiTile);
    }
    cameraUtils.SetElevation(&InclineMap);

    MakeSystem(CombatScoreData);
    MakeSystem(MusicController, *this);
    MakeSystem(Puppets, definitionData, presentationConfig, cameraUtils);
    MakeSystem(TargetPatternViewer, objectManager, definitionData);
    MakeSystem(VFXSystem, objectManager, cameraUtils);
    MakeSystem(PuppetAudioManager, SoundManager, SoundIds());
    MakeSystem(PuppetFactory, *Puppets, objectManager, *VFXSystem, presentationConfig, *PuppetAudioManager,
               definitionData);
    MakeSystem(TextEffectSystem, objectManager, presentationConfig);
    MakeSystem(ImpactSoundManager, *this);
    MakeSystem(CombatUnitAudioTracker, SoundManager);
    MakeSystem(PuppetLifecycleController, *Puppets, *PuppetFactory, SoundManager, *PuppetAudioManager);
    MakeSystem(EstablishingShotsController, BoardView, cameraUtils, Larkhill::Service<INamedValueService>(),
               [&zombiePreview] { zombiePreview.RemoveZombies(); });
    GuiData = CombatSceneGuiDataFactory::Create(definitionData);
    MakeSystem(ZombieSpawnDamageTypePreviewController, presentationConfig);
    MakeSystem(VisualOnlyPuppets, *PuppetFactory, SoundManager, presentationConfig.ProjectileDeflectionConfig,
               cameraUtils);
    MakeSystem(DamageTypePreviewer, *this);
    MakeSystem(TerrainMap, *Puppets);

    PuppetLifecycleController->OnUnitAudioStarting = [this](UnitPuppet& unit, const UnitState& state) {
        ImpactSoundManager->SetMaterialSwitch(unit.Avatar().GetSceneNode(), state.Material);
        CombatUnitAudioTracker->AddUnit(unit);
    };
    PuppetLifecycleController->OnUnitAudioStopped = [this](UnitPuppet& unit) {
        CombatUnitAudioTracker->RemoveUnit(unit);
    };
}

CombatSceneStateContext::~CombatSceneStateContext() { CameraUtils.SetElevation(nullptr); }

void CombatSceneStateContext::UpdateVisualSystems(float deltaTime) {
    Puppets->UpdateFromGameTimer(deltaTime);
    VFXSystem->UpdateFromGameTimer(deltaTime);
    TextEffectSystem->UpdateFromGameTimer(deltaTime);
    TargetPatternViewer->UpdateFromGameTimer(deltaTime);
    PuppetLifecycleController->CleanupDeadPuppets();
    VisualOnlyPuppets->UpdateFromGameTimer(deltaTime);
}

void CombatSceneStateContext::PauseVisualSystems() {
    Puppets->Pause();
    VFXSystem->Pause();
    TextEffectSystem->Pause();
    MusicController->PauseMusic();
}

void CombatSceneStateContext::ResumeVisualSystems() {
    Puppets->Resume();
    VFXSystem->Resume();
    TextEffectSystem->Resume();
    MusicController->ResumeMusic();
}

void CombatSceneStateContext::ClearStage() {
    VisualOnlyPuppets->ClearPuppets();
    PuppetLifecycleController->RemoveAllPuppets();
    if (SceneObject* wire = std::exchange(Puppets->SmartMowerTripWire, nullptr)) ObjectManager.Destroy(*wire);
    MakeSystem(TerrainMap, *Puppets);  // forget all tiles: the next simulation reuses their ids
}

void CombatSceneStateContext::Reload() {
    CombatSceneGuiDataFactory::Reload(*GuiData, DefinitionData, *CombatScoreData);
}

PuppetAvatarContext CombatSceneStateContext::AvatarContext() const {
    return {PresentationConfig, *VFXSystem, *PuppetAudioManager};
}

const CombatSoundIds& CombatSceneStateContext::SoundIds() const { return PresentationConfig.SoundIds; }

void CombatSceneStateContext::PlaySound(TallowAudioEvent CombatSoundIds::* sound) const {
    SoundManager.PlayOptionalTallowAudioEvent((SoundIds().*sound).IdOrDefault());
}

}  // namespace Tallow
