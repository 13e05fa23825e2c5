#pragma once

#include "client/content/gameassets/IAssetManager.h"
#include "client/ui/animation/SequenceSteps.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/doobers/FlyingDooberController.h"

namespace Tallow {

// Lets the rewards of one widget fly, one flight at a time. The rewards are shown by doobers, small flying
// sprites. Ten doobers are loaded at the first flight, and kept. In a sequence, the flight's step ends when
// the first doober has landed.
class DooberManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    static constexpr const char* DooberPrefabName = "prefab.ui_CurrencyDoober";
    static constexpr int MaxNumOfDoobersToFly = 10;

    struct DoobersConfig {
        Engine::Vector2 StartPosition = {}, EndPosition = {};         // in pixels
        Engine::Ref<Engine::SceneObject> DooberBinderTransform = {};  // the parent of the doobers
        ImageName Picture = {};
        int DoobersToFly = 0;
        bool UseFixedDooberCount = false;  // true: always MaxNumOfDoobersToFly; ignores DoobersToFly
        bool IsSequenced = false;
        SequenceEntryConfiguration SequenceEntry = {};
        TallowAudioEvent EmissionStartAudioEvent = {}, EmissionEndAudioEvent = {};
    };

    void StartDooberSequence(DoobersConfig config);  // does nothing during a flight
    bool IsFlying() const { return _isCurrentlyFlying; }
    void CancelDoobers();
    void ReleaseDooberResources();  // also cancels the flight

    // Sets the start and the end to the positions of two targets. If one of the ids is empty, it logs that
    // and returns false.
    static bool Aim(DoobersConfig& config, const std::string& startUiTargetId,
                    const std::string& endUiTargetId);

  private:
    void SpawnAndFlyDoobers();
    void OnLoaded(ResourceCollection assets);
    void OnLoadFailed(const ResourceError& error);
    void TryFlying();
    void OnLand();
    void EndFlight();

    IAssetManager* _assetManager = nullptr;
    GameSoundManager* _gameSoundManager = nullptr;
    IDisparateUISequenceController* _disparateUISequenceController = nullptr;

    DoobersConfig _config;
    ResourceLoadRequest _openedAssetRequest;
    std::vector<ResourceHandle> _handles;
    ResourceHandle _atlas;
    std::vector<Engine::Ref<FlyingDooberController>> _controllers;
    std::shared_ptr<FlyingDooberSequenceStep> _sequenceStep;
    int _currentDoobersFlying = 0;
    bool _isCurrentlyFlying = false, _hasFirstDooberLanded = false;
};

}  // namespace Tallow
