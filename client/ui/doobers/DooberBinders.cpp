// Components that let rewards fly across the screen: when a number grows, at a game event, or for each reward
// of a list.

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/events/InstantDooberEventData.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "client/ui/binders/AssetLoadingUIBinderBase.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "client/ui/doobers/DooberManager.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The base of binders that let rewards fly. Disabling the binder ends its flights.
class FlyingBinder : public AssetLoadingUIBinderBase<PrimitiveModel> {
  public:
    void OnDisabled() override { _dooberManager.CancelDoobers(); }
    void OnReleaseToPool() override { _dooberManager.ReleaseDooberResources(); }

  protected:
    DooberManager _dooberManager;
};

// When the rewards of a BaseDooberBinder fly. Whatever the option, they also fly when "FireDooberInstant" is
// broadcast with _dooberFlightEventKey.
enum class EventFireOption {
    None,             // rewards fly whenever the number has grown
    DelayUntilEvent,  // rewards fly when "FireDoober" is broadcast with _dooberFlightEventKey
    // Like DelayUntilEvent. At "EnableDoober", a SimpleDooberBinder begins to count the gains from 0 again.
    ToggleWithEvent,
    ManualEventOnly,  // rewards fly only at "FireDooberInstant"
};

// When the binder's number has grown by n, lets n rewards fly, but at most 10. With _useFixedDooberCount,
// always lets 10 fly.
class BaseDooberBinder : public FlyingBinder {
    INJECTABLE(FlyingBinder, _gameEventManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        FlyingBinder::Fields(f);
        f("_dooberFlightFireOption", &T::_dooberFlightFireOption)("_dooberFlightEventKey",
                                                                  &T::_dooberFlightEventKey);
        f("_fullSpriteName", &T::_fullSpriteName)("_dooberContainer", &T::_dooberContainer);
        f("_startUiTargetId", &T::_startUiTargetId)("_endUiTargetId", &T::_endUiTargetId);
        f("_onEmissionStartAudioEvent", &T::_onEmissionStartAudioEvent);
        f("_onEmissionFinishAudioEvent", &T::_onEmissionFinishAudioEvent);
        f("_useFixedDooberCount", &T::_useFixedDooberCount)("_isSequenced", &T::_isSequenced);
        f("_sequenceEntryConfiguration", &T::_sequenceEntryConfiguration)("ResetDoobers", &T::ResetDoobers);
    }

    void ResetDoobers() { _dooberManager.CancelDoobers(); }

    void OnCreated() override {
        using namespace GameEvents::Application;
        Subscribe<&BaseDooberBinder::OnEnableDoober>(_gameEventManager, EnableDoober, this);
        Subscribe<&BaseDooberBinder::OnFireDoober>(_gameEventManager, FireDoober, this);
        Subscribe<&BaseDooberBinder::OnFireDooberInstant>(_gameEventManager, FireDooberInstant, this);
    }

  protected:
    virtual void OnSet() = 0;
    virtual void OnChange() = 0;
    virtual void ApplyData() = 0;

    void RestartFlying(int64_t count) {
        DooberManager::DoobersConfig config{
            .DooberBinderTransform = _dooberContainer ? _dooberContainer.Get() : &Object(),
            .Picture = ImageName::ParseFullImageName(_fullSpriteName),
            .DoobersToFly =
                static_cast<int>(std::clamp<int64_t>(count, 0, DooberManager::MaxNumOfDoobersToFly)),
            .UseFixedDooberCount = _useFixedDooberCount,
            .IsSequenced = _isSequenced,
            .SequenceEntry = _sequenceEntryConfiguration,
            .EmissionStartAudioEvent = _onEmissionStartAudioEvent,
            .EmissionEndAudioEvent = _onEmissionFinishAudioEvent};
        if (DooberManager::Aim(config, _startUiTargetId, _endUiTargetId) && count > 0 && IsActive())
            _dooberManager.StartDooberSequence(std::move(config));
    }

  private:
    void OnDataContextSet() override {
        OnSet();
        if (_dooberFlightFireOption == EventFireOption::None) ApplyData();
    }
    void PropertyChanged(std::string_view) override {
        OnChange();
        if (_dooberFlightFireOption == EventFireOption::None) ApplyData();
    }

    bool IsMeant(std::string_view key) const { return IsActive() && key == _dooberFlightEventKey; }
    void OnEnableDoober(std::string_view key) {
        if (IsMeant(key) && IsBound() && _dooberFlightFireOption == EventFireOption::ToggleWithEvent) OnSet();
    }
    void OnFireDoober(std::string_view key) {
        const bool waitsForIt = _dooberFlightFireOption == EventFireOption::DelayUntilEvent ||
                                _dooberFlightFireOption == EventFireOption::ToggleWithEvent;
        if (!IsMeant(key) || !IsBound() || !waitsForIt) return;
        OnChange();
        ApplyData();
    }
    void OnFireDooberInstant(const InstantDooberEventData& data) {
        if (IsMeant(Larkhill::EnumUtil::ToString(data.DooberKey))) RestartFlying(data.NumDoobers);
    }

    GameEventManager* _gameEventManager = nullptr;
    EventFireOption _dooberFlightFireOption = EventFireOption::None;
    std::string _dooberFlightEventKey, _fullSpriteName, _startUiTargetId, _endUiTargetId;
    Engine::Ref<Engine::SceneObject> _dooberContainer;
    TallowAudioEvent _onEmissionStartAudioEvent, _onEmissionFinishAudioEvent;
    bool _useFixedDooberCount = true, _isSequenced = false;
    SequenceEntryConfiguration _sequenceEntryConfiguration;
};

// Lets rewards fly when a number has grown. The binder has two data keys: for the number, and for its
// previous value.
class DooberBinder final : public BaseDooberBinder {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        BaseDooberBinder::Fields(f);
        f("_emitOnFirstSet", &T::_emitOnFirstSet)("_emitOnSet", &T::_emitOnSet);
    }

    void OnCreated() override {
        BaseDooberBinder::OnCreated();
        if (GetDataKeys().size() == 2) return;
        TallowLog::Error(LogCategory::Ui,
                         "DooberBinder requires '2' data keys. Keys provided were '" +
                             std::to_string(GetDataKeys().size()) + "'",
                         this);
        SetEnabled(false);
    }

  private:
    void OnSet() override { _shouldAnimate = std::exchange(_emitOnFirstSet, false) || _emitOnSet; }
    void OnChange() override { _shouldAnimate = true; }
    void ApplyData() override {
        ResetDoobers();
        if (_shouldAnimate && IsBound()) RestartFlying(DataContext(0)->AsLong() - DataContext(1)->AsLong());
    }

    bool _emitOnFirstSet = false, _emitOnSet = false, _shouldAnimate = false;
};
AUTHORED(DooberBinder);

// Lets rewards fly when a number has grown. Unlike a DooberBinder, it needs no data key for the previous
// value, because it remembers that value itself.
class SimpleDooberBinder final : public BaseDooberBinder {
    void OnSet() override { _previousValue = DataContext()->AsLong(); }
    void OnChange() override {}
    void ApplyData() override {
        ResetDoobers();
        RestartFlying(DataContext()->AsLong() - std::exchange(_previousValue, DataContext()->AsLong()));
    }

    int64_t _previousValue = 0;
};
AUTHORED(SimpleDooberBinder);

// When Play is called, lets a reward fly from the binder's object to the target with the id "doober_target_"
// + the reward's id. The binder has three data keys: for the reward's id, sprite and amount.
class RewardDooberBinder final : public FlyingBinder, public IUISequenceStep {
    INJECTABLE(FlyingBinder, _uiTargetingSystem);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        FlyingBinder::Fields(f);
        f("Play", &T::Play);
    }

    // In a sequence, this step ends at once: the next steps don't wait until the reward has landed.
    void Begin(SequenceEnd onEnd) override {
        Play();
        onEnd.Report();
    }
    void Skip() override {}
    bool IsRunning() const override { return false; }

    void Play() {
        if (!IsBound() || BindableCount() < 3) return;
        std::string targetId = "doober_target_" + DataContext(0)->AsString();
        if (!_uiTargetingSystem->HasRegisteredObject(targetId)) targetId = "doober_target_reward_generic";
        _dooberManager.StartDooberSequence(
            {.StartPosition = Object().Position().XY(),
             .EndPosition = _uiTargetingSystem->GetScreenPosition(targetId),
             .DooberBinderTransform = Object(),
             .Picture = ImageName::ParseFullImageName(DataContext(1)->AsString()),
             .DoobersToFly = DataContext(2)->AsInt()});
        // The rewards arrive within two seconds. Then the target plays its animation.
        if (auto* answer = _uiTargetingSystem->GetObjectComponent<ProgrammaticAnimation>(targetId))
            Engine::Sequence(*answer).InsertCallback(2, [answer] { answer->Play(); });
    }

  private:
    ITutorialTargetingSystem* _uiTargetingSystem = nullptr;
};
AUTHORED(RewardDooberBinder);

// Lets the rewards below an object fly, one after another. The animation never ends by itself: it reports its
// end only if it is skipped.
class RewardDooberBinderSequenceAnimation final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_rewardDooberContainer", &T::_rewardDooberContainer)("_secondsBetweenEachDoober",
                                                                &T::_secondsBetweenEachDoober);
    }

  private:
    void OnPlay() override {
        _dooberBinders.clear();
        _played = 0;
        if (!_rewardDooberContainer) return;
        for (RewardDooberBinder* binder : _rewardDooberContainer->GetAllBelow<RewardDooberBinder>())
            _dooberBinders.emplace_back(binder);
    }
    void UpdateAnimation(float) override {
        while (_played < _dooberBinders.size() && ElapsedTime() > _played * _secondsBetweenEachDoober)
            if (RewardDooberBinder* binder = _dooberBinders[_played++]) binder->Play();
    }

    Engine::Ref<Engine::SceneObject> _rewardDooberContainer;
    float _secondsBetweenEachDoober = 0;
    std::vector<Engine::Ref<RewardDooberBinder>> _dooberBinders;
    size_t _played = 0;
};
AUTHORED(RewardDooberBinderSequenceAnimation);

// Lets rewards of one type fly when "FireDooberInstant" is broadcast for this type. Their sprite and sounds
// come from the UIDatabaseProvider.
class DooberController final : public Larkhill::GameComponent {
    INJECTABLE(GameComponent, _gameEventManager, _uiDatabaseProvider);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_type", &T::_type)("_startUiTargetId", &T::_startUiTargetId)("_endUiTargetId", &T::_endUiTargetId);
        f("_isSequenced", &T::_isSequenced)("_sequenceEntryConfiguration", &T::_sequenceEntryConfiguration)(
            "Fly", &T::Fly);
    }

    void OnCreated() override {
        Subscribe<&DooberController::FireDoobers>(_gameEventManager,
                                                  GameEvents::Application::FireDooberInstant, this);
    }
    void OnDisabled() override { _dooberManager.CancelDoobers(); }
    void OnDestroyed() override { _dooberManager.ReleaseDooberResources(); }

    void Fly(int numberToFly) {
        DooberManager::DoobersConfig config{.DooberBinderTransform = Object(),
                                            .DoobersToFly = numberToFly,
                                            .IsSequenced = _isSequenced,
                                            .SequenceEntry = _sequenceEntryConfiguration};
        if (!DooberManager::Aim(config, _startUiTargetId, _endUiTargetId)) return;
        const DooberTypeMetaData* metaData = _uiDatabaseProvider->GetDooberTypeMetaData(_type);
        if (!metaData)
            return TallowLog::Error(LogCategory::Ui,
                                    "[DooberController] No doober type meta data found for type '" +
                                        Larkhill::EnumUtil::ToString(_type) + "'");
        config.Picture = ImageName::ParseFullImageName(metaData->FullSpriteName);
        config.EmissionStartAudioEvent = metaData->OnFirstDooberStartAudioEvent;
        config.EmissionEndAudioEvent = metaData->OnFirstDooberLandAudioEvent;
        if (numberToFly > 0) _dooberManager.StartDooberSequence(std::move(config));
    }

  private:
    void FireDoobers(const InstantDooberEventData& data) {
        if (IsActive() && data.DooberKey == _type) Fly(data.NumDoobers);
    }

    GameEventManager* _gameEventManager = nullptr;
    Larkhill::Provider<UIDatabaseProvider> _uiDatabaseProvider;
    DooberType _type = DooberType::Unknown;
    std::string _startUiTargetId, _endUiTargetId;
    bool _isSequenced = false;
    SequenceEntryConfiguration _sequenceEntryConfiguration;
    DooberManager _dooberManager;
};
AUTHORED(DooberController);

}  // namespace Tallow
