#include <fmt/format.h>

#include "client/combat/presentation/audio/PuppetAudioManager.h"
#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/combat/presentation/looks/UnitColorizer.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/units/showcase/UnitActionQueuer.h"
#include "client/meta/units/showcase/UnitAnimationModel.h"
#include "client/meta/units/showcase/UnitDetailsEventBinder.h"
#include "client/ui/binders/AssetLoadingUIBinderBase.h"
#include "client/ui/models/ValueModels.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Keeps the animation that its model last asked for, until the UnitModelBinder has a puppet to play it.
class UnitDetailsAnimationBinder final : public UIBinderBase<UnitAnimationModel> {
  public:
    void PerformAnimation(IUnitPuppetAvatarView& puppet) { _queue.PerformQueuedActions(puppet); }

  private:
    void Refresh() override {
        _queue.QueueSingleAction(DataContext()->Animation(), DataContext()->AnimationParams());
    }

    UnitActionQueuer _queue;
};
AUTHORED(UnitDetailsAnimationBinder);

// Tints the UnitModelBinder's puppet.
class UnitDetailsColorBinder final : public UIBinderBase<ColorModel> {
  public:
    void SetUnit(IUnitPuppetAvatarView* puppet) {
        _puppet = puppet;
        if (IsBound()) Refresh();
    }

  private:
    void Refresh() override {
        if (!_puppet) return;
        auto* colorizer = _puppet->Object().Get<UnitColorizer>();
        (colorizer ? *colorizer : _puppet->Object().Add<UnitColorizer>())
            .SetColor(DataContext()->ColorValue());
    }

    Engine::Ref<IUnitPuppetAvatarView> _puppet;
};
AUTHORED(UnitDetailsColorBinder);

// Shows the puppet of a unit. Two data keys are required: the unit's id (-1 for no unit), and the unit's
// template. Two more are optional: a second template, which replaces the first one if it exists, and whether
// the unit is a mini-boss.
class UnitModelBinder final : public AssetLoadingUIBinderBase<PrimitiveModel> {
    INJECTABLE(AssetLoadingUIBinderBase<PrimitiveModel>, _soundManager, _inputBlocker);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_container", &T::_container)("_defaultUnitRenderer", &T::_defaultUnitRenderer);
        f("_animationBinder", &T::_animationBinder)("_colorBinder", &T::_colorBinder);
        f("_eventBinder", &T::_eventBinder)("_defaultEventConfig", &T::_defaultEventConfig);
        f("_blockInputWhileLoading", &T::_blockInputWhileLoading);
        f("_scaleMiniBosses", &T::_scaleMiniBosses)("_miniBossScale", &T::_miniBossScale);
        f("_startsIdle", &T::_startsIdle);
    }

    void OnCreated() override {
        AssetLoadingUIBinderBase::OnCreated();
        if (!_container) _container = &Object();
        FindIfUnset(_animationBinder);
        FindIfUnset(_colorBinder);
        FindIfUnset(_eventBinder);
        FindIfUnset(_defaultEventConfig);
        if (_eventBinder) _eventBinder->SetConfig(_defaultEventConfig);
        if (HasValidKeyCount()) return;
        TallowLog::Error(LogCategory::Ui,
                         fmt::format("Unit Model Binder requires between {} and {} data keys, has {}",
                                     MinDataKeys, MaxDataKeys, BindableCount()));
    }

    void OnFrame(float dt) override {
        if (!_puppet) return;
        if (_animationBinder) _animationBinder->PerformAnimation(*_puppet);
        _puppet->UpdateFromGameTimer(dt);
    }

    void Unbind() override {
        CleanUpUnit();
        AssetLoadingUIBinderBase::Unbind();
    }
    void OnReleaseToPool() override { CleanUpUnit(); }
    bool IsPreparingForDisplay() const override { return _loader && _loader->IsLoading(); }

  private:
    enum Key { kUnitId, kPrefab, kDetailsPrefab, kIsMiniBoss };
    static constexpr int MinDataKeys = 2, MaxDataKeys = 4;
    static constexpr int32_t kNoUnit = -1;

    bool HasValidKeyCount() const { return BindableCount() >= MinDataKeys && BindableCount() <= MaxDataKeys; }

    template <class T>
    void FindIfUnset(Engine::Ref<T>& part) {
        if (!part) part = Object().GetBelow<T>(Engine::Include::Inactive);
    }

    void Refresh() override {
        if (!HasValidKeyCount() || DataContext(kUnitId)->AsInt() == _unitId) return;
        CleanUpUnit();
        _unitId = DataContext(kUnitId)->AsInt();
        if (_unitId == kNoUnit) return;

        std::string address = DataContext(kPrefab)->AsString();
        if (const PrimitiveModel* details = DataContext(kDetailsPrefab)) {
            const bool hasDetails = _assetManager->DoesAssetExist(details->AsString());
            if (hasDetails) address = details->AsString();
            if (_defaultUnitRenderer) _defaultUnitRenderer->SetActive(!hasDetails);
        }
        if (_blockInputWhileLoading) _hold = _inputBlocker->Hold("UnitModelBinder");
        if (!_loader) _loader.emplace(_assetManager);
        _loader->LoadUnit(address, {this, &UnitModelBinder::OnLoaded}, false,
                          {this, [this] { _hold.Release(); }});
    }

    void OnLoaded(Engine::SceneObject* unit) {
        _hold.Release();
        unit->SetActive(true);
        unit->SetParent(_container ? _container.Get() : &Object());
        unit->SetLocalPosition({});
        unit->SetLocalScale({1, 1, 1});
        unit->SetLocalRotation({});
        _puppet = unit->GetBelow<IUnitPuppetAvatarView>(Engine::Include::Inactive);
        if (!_puppet)
            return TallowLog::Error(LogCategory::Gameplay,
                                    unit->Name() + " does not have IUnitPuppetAvatarView component");

        if (_scaleMiniBosses && DataContext(kIsMiniBoss) && DataContext(kIsMiniBoss)->AsBool())
            _puppet->SetScaleImmediate(_miniBossScale);
        auto* ownConfig = unit->GetBelow<UnitDetailsEventConfig>(Engine::Include::Inactive);
        if (_eventBinder) _eventBinder->SetConfig(ownConfig ? ownConfig : _defaultEventConfig.Get());
        if (_colorBinder) _colorBinder->SetUnit(_puppet);
        _soundManager->RegisterSceneObject(_puppet->Object());
        _puppet->Initialize({.Audio = _audio.emplace(*_soundManager)}, false);
        _puppet->StartAnimator();
        if (_startsIdle) _puppet->IdleWithRandomDelay();
    }

    void CleanUpUnit() {
        if (_puppet) {
            _puppet->StopAudio();
            _soundManager->UnregisterSceneObject(_puppet->Object());
            _puppet->OnReturnToPool();
        }
        if (_colorBinder) _colorBinder->SetUnit(nullptr);
        if (_loader) _loader->CancelAndReleaseAll();
        _puppet = nullptr;
        _unitId = kNoUnit;
        _hold.Release();
    }

    GameSoundManager* _soundManager = nullptr;
    InputBlockerController* _inputBlocker = nullptr;

    Engine::Ref<Engine::SceneObject> _container, _defaultUnitRenderer;
    Engine::Ref<UnitDetailsAnimationBinder> _animationBinder;
    Engine::Ref<UnitDetailsColorBinder> _colorBinder;
    Engine::Ref<UnitDetailsEventBinder> _eventBinder;
    Engine::Ref<UnitDetailsEventConfig> _defaultEventConfig;
    // _startsIdle: the puppet doesn't spring up, because that would sound as if a plant had been planted.
    bool _blockInputWhileLoading = false, _scaleMiniBosses = false, _startsIdle = false;
    float _miniBossScale = 1;

    std::optional<BinderSingleUnitAssetLoader> _loader;
    std::optional<SimplePuppetAudioManager> _audio;
    Engine::Ref<IUnitPuppetAvatarView> _puppet;
    int32_t _unitId = kNoUnit;
    UIHold _hold;
};
AUTHORED(UnitModelBinder);

}  // namespace Tallow
